/*
 * Checks that a player data signal refreshes the level and the fill, and that a switch of segment
 * recolours the track.
 */
#include "home/xp/xp_bar.h"

#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(XPBar, FollowsThePlayerAndTheColoursOfTheirAge) {
    OnlineApp app;
    app.Open("xp_bar");
    const Ref<PlayerDataModel> player = app.graph.Get<PlayerDataModel>();
    // A total of 150 lies halfway between 100 and 200, hence the fill of 0.5 below.
    Fill(*player, Json::parse(R"({"xp_level": 4, "total_xp": 150, "xp_level_min": 100, "xp_level_max": 200})"));
    app.bus->Publish(HomeSignals::cmd_playerdata_updated);
    EXPECT_EQ(app.Find("XPIcon.number")->Get<Text>()->text, "4");
    EXPECT_EQ(app.Find("ProgressBar.bar")->Get<Picture>()->filled, 0.5f);
    app.SavePicture("xp-bar");

    // Read before the switch, to have something to compare with.
    const Color track = app.Find("ProgressBar")->Get<Picture>()->color;
    app.segmentation->SwitchSegmentation(SegmentsEnum::senior, [] {}, 0);
    EXPECT_NE(app.Find("ProgressBar")->Get<Picture>()->color, track);
}

}  // namespace
}  // namespace Kelmo
