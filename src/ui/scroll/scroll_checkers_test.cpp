#include "core/builders/screen_contracts.h"
#include "testing/test_app.h"
#include "ui/scroll/scroll_checkers.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class WatchedItem : public Component, public IVisibility {
    DESCRIBED
public:
    void OnVisibleChange(bool on) override { visible = on; }
    bool visible = false;
};
DESCRIBE(WatchedItem)

TEST(ScrollCheckers, TellItemsThatTheyAreInSightAndShadeWhatHasGoneUnder) {
    TestApp app;
    app.templates.Add("watched", "watched: preferred=-1,200\n    WatchedItem");
    const Ref<Node> view = app.OpenText(R"(
view: size=600,400
    ScrollRectPro content=items horizontal=false
    VisibilityScrollChecker
    ScrollLazyLoadingItems checker=view list=items
    ShadowScrollChecker scrollContent=items shadow=shade
    shade: anchors=top pivot=0.5,1 size=0,20
    items: anchors=top pivot=0.5,1
        Column
        SizeFitter height=Preferred
        ListBuilder template=watched
)");
    const Ref<ListBuilder> list = app.Find("items")->Get<ListBuilder>();
    const auto inSight = [&](std::size_t count, float position) {
        list->Ensure(count);
        for (std::size_t i = 0; i < count; ++i) list->Resolve<WatchedItem>(i);
        app.Step();
        view->Get<ScrollRectPro>()->SetVerticalNormalizedPosition(position);
        app.Step(30);
        std::string marks = app.Sees("shade") ? "shade " : "";
        for (const Ref<WatchedItem>& item : view->GetAllBelow<WatchedItem>(false)) marks += item->visible ? "x" : ".";
        return marks;
    };
    EXPECT_EQ(inSight(5, 1), "xx...") << "one that only touches the edge is not";
    EXPECT_EQ(inSight(5, 0.5f), "shade .xxx.");
    EXPECT_EQ(inSight(1, 1), "x....");
    EXPECT_EQ(inSight(5, 0), "shade ...xx");
    view->SetActive(false);
    EXPECT_FALSE(list->Resolve<WatchedItem>(4)->visible);
}

}  // namespace
}  // namespace Kelmo
