#include "home/trophies/achievements_widget_screen.h"
#include "home/trophies/trophy_item.h"
#include "testing/test_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(TrophiesTest, TheNearestOneSaysSoOnceMoreThanHalfIsDone) {
    const auto cache = Make<TestCache>();
    TestApp app;
    app.graph.Provide<IImageDownloader>(cache, "ImageCacheAchievement");
    const Ref<Node> widget = app.OpenText("screen: anchors=fill\n    widget: achievements_widget size=1008,700");
    const struct {
        std::vector<float> progress;  // 100 is achieved
        std::string almost;
    } cases[] = {{{40, 50, 0}, "..."}, {{60, 80, 70}, ".!."}, {{100, 0, 51}, "..!"}};
    for (const auto& [progress, almost] : cases) {
        const auto list = Make<AchievementsModel>();
        for (const float percent : progress) {
            list->achievements.push_back(Make<TrophyModel>());
            list->achievements.back()->achievement_progress = percent;
            list->achievements.back()->achieved = percent == 100;
        }
        widget->GetBelow<AchievementsWidgetScreen>()->ApplyModel(list);
        app.Step(2);
        app.SavePicture("trophies-to-come");
        std::string shown;
        for (const Ref<TrophyItem>& trophy : widget->GetAllBelow<TrophyItem>()) {
            shown += trophy->node->Find("almost")->IsActive() ? '!' : '.';
            EXPECT_NE(trophy->node->Find("unknown")->IsActive(),
                      trophy->node->Find("figure")->Get<Picture>()->mixed.a == 0);
        }
        EXPECT_EQ(shown, almost);
    }
}

TEST(TrophiesTest, AsManyStandInTheRowAsItsPanelHolds) {
    TestApp app;
    app.graph.Provide<IImageDownloader>(Make<TestCache>(), "ImageCacheAchievement");
    const Ref<Node> widget = app.OpenText("screen: anchors=fill\n    widget: achievements_widget")->Find("widget");
    const auto list = Make<AchievementsModel>();
    for (int i = 0; i < 9; ++i) list->achievements.push_back(Make<TrophyModel>());
    widget->Get<AchievementsWidgetScreen>()->ApplyModel(list);
    for (const auto& [width, shown] : {std::pair{1008.0f, 3u}, {1368.0f, 4u}, {1635.0f, 5u}}) {
        widget->size.x = width;
        app.Step(2);
        EXPECT_EQ(widget->Find("previews")->Get<ListBuilder>()->Ensured, shown) << width;
    }
}

}  // namespace
}  // namespace Kelmo
