#include "questions/drag/drag_question_manager.h"
#include "questions/tiles/card_face.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using namespace App::Mission;

// Cards can be dragged by what is on them, gaps are "gap-0" and so on.
class DragTest : public testing::Test {
protected:
    void Show(const std::vector<std::string>& row, const std::vector<std::string>& cards) {
        Json medias = Json::array(), answers = Json::array();
        for (const std::string& thing : row) {
            medias.push_back({{"image_url", "things/" + thing}, {"can_display", medias.empty()}});
            app.questionFiles->files.insert("things/" + thing);
        }
        for (const std::string& thing : cards) answers.push_back({{"image_url", "things/" + thing}});
        app.Show({{"question_type", "draganddrop"}, {"display_type", "standard"}, {"question", "Van klein naar groot"},
                  {"validate_matching_images", true}, {"question_medias", medias}, {"answers", answers}});
        Name<DragItem>([](const DragItem& card, int) { return card.Model()->model->image_url.substr(7); });
        Name<DropItem>([](const DropItem&, int i) { return FormatText("gap-{0}", i); });
        for (const Ref<DragItem>& card : app.Find("page")->GetAllBelow<DragItem>())
            Paint(*card->node, card->node->name);
        for (std::size_t i = 0; i < row.size(); ++i) Paint(*app.Find("gap-" + std::to_string(i)), row[i]);
        app.Step(60);
    }

    void Paint(Node& item, const std::string& thing) {
        item.Find("image")->Get<Picture>()->sprite = app.stage.Shared<Sprites>().Find("things/" + thing);
    }

    template <class T, class NameOf>
    void Name(NameOf nameOf) {
        int i = 0;
        for (const Ref<T>& one : app.Find("page")->GetAllBelow<T>()) one->node->name = nameOf(*one, i++);
    }

    std::string In(const std::string& gap) {
        const Ref<DragItem> card = app.Find(gap)->Get<DropItem>()->Draggable();
        return card ? card->node->name : "";
    }

    // Or nobody could tell which one comes next.
    bool ArePlacesInOneLine() {
        std::set<int> rows, columns;
        for (const Ref<DropItem>& place : app.Find("places")->GetAllBelow<DropItem>()) {
            rows.insert(std::lround(place->node->Bounds().min.y));
            columns.insert(std::lround(place->node->Bounds().min.x));
        }
        return rows.size() == 1 || columns.size() == 1;
    }

    QuestionApp app;
};

TEST_F(DragTest, CardsFillGapsAndChangePlaces) {
    Show({"ladybird", "snail", "cat", "elephant"}, {"elephant", "snail", "cat"});
    EXPECT_TRUE(ArePlacesInOneLine());
    app.SavePicture("drag-start");
    app.Drag("snail", "gap-0");
    EXPECT_EQ(app.Find("snail")->Parent()->name, "drag_slot") << "there is no gap";
    EXPECT_EQ(app.Find("snail")->Get<CanvasGroup>()->alpha, 1) << "it was pale under the finger";
    app.Drag("cat", "gap-1");
    app.Drag("elephant", "gap-1");
    EXPECT_EQ(In("gap-1"), "elephant");
    EXPECT_EQ(app.Find("cat")->Parent()->name, "drag_slot");
    app.Drag("snail", "gap-3");
    app.Drag("elephant", "snail");
    EXPECT_EQ(In("gap-1") + " " + In("gap-3"), "snail elephant");
    app.Press("cat");
    app.Slide("gap-2");
    app.SavePicture("drag-held");
    EXPECT_EQ(app.Reports(), "");
    app.Release();
    app.Step(30);
    EXPECT_EQ(app.Reports(), "right \"\"");
}

