#include "engine/files/files.h"
#include "junior/building/building_block_controller.h"
#include "junior/client/url_config_controller.h"
#include "junior/client/user_model_controller.h"
#include "junior/client/web_request_controller.h"
#include "junior/elements/hop_beside.h"
#include "junior/progress/curiosity_controller.h"
#include "junior/reactions/world_reactions_api_controller.h"
#include "junior/saves/save_system_manager.h"
#include "junior/world/reference_inventory_controller.h"
#include "testing/junior_app.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

namespace fs = std::filesystem;

// In the garden, with the dog's area done and that of the ball's sign open.
struct JuniorSavesTest : testing::Test {
    using enum EElementId;  // not for all the file, since some elements are called as their classes

    JuniorSavesTest() {
        Post("201/complete");
        Post("202/unlock", {1, 0});
        Post("202/complete");
        Post("203/unlock", {0, 1});
        file = folder / (app->Use<UserModelController>().userModel.id + "-2");
        app->Enter("garden");
    }

    void Post(const std::string& what, std::array<int, 2> field = {}) {
        app->Use<WebRequestController>().PostJson(
            app->Use<URLConfigController>().GetBaseUrl() + "/worlds/garden/areas/" + what, {{"coordinate", field}},
            nullptr, nullptr);
        app->Step(2);
    }
    Ref<ElementBehaviourManager> Create(EElementId id, Vec3 place) {
        return app->Use<ElementMapperController>().CreateElementFromId(id, place);
    }
    std::vector<Ref<ElementBehaviourManager>> All(EElementId id) {
        return app->Use<ElementMapperController>().GetActiveElementsWithID(id);
    }
    void Restart(const std::function<void()>& meanwhile = [] {}) {
        app.reset();
        meanwhile();
        app.emplace(outside);
        app->Enter("garden");
    }
    void Kill() {
        app->Wait(1);
        const std::string left = ReadFile(file).value();
        Restart([&] { WriteFile(file, left); });
        app->Wait(1);
    }
    void DiscoverFollowing(EElementId id) {
        const Ref<ElementBehaviourManager> creature = Create(id, {1, 0, 1});
        app->Use<ElementMapperController>().OnBehaviourStarted(*creature->GetBehaviourById(EBehaviourId::Follow));
    }
    int Points() { return app->Use<CuriosityController>().CurrentCuriosity(); }
    void PlaceNextArea(std::size_t index, HexCoord field) {
        const Ref<AreaModel> area = app->Use<WorldApiController>().CurrentWorld()->areas.at(index);
        area->SetCoord(field);
        app->Use<AreaController>().OnAreaUnlocked(area);
        app->Step(2);
    }

    Outside outside;
    std::optional<JuniorApp> app{outside};
    const fs::path folder = outside.folder.path + "/AssetCache/RuntimeTextAssetController";
    fs::path file;
};

TEST_F(JuniorSavesTest, AfterARestartAllStandsWhereItStood) {
    Create(Hut, {6, 0, 3})->SetPosition({7, 0, 4});
    Create(Hat, {1, 0, 1})->node->Destroy();
    Create(GameSphere, {-1, 0, 1});
    app->Use<ReferenceInventoryController>().Add(app->Use<BuildingBlockController>().GetModel(1));
    app->Use<WorldReferenceController>().MainCharacter->SetStagePosition({0.5f, 0, 6});
    app->Step();

    for (int visit = 0; visit < 2; ++visit) {
        Restart();
        ASSERT_EQ(All(Hut).size(), 1u);
        EXPECT_EQ(All(Hut)[0]->Position(), (Vec3{7, 0, 4}));
        EXPECT_EQ(All(MainCharacter).at(0)->Position(), (Vec3{0.5f, 0, 6}));
        EXPECT_EQ(All(Dog).size() + All(Mivo).size() + All(MainCharacter).size(), 3u) << "the world brings these";
        EXPECT_TRUE(All(Hat).empty() && All(GameSphere).empty());
        EXPECT_EQ(app->Use<ReferenceInventoryController>().GetCountById(1), 1);
    }
    app->Enter("home");
    Create(Ball, {1, 0, 1});
    app->stage.PauseApp(true);
    EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 2) << "the garden and its copy, but not the home";
}

