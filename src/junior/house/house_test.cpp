/*
 * Plays through Mivo's house by touch, once from door to door and once in the cinema. The tests
 * look at what can be seen, at which clips were heard and at which film was asked for.
 */
#include "junior/audio/voice_lines.h"
#include "junior/house/movie_theater.h"
#include "junior/video/video_player_controller.h"
#include "testing/island_app.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

TEST(MivosHouse, DoorsLeadThroughItsRoomsAndBackHome) {
    IslandApp app({1024, 768});
    app.Enter("house");
    // The order matters, as each door is looked for in the room that the one before led to.
    // BaseDoor comes twice: from the game room it leads to the living room, from the cinema to the
    // home hub.
    for (const auto& [door, behind] : {std::pair(EElementId::GameRoomDoor, "game_room"),
                                       {EElementId::BaseDoor, "living_room"},
                                       {EElementId::CinemaDoor, "cinema_room"},
                                       {EElementId::BaseDoor, "scene_home_hub"}}) {
        app.Wait(6.5f);
        app.SavePicture(std::string("junior-before-") + behind);
        EXPECT_TRUE(app.Element(EElementId::Mivo)) << "a tap repeats the task";
        EXPECT_TRUE(app.Element(EElementId::Hand)) << "shows the way";
        app.Touch(*app.Element(door));
        app.WaitUntil([&] { return app.Sees(behind); });
    }
}

TEST(MivosHouse, TheCinemaPlaysThePosterThatWasTappedAndSaysSomethingNowAndThen) {
    IslandApp app({1200, 540});
    app.Enter("cinema");
    app.Wait(2);
    // Counts all that was heard since the app began, so the expected numbers are running totals.
    const auto said = [&](const std::string& line) {
        return std::ranges::count(app.heard, app.Use<VoiceLines>().Clip(line), &IslandApp::Heard::clip);
    };
    const auto posters = app.stage.Root().GetAllBelow<MivosHouse::CinemaFrame>();
    ASSERT_EQ(posters.size(), 4u);
    app.Touch(app.Find("theater.film")->StagePosition());
    EXPECT_EQ(said("noVideoSelectedAudioClip"), 1);

    // The second tap adds no voice line, as the first has cleared JustEntered. Poster 2 is tapped
    // last and so is the film on the screen at the end.
    for (const int poster : {0, 2}) app.Touch(posters[poster]->node->StagePosition());
    EXPECT_EQ(said("posterTapAudioClip"), 1);
    app.SavePicture("junior-cinema");

    std::vector<long> comments;
    for (int closed = 0; closed < 5; ++closed) {
        app.Use<VideoPlayerController>().NotifyVideoClosed(true);
        // Packs three totals into one number, a digit for each line. After five films 112 means
        // the first line once, the next one once and the last one twice; the repeated 100 is the
        // silence after the second film.
        comments.push_back(100 * said("firstTimeVideoWatchedAudioClip") + 10 * said("nextTimeVideoWatchedAudioClip") +
                           said("manyTimesVideoWatchedAudioClip"));
    }
    EXPECT_EQ(comments, (std::vector<long>{100, 100, 110, 111, 112}));

    std::string played;
    app.Use<VideoPlayerController>().OnPlayRequested.Add(*app.listener, [&](const std::string& url) { played = url; });
    app.Touch(app.Find("theater.film")->StagePosition());
    EXPECT_EQ(played, app.Use<HouseController>().HouseModel()->videos[2]->video_url);
}

}  // namespace
}  // namespace Kelmo::Junior
