#include "junior/audio/voice_lines.h"
#include "junior/common/app_controller.h"
#include "junior/travel/reaction_spawn_controller.h"
#include "junior/video/video_player_controller.h"
#include "testing/island_app.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

TEST(Travel, LeavesBeforeItForgetsAndKeepsTouchesOffUntilTheNextWorldIsThere) {
    IslandApp app;
    app.EnterGrown("garden", 3);
    app.Collect(1);
    std::vector<std::string> steps;
    const auto note = [&](std::string_view step) {
        steps.push_back(FormatText("{0} {1}", step, app.Use<ReferenceInventoryController>().GetTotalAmount()));
    };
    WorldApiController& worlds = app.Use<WorldApiController>();
    worlds.OnExitingWorld.Add(*app.listener, [&] { note("exiting"); });
    worlds.OnWorldUnloaded.Add(*app.listener, [&](const auto& world) { note("unloaded " + world->type); });
    worlds.OnWorldLoaded.Add(*app.listener, [&](const auto& world) { note("loaded " + world->type); });
    app.Use<AppController>().OnToggleInput.Add(*app.listener, [&](bool on) { note(on ? "on" : "off"); });

    app.Enter("house");
    EXPECT_EQ(steps, (std::vector<std::string>{"exiting 1", "off 1", "unloaded tutorial 0", "on 0", "loaded house 0"}));
    EXPECT_TRUE(app.Sees("scene_mivo_house.living_room"));
}

TEST(Travel, WithoutANetworkADoorLeadsHomeAsTheChildHasLeftIt) {
    IslandApp app;
    app.Enter("home", [](WorldModel& home) { home.areas[1]->complete_area_href = nullptr; });
    app.Use<AreaController>().StartAreaSelection();
    app.Wait(2);
    app.Touch(HexCoord(-1, 0));
    app.Wait(1);

    app.network->gone = true;
    app.Enter("garden");
    EXPECT_TRUE(app.Sees("scene_home_hub"));
    EXPECT_TRUE(app.Use<AreaController>().Contains({-1, 0}));
    app.Wait(2);
    EXPECT_EQ(app.heard.back().clip, app.Use<VoiceLines>().Clip("notNowVoiceover"));
    app.network->gone = false;
    app.Scene().MainCharacter->SetStagePosition(app.All(EElementId::ThemeDoor).front()->Position() + way::back * 2);
    app.Wait(2);
    app.Touch(*app.All(EElementId::ThemeDoor).front());
    app.WaitUntil([&] { return app.Sees("scene_world"); });
}

TEST(Travel, ATokenThatHasRunOutLeadsToTheLoginPageAndNotHomeForEver) {
    IslandApp app;
    app.backend.Step(std::chrono::days(8));
    app.Use<WorldApiController>().FetchHomeWorld();
    app.WaitUntil([&] { return app.Sees("scene_app_loader") && app.page->isShown; });
}

TEST(Travel, AReactionGivesASphereForItsGameAndOneForAFilmThatDoesNotPlayByItself) {
    IslandApp app;
    const auto output = Make<ReactionOutputModel>();
    Fill(*output, Json::parse(R"({"video_data": {"play_mode": "video_sphere", "url": "film.mp4"},
                                 "learning_experience_data": {"feature_type": "matching_game"}})"));
    app.Use<ReactionSpawnController>().TrySpawnReactionOutput(output, {});
    app.WaitUntil([&] { return app.All(EElementId::Power).size() == 2; });
    EXPECT_EQ(app.Element(EElementId::VideoSphere)->Model().As<IVideoLoader>()->VideoUrl, "film.mp4");
    const Ref<ElementBehaviourManager> game = app.Element(EElementId::GameSphere);
    EXPECT_EQ(game->Model().As<ILearningExperienceData>()->feature_type, "matching_game");

    game->OnAnyBehaviourCompleted(*game->GetBehaviourById(EBehaviourId::PlayGame));
    EXPECT_TRUE(output->is_done);

    output->video_data->play_mode = "auto";
    output->learning_experience_data = nullptr;
    app.Use<ReactionSpawnController>().ForceSpawnReactionOutput(output, game);
    app.Step(3);
    EXPECT_EQ(app.All(EElementId::VideoSphere).size(), 2u);
    EXPECT_FALSE(app.Use<VideoPlayerController>().VideoIsPlaying());
    app.Use<ReactionSpawnController>().TrySpawnReactionOutput(output, {});
    EXPECT_TRUE(app.Use<VideoPlayerController>().VideoIsPlaying());
    EXPECT_FALSE(output->is_done) << "this one is new";
}

TEST(Travel, GamesThatComeBackStandBesideTheirAnimalAndEachByItself) {
    IslandApp app;
    app.EnterGrown("meadow", 2);
    const auto fox = app.Use<ElementMapperController>().CreateElementFromId(EElementId::Fox, {2.4f, 0, 0.5f});
    for (int i = 0; i < 3; ++i) {
        const auto output = Make<ReactionOutputModel>();
        Fill(*output, Json::parse(R"({"learning_experience_data": {"feature_type": "matching_game"}})"));
        app.Use<ReactionSpawnController>().ForceSpawnReactionOutput(output, fox);
    }
    const Vec3 place = fox->Position();
    app.Wait(2);
    std::vector<Vec3> taken{place};
    for (const Ref<ElementBehaviourManager>& sphere : app.All(EElementId::GameSphere)) {
        for (const Vec3 other : taken) EXPECT_GT((sphere->Position() - other).Length(), 1.2f);
        taken.push_back(sphere->Position());
    }
    EXPECT_EQ(taken.size(), 4u);
}

TEST(Travel, WhatKelmoWasGivenEarlierDoesNotStayInTheAirThatHeFallsThrough) {
    IslandApp app;
    const auto output = Make<ReactionOutputModel>();
    Fill(*output, Json::parse(R"({"video_data": {"play_mode": "video_sphere", "url": "film.mp4"}})"));
    app.Scene().MainCharacter->SetStagePosition({1, 12, 0});
    app.Use<ReactionSpawnController>().ForceSpawnReactionOutput(output, app.Element(EElementId::MainCharacter));
    app.Wait(2);
    EXPECT_EQ(app.Element(EElementId::VideoSphere)->Position().y, 0);
}

}  // namespace
}  // namespace Kelmo::Junior