TEST_F(JuniorSavesTest, WhatWasTurnedToAnotherCameraComesBackFacingTheChild) {
    Create(Hut, {6, 0, 3})->node->rotation.x = 60;
    Restart();
    EXPECT_LT((All(Hut).at(0)->node->Forward() - All(Dog).at(0)->node->Forward()).Length(), 0.01f);
}

TEST_F(JuniorSavesTest, WhoWasDressedUpStillIsAndWhatWasHeldAtTheShoreLiesThere) {
    const Vec3 shore{-3.3f, 0, 0};
    ElementBehaviourManager& kelmo = *All(MainCharacter).at(0);
    app->Wait(2);
    Create(SnowMan, {1, 0, -3.4f});
    Create(RedBeanie, {2, 0, 1})->InteractWith(*Create(SnowMan, {-1, 0, -3.4f}));
    Create(Shell, {2, 0, 1})->InteractWith(kelmo);
    kelmo.SetPosition(shore);
    kelmo.FaceTowards(shore + way::left);  // over the water
    app->Wait(1);
    for (int visit = 0; visit < 2; ++visit) {
        Restart();
        app->Wait(1);
        ASSERT_TRUE(All(RedBeanie).at(0)->IsAttached());
        EXPECT_EQ(BearerOf(*All(RedBeanie)[0])->Position(), (Vec3{-1, 0, -3.4f}));
        EXPECT_LT((All(Shell).at(0)->Position() - shore).Length(), 1.2f);
    }
}

TEST_F(JuniorSavesTest, KelmoKeepsHisHatOnInEveryWorld) {
    const auto isWorn = [&] { return All(Hat).size() == 1 && All(Hat)[0]->IsAttached(); };
    Create(Hat, {1, 0, 1})->InteractWith(*All(MainCharacter).at(0));
    app->Wait(1);
    ASSERT_TRUE(isWorn());
    for (const char* const world : {"home", "meadow", "garden"}) {
        app->Enter(world);
        app->Wait(1);
        EXPECT_TRUE(isWorn()) << world;
    }
    app.reset();
    app.emplace(outside, JuniorAppOptions{.username = "sem", .password = "raket"});
    EXPECT_FALSE(isWorn()) << "it is another child's";
    app.reset();
    app.emplace(outside);
    EXPECT_TRUE(isWorn()) << "the next day";
    app->Enter("garden");
    app->Wait(1);
    app->SavePicture("junior-hat");
    EXPECT_EQ(app->Use<CuriosityController>().UniqueCompleted.size(), 1u) << "it was put on once";

    All(Hat)[0]->node->DestroyNow();
    app->Enter("home");
    app->Wait(1);
    EXPECT_TRUE(All(Hat).empty());
}

TEST_F(JuniorSavesTest, KelmoWearsWhatHeWoreWhenTheWindowWasClosed) {
    for (const EElementId hat : {Hat, RedBeanie}) {
        Create(hat, {1, 0, 1})->InteractWith(*All(MainCharacter).at(0));
        app->Wait(1);
    }
    Restart();
    app->Wait(1);
    EXPECT_TRUE(All(RedBeanie).at(0)->IsAttached());
    EXPECT_FALSE(All(Hat).at(0)->IsAttached());
}

