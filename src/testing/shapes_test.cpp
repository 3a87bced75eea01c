// A child's pages in windows of all shapes, from upright to very wide, while somebody drags the window's corner.
#include "core/wide_screen.h"
#include "engine/files/files.h"
#include "engine/scene/pointer.h"
#include "testing/eye.h"
#include "testing/sightseer.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct Device {
    ChildOptions child;
    std::vector<Vec2> shapes;
};

struct Shapes {
    Sightseer child;

    Shapes(Outside& outside, const Device& device)
        : child(outside, device.child), language(device.child.language), shapes(device.shapes) {}

    std::vector<Node*> Buttons() const {
        std::vector<Node*> buttons;
        for (const Ref<Component>& component : child.stage.Root().GetAllBelow<Component>()) {
            Node* const node = component->node;
            const bool isButton = component->IsRunning() && dynamic_cast<const ClickHandler*>(component.Get());
            if (!isButton || node->IsClippedAway()) continue;
            if (buttons.empty() || buttons.back() != node) buttons.push_back(node);
        }
        return buttons;
    }

    // Marks on corners and edges may stand out a little.
    void ExpectAllInTheFrame(const std::vector<Node*>& buttons) const {
        const float canvas = child.stage.screen.CanvasSize().x;
        const float frame = WideScreen::Is(child.stage.Root()) ? WideScreen::FrameWidth(canvas) + 72 : canvas;
        for (const Node* button : buttons) {
            const Rect bounds = button->Bounds();
            if (bounds.Size().x > frame) continue;  // what catches touches beside a page
            EXPECT_GE(bounds.min.x, -frame / 2 - 1) << button->name;
            EXPECT_LE(bounds.max.x, frame / 2 + 1) << button->name;
        }
    }

    static bool IsWithin(const Node* inner, const Node* outer) {
        while (inner && inner != outer) inner = inner->Parent();
        return inner;
    }

    void ExpectNoneToOverlap(const std::vector<Node*>& buttons) const {
        constexpr float shadows = 40;
        for (std::size_t i = 0; i < buttons.size(); ++i)
            for (std::size_t j = 0; j < i; ++j) {
                const Node *one = buttons[i], *other = buttons[j];
                const Ref<ScrollRectPro> page = one->GetAbove<ScrollRectPro>();
                if (!page || page != other->GetAbove<ScrollRectPro>()) continue;  // pages scroll below header and tabs
                if (IsWithin(one, other) || IsWithin(other, one)) continue;
                const Rect a = one->Bounds(), b = other->Bounds();
                const float wide = std::min(a.max.x, b.max.x) - std::max(a.min.x, b.min.x);
                const float high = std::min(a.max.y, b.max.y) - std::max(a.min.y, b.min.y);
                EXPECT_FALSE(wide > shadows && high > shadows) << one->name << " and " << other->name;
            }
    }

    void Turn(Vec2 shape) {
        child.stage.screen.pixels = shape;
        child.Step(2);
    }

    // In every shape of the device, the last of which is the usual one. The button is to be in reach without scrolling.
    void Look(const std::string& page, const std::string& button = "") {
        child.Step(60);
        for (const Vec2 shape : shapes) {
            SCOPED_TRACE(page + " at " + std::to_string(int(shape.x)) + " wide");
            Turn(shape);
            const std::vector<Node*> buttons = Buttons();
            EXPECT_FALSE(buttons.empty());
            ExpectAllInTheFrame(buttons);
            ExpectNoneToOverlap(buttons);
            EXPECT_TRUE(button.empty() || child.CanTap(button)) << button;
            const Eye eye(child.stage);
            EXPECT_EQ(eye.Complaints(), "");
            if (eye.flaws.empty()) continue;
            const std::string picture = FormatText("shapes-{0}-{1}-{2}.png", language, page, int(shape.x));
            WriteFile(SOURCE_FOLDER "/build/pictures/" + picture, EncodePng(eye.Picture()));
        }
        child.Step(20);
    }

    void Visit(const std::string& button, const std::string& page, const std::string& wayBack = "") {
        child.Go(button, page);
        Look(page);
        if (!wayBack.empty()) child.Go(page + ".back", wayBack);
    }
    void VisitFirst(const std::string& list, const std::string& page, const std::string& button = "") {
        child.ScrollTo(list);
        child.Tap(*child.Find(list)->Children().front());
        child.Until([&] { return child.Sees(page); }, 300);
        Look(page, button);
    }

    const std::string language;
    const std::vector<Vec2> shapes;
};

const Device devices[] = {
    {{"de", "hugo", "rakete", true, false, true},
     {{800, 1280}, {960, 960}, {1024, 768}, {1100, 800}, {1366, 768}, {1680, 720}, {1280, 800}}},
    {{"pl", "kuba", "rakieta"}, {{960, 540}, {1600, 720}, {540, 960}}},
    {{"nl", "noor", "kikker", true}, {{1366, 768}, {683, 768}, {768, 1024}}}};

class ShapesTest : public testing::TestWithParam<Device> {};

TEST_P(ShapesTest, NothingLeavesTheFrameOrOverlaps) {
    Outside outside;
    Shapes pages(outside, GetParam());
    Sightseer& child = pages.child;
    child.LogIn();
    pages.Look("home");
    pages.Visit("find.search", "search_screen", "student_home_tab");
    pages.Visit("inbox", "inbox_screen", "student_home_tab");
    pages.Visit("footer.friends", "student_friends_tab");
    pages.Visit("footer.activity", "activity_home_screen");
    pages.Visit("achievementsButton", "trophy_screen", "activity_home_screen");
    pages.Visit("leaderBoardButton", "leaderboard_screen", "activity_home_screen");
    pages.Visit("footer.shop", "avatar_shop_grid");
    pages.Visit("frog.frame", "avatar_viewer_screen", "avatar_shop_grid");
    pages.Visit("tabPhysicalGoodies", "physical_goodie_grid");
    pages.Visit("footer.profile", "student_profile_tab");
    pages.Visit("card.frame", "change_avatar_screen", "student_profile_tab");
    pages.Visit("more.notifications", "student_notifications_screen", "student_profile_tab");
    pages.Visit("more.settings", "sound_settings_screen", "student_profile_tab");
    child.Go("footer.home", "student_home_tab");
    pages.VisitFirst("subjects.subjects", "category_list_screen");
    pages.VisitFirst("category_list_screen.items", "trainer_list_screen", "CTA");
}

INSTANTIATE_TEST_SUITE_P(Of, ShapesTest, testing::ValuesIn(devices),
                         [](const auto& device) { return device.param.child.name; });

// They have no tabs.
TEST(ShapesOfParentsTest, NothingLeavesTheFrameOrOverlaps) {
    const Device parents[] = {{{"de", "katrin", "leuchtturm", true}, {{1366, 768}, {960, 960}, {768, 1024}}},
                              {{"pl", "agata", "latarnia"}, {{960, 540}, {540, 960}}}};
    for (const Device& device : parents) {
        SCOPED_TRACE(device.child.name);
        Outside outside;
        Shapes pages(outside, device);
        pages.child.RealApp::LogIn(device.child.name, device.child.password);
        pages.child.Until([&] { return pages.child.Sees("parent_home_screen"); }, 900);
        pages.Look("parent_home_screen");
        pages.Visit("bar.account", "account_overview_screen");
        pages.Visit("menu.notifications", "parent_notifications_screen", "account_overview_screen");
        pages.Visit("menu.privacy", "privacy_settings_screen");
        pages.Visit("delete", "delete_all_data_screen");
    }
}

}  // namespace
}  // namespace Kelmo
