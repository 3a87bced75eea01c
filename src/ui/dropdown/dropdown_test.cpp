/*
 * Drives a dropdown and its list with taps and checks the size of the list and the choices that
 * are told. The fixture points the list to the container of the closed dropdown and takes two
 * steps, so that both are linked before a test fills them. Sixty steps let a movement finish.
 */
#include "testing/test_app.h"
#include "ui/dropdown/the_dropdown_expanded.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct DropdownTest : testing::Test {
    DropdownTest() {
        app.OpenText("screen: anchors=fill\n"
                     "    Picture color=KelmoJRUltralight\n"
                     "    place: position=0,500 size=560,132\n"
                     "        dropdown: dropdown\n"
                     "    open: dropdown_list\n"
                     "        TheDropdownExpanded dropdownContainer=place\n");
        app.Step(2);
        dropdown = app.Find("dropdown")->Get<TheDropdown>();
        dropdown->selectedItem.Add(*dropdown, [this](const auto& option) { told += option->text + " "; });
    }
    void Fill(int count, int selected) {
        TheDropdown::Options options;
        for (int i = 0; i < count; ++i) {
            options.push_back(Make<TheDropdown::OptionData>());
            options.back()->text = std::to_string(i);
        }
        dropdown->ApplyModel(options, selected);
    }

    TestApp app;
    Ref<TheDropdown> dropdown;
    std::string told;
};

TEST_F(DropdownTest, UnfoldsAndTakesWhatIsTapped) {
    Fill(12, 11);
    EXPECT_EQ(told, "11 ");
    const Ref<ScrollRectPro> list = app.Find("list")->Get<ScrollRectPro>();
    app.Tap("dropdown");
    app.Step(60);
    EXPECT_FALSE(dropdown->node->IsActive());
    EXPECT_EQ(list->node->rect.Size(), Vec2(840, 1166));
    // The last of twelve is chosen, which gives 1 - 11 / 11 = 0, the lower end.
    EXPECT_NEAR(list->VerticalNormalizedPosition(), 0, 0.01f) << "the chosen one is in sight";

    app.stage.pointers.Press(0, app.finger = {0, -450});
    app.Release();
    app.Step(60);
    // Choosing the same option again is told again.
    EXPECT_EQ(told, "11 11 ");
    EXPECT_TRUE(dropdown->node->IsActive());
    EXPECT_EQ(list->node->rect.Size(), Vec2(560, 132));
    EXPECT_EQ(app.Find("caption")->Get<Text>()->text, "11");
}

TEST_F(DropdownTest, FoldsWhenTappedBesideTheList) {
    Fill(1, 0);
    // A second round can open the list because folding has switched the toggle off.
    for (int round = 0; round < 2; ++round) {
        app.Tap("dropdown");
        app.Step(60);
        app.stage.pointers.Press(0, app.finger = {0, -800});
        app.Release();
        app.Step(60);
        EXPECT_TRUE(dropdown->node->IsActive());
    }
    // Folding without a choice tells nothing; this 0 comes from Fill.
    EXPECT_EQ(told, "0 ");
}

TEST_F(DropdownTest, StaysWithinALowScreen) {
    // Makes the node 800 high. The list leaves 48 free above and below, so 800 - 96 = 704 remain.
    app.Find("open")->SetOffsets({{0, 0}, {0, 800 - app.Find("open")->RealSize().y}});
    Fill(12, 0);
    app.Tap("dropdown");
    app.Step(60);
    EXPECT_EQ(app.Find("list")->rect.Size(), Vec2(840, 704));
}

TEST_F(DropdownTest, MayGoAwayWhileItFolds) {
    Fill(3, 0);
    app.Tap("dropdown");
    app.Step(60);
    app.TapText("2");
    app.Step(10);
    // The list is still folding here. Nothing is compared afterwards: the test passes if this and
    // the next step run through.
    app.Find("screen")->Destroy();
    app.Step();
}

TEST_F(DropdownTest, StaysWhereItIsWithoutOptions) {
    app.Tap("dropdown");
    app.Step(60);
    // Without options the toggle is switched off again at once, so the tap after Fill switches it
    // on.
    EXPECT_TRUE(dropdown->node->IsActive());
    Fill(2, 0);
    app.Tap("dropdown");
    EXPECT_FALSE(dropdown->node->IsActive()) << "the next tap opens it";
}

TEST_F(DropdownTest, CountsTheOptionsThatAreAdded) {
    for (const char* text : {"a", "b", "c"}) {
        const auto option = Make<TheDropdown::OptionData>();
        option->text = text;
        option->selected = option->text == "b";
        dropdown->AddItem(option);
    }
    EXPECT_EQ(dropdown->Count(), 3);
    // The index is the count before the option is added, so b gets 1.
    EXPECT_EQ(dropdown->Selected()->index, 1);
    EXPECT_EQ(told, "b ");
}

}  // namespace
}  // namespace Kelmo