TEST_F(JuniorSavesTest, WhoComesBackIsNotAskedToDoAnythingWithWhatSomebodyWears) {
    const auto task = [&] {
        Restart();
        app->Wait(1);
        AudioController& audio = app->Use<AudioController>();
        audio.StopAllAudio();
        const Ref<RefTarget> listener = Make<RefTarget>();
        std::string line;
        audio.OnPlayVoice.Add(*listener, [&](const auto& voice) { line = voice->Clip()->name; });
        app->Use<WorldReactionsAPIController>().ReplayLatestObjective();
        return line;
    };
    const std::string sign = task();
    ASSERT_NE(sign, "");
    Create(SnowMan, {-1, 0, -3.4f});
    for (const EElementId wearer : {MainCharacter, SnowMan}) {
        Create(Hat, {2, 0, 1});
        EXPECT_NE(task(), sign) << "it lies there";
        All(Hat).at(0)->InteractWith(*All(wearer).at(0));
        app->Wait(1);
        EXPECT_EQ(task(), sign);
        All(Hat).at(0)->node->DestroyNow();
    }
}

TEST_F(JuniorSavesTest, WhoHasLeftThroughADoorComesBackInFrontOfIt) {
    app->Enter("house");
    const Vec3 door = All(GameRoomDoor).at(0)->Position();
    All(MainCharacter).at(0)->SetPosition(door);
    app->Enter("house");
    app->Wait(1);
    EXPECT_NEAR((All(MainCharacter).at(0)->Position() - (door - way::forward * 1.5f)).Length(), 0, 0.01);
    EXPECT_EQ(All(GameRoomDoor).size(), 1u);
}

TEST_F(JuniorSavesTest, KelmoDoesNotComeBackBehindMivo) {
    All(MainCharacter).at(0)->SetPosition(All(Mivo).at(0)->Position() + way::forward * 0.8f);
    Restart();
    app->Wait(1);
    EXPECT_FALSE(WouldBeHidden(*All(MainCharacter).at(0), All(MainCharacter)[0]->Position()));
}

TEST_F(JuniorSavesTest, ATreeWhereKelmoLandsStaysThereAndDoesNotHideHim) {
    const Vec3 place{-1.5f, 0, -1};
    Create(Tree, place);
    All(MainCharacter).at(0)->SetPosition(place + way::forward * 1.5f);
    Restart();
    app->Wait(1);
    EXPECT_EQ(All(Tree).at(0)->Position(), place);
    EXPECT_FALSE(WouldBeHidden(*All(MainCharacter).at(0), All(MainCharacter)[0]->Position()));
}

TEST_F(JuniorSavesTest, NeitherIsMivoWhoKnowsTheTask) {
    Create(Tree, All(Mivo).at(0)->Position() - Vec3{0.6f, 0, 0.8f});
    Restart();
    app->Wait(1);
    EXPECT_FALSE(WouldBeHidden(*All(Mivo).at(0), All(Mivo)[0]->Position()));
}

TEST_F(JuniorSavesTest, NorIsHeHiddenByATreeThatComesOutFromBehindAnother) {
    const Vec3 mivo = All(Mivo).at(0)->Position();
    for (const Vec3 off : {Vec3{-2, 0, -1.3f}, Vec3{-1.6f, 0, -0.6f}}) Create(Tree, mivo + off);
    Restart();
    app->Wait(1);
    EXPECT_FALSE(WouldBeHidden(*All(Mivo).at(0), All(Mivo)[0]->Position()));
}

TEST_F(JuniorSavesTest, NorDoesMivoThenHideKelmo) {
    Create(Tree, {2.5f, 0, -0.7f});
    All(MainCharacter).at(0)->SetPosition({-0.2f, 0, -0.4f});
    Restart();
    app->Wait(1);
    for (const EElementId id : {Mivo, MainCharacter}) EXPECT_FALSE(WouldBeHidden(*All(id).at(0), All(id)[0]->Position()));
}