TEST_F(DragTest, WrongCardsGoWhereTheyBelong) {
    Show({"ladybird", "snail", "cat"}, {"cat", "elephant", "snail"});
    app.Drag("cat", "gap-1");
    app.Drag("elephant", "gap-2");
    app.Step(3);
    app.SavePicture("drag-wrong");
    EXPECT_EQ(app.Reports(), "wrong \"\"");
    EXPECT_FALSE(app.MayGoOn());
    app.Step(20);
    EXPECT_TRUE(app.Sees("cat.wrongMark")) << "on its way";
    app.Step(40);
    EXPECT_TRUE(app.MayGoOn());
    EXPECT_FALSE(app.Sees("cat.wrongMark"));
    EXPECT_EQ(In("gap-1") + " " + In("gap-2"), "snail cat");
    EXPECT_EQ(app.Find("elephant")->Parent()->name, "drag_slot");
    app.SavePicture("drag-corrected");
}

TEST_F(DragTest, TheRightCardsInAnotherOrderAreWrong) {
    Show({"ladybird", "snail", "cat"}, {"cat", "snail"});
    app.Drag("cat", "gap-1");
    app.Drag("snail", "gap-2");
    app.Step(60);
    EXPECT_EQ(app.Reports(), "wrong \"\"");
    EXPECT_EQ(In("gap-1") + " " + In("gap-2"), "snail cat");
}

TEST_F(DragTest, TwoFingersCannotFillOneGap) {
    Show({"ladybird", "snail", "cat"}, {"cat", "elephant", "snail"});
    Pointers& fingers = app.stage.pointers;
    const Vec2 gap = app.Find("gap-1")->Bounds().Centre();
    fingers.Press(0, app.Find("cat")->Bounds().Centre());
    fingers.Press(1, app.Find("snail")->Bounds().Centre());
    for (const int finger : {0, 1}) fingers.Move(finger, gap);
    app.Step();
    EXPECT_EQ(app.Find("moving")->Children().size(), 2);
    for (const int finger : {0, 1}) fingers.Release(finger, gap);
    app.Step();
    EXPECT_EQ(In("gap-1"), "snail");
    EXPECT_EQ(app.Find("cat")->Parent()->name, "drag_slot");

    app.Press("elephant");
    app.Slide("gap-2");
    app.stage.PauseApp(true);
    EXPECT_EQ(app.Find("elephant")->Parent()->name, "drag_slot");
    EXPECT_EQ(In("gap-1"), "snail") << "a pause takes back only what is being dragged";
}

TEST_F(DragTest, CardsAndKelmoFindTheirRoomAgainInAnotherWindow) {
    Show({"ladybird", "snail", "cat"}, {"cat", "elephant", "snail"});
    const Vec2 window = app.stage.screen.pixels;
    const auto sizes = [&] { return std::pair(app.Find("gap-1")->rect, app.Find("mascot")->rect); };
    const auto before = sizes();
    for (const Vec2 next : {Vec2{1500, 1000}, window}) {
        app.stage.screen.pixels = next;
        app.Step(3);
        EXPECT_EQ(sizes() == before, next == window);
    }
}

TEST_F(DragTest, KelmoIsThereFromTheFirstQuestionOn) {
    Json medias = Json::array(), answers = Json::array();
    for (const char* time : {"kwartier", "half uur", "uur"}) {
        medias.push_back({{"text", time}});
        answers.push_back({{"answer", time}});
    }
    app.Show({{"question_type", "draganddrop"}, {"display_type", "standard"}, {"question", "Zet van kort naar lang."},
              {"question_medias", medias}, {"answers", answers}});
    EXPECT_TRUE(app.Sees("mascot.kelmo"));
}

TEST_F(DragTest, LongWordsStayReadable) {
    constexpr float leastSize = 46;
    Json medias = Json::array();
    for (const char* day : {"Donnerstag", "Freitag", "Samstag", "Sonntag"})
        medias.push_back({{"text", day}, {"can_display", medias.empty()}});
    app.Show({{"question_type", "draganddrop"}, {"display_type", "standard"},
              {"question", "Wie geht die Woche weiter?"}, {"question_medias", medias},
              {"answers", {{{"answer", "Sonntag"}}, {{"answer", "Samstag"}}}}});
    app.Step(60);
    for (const Ref<CardFace>& card : app.Find("page")->GetAllBelow<CardFace>())
        EXPECT_GE(card->GetFontSize(), leastSize);
    EXPECT_TRUE(ArePlacesInOneLine());
}

}  // namespace
}  // namespace Kelmo
