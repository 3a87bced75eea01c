// A child's pages in windows of all shapes, from upright to very wide, while somebody drags the window's corner.
#include "core/wide_screen.h"
#include "engine/scene/pointer.h"
#include "testing/sightseer.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct Shapes {
    Sightseer child;

    explicit Shapes(Outside& outside, const ChildOptions& options) : child(outside, options) { child.LogIn(); }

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

    void Look(const std::string& page) {
        child.Step(60);
        Vec2& window = child.stage.screen.pixels;
        const Vec2 before = window;
        constexpr Vec2 shapes[] = {{800, 1280}, {960, 960},  {1024, 768}, {1100, 800},
                                   {1280, 800}, {1366, 768}, {1680, 720}};
        for (const Vec2 shape : shapes) {
            SCOPED_TRACE(page + " at " + std::to_string(int(shape.x)) + " wide");
            window = shape;
            child.Step(2);
            const std::vector<Node*> buttons = Buttons();
            EXPECT_FALSE(buttons.empty());
            ExpectAllInTheFrame(buttons);
            ExpectNoneToOverlap(buttons);
        }
        window = before;
        child.Step(20);
    }
};

TEST(ShapesTest, NothingLeavesTheFrameOrOverlaps) {
    Outside outside;
    Shapes pages(outside, {"de", "hugo", "rakete", true, false, true});
    Sightseer& hugo = pages.child;
    pages.Look("home");
    for (const char* tab : {"friends", "activity", "shop", "profile"}) {
        hugo.Tap(std::string("footer.") + tab);
        pages.Look(tab);
    }
    hugo.Go("more.settings", "sound_settings_screen");
    pages.Look("settings");
    hugo.GoHome();
    hugo.Go("inbox", "inbox_screen");
    pages.Look("letters");
    hugo.GoHome();
    hugo.Tap("footer.home");
    hugo.Go("Rechnen", "category_list_screen");
    pages.Look("subject");
    hugo.Tap(*hugo.Find("category_list_screen.items")->Children().front());
    hugo.Until([&] { return hugo.Sees("trainer_list_screen.rows"); }, 300);
    pages.Look("missions");
}

}  // namespace
}  // namespace Kelmo