TEST_F(JuniorSavesTest, WhatWasHiddenByOneSignDoesNotComeBackAtOnePlace) {
    const Vec3 sign = All(Signpost).at(0)->Position();
    for (const float behind : {0.5f, 0.8f}) Create(Shell, sign + Vec3{0.2f, 0, behind});
    Restart();
    app->Wait(1);
    const auto shells = All(Shell);
    for (const auto& shell : shells) EXPECT_FALSE(WouldBeHidden(*shell, shell->Position()));
    EXPECT_GT((shells.at(0)->Position() - shells.at(1)->Position()).Length(), 1);
}

TEST_F(JuniorSavesTest, WhatAnUnfinishedAreaHasEarnedCountsInTheNextVisit) {
    app->Wait(1);
    ASSERT_EQ(Points(), 1) << "of the dog's area";
    DiscoverFollowing(Dog);
    DiscoverFollowing(Fox);
    Restart();
    app->Wait(1);
    EXPECT_EQ(Points(), 3);
    DiscoverFollowing(Fox);
    EXPECT_EQ(Points(), 3) << "known from before";

    app->Enter("home");
    WorldApiController& worlds = app->Use<WorldApiController>();
    worlds.FetchWorld(worlds.CurrentWorld()->areas.at(1)->element->next_world_href);
    app->Until([&] { return app->Sees("scene_world"); }, 600);
    app->Step(3);
    app->stage.PauseApp(true);
    Restart();
    app->Wait(1);
    EXPECT_EQ(Points(), 3) << "paused at once";
    EXPECT_FALSE(app->Use<CuriosityController>().ThresholdReached());
    DiscoverFollowing(Crab);
    EXPECT_TRUE(app->Use<CuriosityController>().ThresholdReached());
}

TEST_F(JuniorSavesTest, WhoeverKillsTheAppKeepsThePointsForWhatIsThere) {
    DiscoverFollowing(Fox);
    Kill();
    EXPECT_EQ(Points(), 2);

    Create(Ball, {1, 0, 1});  // as its sign shows
    Kill();
    EXPECT_EQ(Points(), 3) << "nobody would ask to build it again";
    ElementMapperController& elements = app->Use<ElementMapperController>();
    const Ref<ElementBehaviour> building = All(MainCharacter).at(0)->GetBehaviourById(EBehaviourId::CreateElement);
    elements.OnBehaviourCompleted(*building, EBehaviourCompletedEvent::Succeeded);
    EXPECT_EQ(Points(), 3) << "it has counted";
}

TEST_F(JuniorSavesTest, ADiscoveryComesBackOnlyTogetherWithItsPoint) {
    struct Case {
        const char* what;
        int discoveries;
        std::optional<int> saved;
        int points, known;
    };
    constexpr int goal = 4;
    for (const auto& [what, discoveries, saved, points, known] :
         {Case{"saved by an earlier version", 3, {}, 3, 3}, Case{"begun on another device", 1, 3, 3, 1},
          Case{"continued on another device", 0, 0, 1, 0}, Case{"the server lacks an area", 6, 6, goal, goal}}) {
        Json document{{"uniqueCompletedBehaviours", Json::array()}};
        if (saved) document["curiosity"] = *saved;
        for (int i = 0; i < discoveries; ++i)
            document["uniqueCompletedBehaviours"].push_back({{"Item1", Dog}, {"Item2", i}});
        Restart([&] { WriteFile(file, document.dump()); });
        app->Wait(1);
        EXPECT_EQ(Points(), points) << what;
        EXPECT_EQ(std::ssize(app->Use<CuriosityController>().UniqueCompleted), known) << what;
        EXPECT_EQ(app->Use<CuriosityController>().ThresholdReached(), points == goal) << what;
    }
}

