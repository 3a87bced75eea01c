#include "testing/test_app.h"
#include "ui/pager/scroll_snapper.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(Pager, RestsOnTheNearestPageOrFollowsAFlick) {
    TestApp app;
    std::string pager = R"(
pages: size=1080,600
    ScrollRectPro content=row vertical=false
    ScrollSnapper
    row: anchors=left pivot=0,0.5
        Row
        SizeFitter width=Preferred
)";
    for (int page = 0; page < 5; ++page) pager += FormatText("        page_{0}: preferred=801\n", page);
    const Ref<Node> pages = app.OpenText(pager);
    const Ref<ScrollRectPro> scroll = pages->Get<ScrollRectPro>();
    int told = -1;
    pages->Get<ScrollSnapper>()->onChildSnapIndex.Add(*pages, [&](int index) { told = index; });
    app.Step(70);
    EXPECT_EQ(app.Find("row")->Get<Row>()->padding.left, 140);

    const std::tuple<float, float, int> releases[] = {
        {0.37f, 0, 1}, {0.38f, 10, 2}, {0.3f, 900, 1}, {0.3f, -900, 2}, {0.45f, 900, 1}, {-0.1f, 0, 0}, {1, -900, 4}};
    for (const auto& [position, speed, page] : releases) {
        scroll->SetHorizontalNormalizedPosition(position);
        scroll->velocity.x = speed;
        pages->Get<ScrollSnapper>()->SnapScroll();
        app.Step(90);
        EXPECT_EQ(told, page) << position << " at " << speed;
        EXPECT_NEAR(app.Find(FormatText("page_{0}", page))->Bounds().Centre().x, 0, 1);
    }
}

}  // namespace
}  // namespace Kelmo