TEST_F(JuniorSavesTest, WhatWasEarnedWithoutANetworkReachesTheServerAtTheNextStart) {
    app->Wait(1);
    app->network->gone = true;
    for (const EElementId id : {Dog, Fox, Crab}) DiscoverFollowing(id);
    ASSERT_TRUE(app->Use<CuriosityController>().ThresholdReached());
    const int earned = Points();
    PlaceNextArea(3, {-1, 0});
    Create(Hut, HexCoord(-1, 0).ToWorldPosition(AreaController::HexSize));

    Restart();
    app->Wait(1);
    EXPECT_TRUE(app->Use<AreaController>().Contains({-1, 0}));
    EXPECT_EQ(Points(), earned);
    DiscoverFollowing(Dog);
    EXPECT_EQ(Points(), earned) << "known from before";
}

TEST_F(JuniorSavesTest, ASphereThatIsGivenOnceWaitsAtTheNextVisit) {
    const auto enterHome = [&] {
        const Ref<ElementBehaviourManager> dog = All(Dog).at(0);
        app->Use<AudioController>().StopAllAudio();
        dog->OnAnyBehaviourCompleted(*dog->GetBehaviourById(EBehaviourId::EnterHome));
        app->Wait(15);
    };
    app->frameRate = 10;
    enterHome();
    ASSERT_EQ(All(GameSphere).size(), 1u);
    All(GameSphere)[0]->OnAnyBehaviourCompleted(*All(GameSphere)[0]->GetBehaviourById(EBehaviourId::PlayGame));
    app->stage.PauseApp(true);
    Restart();
    app->frameRate = 10;
    ASSERT_EQ(All(GameSphere).size(), 1u);
    EXPECT_TRUE(All(GameSphere)[0]->Look().Shown().ends_with("played")) << "it is not the one that Mivo means";
    enterHome();
    EXPECT_EQ(All(GameSphere).size(), 1u);
}

TEST_F(JuniorSavesTest, NeitherAnEarlyPauseNorADamagedFileNorAFullDiskLosesTheWorld) {
    Create(Hut, {7, 0, 4});
    app->Enter("home");
    WorldApiController& worlds = app->Use<WorldApiController>();
    worlds.FetchWorld(worlds.CurrentWorld()->areas.at(1)->element->next_world_href);
    app->Until([&] { return app->Sees("scene_world"); }, 600);
    app->stage.PauseApp(true);
    Restart();
    EXPECT_EQ(All(Hut).size(), 1u) << "paused before the first frame";

    Restart([&] { fs::resize_file(file, fs::file_size(file) / 2); });
    EXPECT_EQ(All(Hut).size(), 1u) << "damaged";

    app->stage.PauseApp(true);
    const std::optional<std::string> before = ReadFile(file);
    const std::string unfinished = file.string() + ".part";
    fs::create_directories(unfinished + "/in the way");
    Create(Ball, {1, 0, 1});
    app->Step(2);
    EXPECT_EQ(ReadFile(file), before) << "nothing can be written";
    fs::remove_all(unfinished);
    Restart([&] { WriteFile(unfinished, "{\"world_id\": \"2\", \"elem"); });  // as a kill leaves it
    EXPECT_EQ(All(Hut).size() + All(Ball).size(), 2u) << "there was room again before the app ended";
}

TEST_F(JuniorSavesTest, WhatMakesNoSenseInADocumentIsLeftOut) {
    Restart([&] {
        WriteFile(file, R"({"elements": [{"element": 555}, {"element": 47, "position": {"x": 7, "z": 4, "more": 1}}],
                            "buildingBlockReferenceIds": [99, 1],
                            "mainCharacterPosition": {"x": 90, "y": 0, "z": 0}})");
    });
    EXPECT_EQ(All(Hut).size(), 1u);
    EXPECT_LT(All(MainCharacter).at(0)->Position().Length(), 4);
    EXPECT_FALSE(app->Use<WorldReactionsAPIController>().WorldReactionsOnElementCreatedDisabled);
    app->stage.PauseApp(true);
    EXPECT_EQ(Json::parse(*ReadFile(file))["buildingBlockReferenceIds"], Json::array({1}));
}

}  // namespace
}  // namespace Kelmo::Junior
