#include "junior/building/grid_controller.h"
#include "junior/colliders/colliders.h"
#include "junior/components/building_block_element.h"
#include "junior/elements/hop_beside.h"
#include "junior/elements/taps.h"
#include "junior/island/area_manager.h"
#include "junior/island/building_block_spawn_manager.h"
#include "junior/progress/curiosity_controller.h"
#include "junior/reactions/world_reactions_api_controller.h"
#include "junior/world/camera_controller.h"
#include "testing/island_app.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

using enum EElementId;

bool MivoCanMakeAnArea(IslandApp& app) { return app.Element(Mivo)->Model().As<ICreateArea>()->CanCreateArea; }

void OfferFields(IslandApp& app) {
    app.WaitUntil([&] { return MivoCanMakeAnArea(app); });
    app.Touch(*app.Element(Mivo));
    app.WaitUntil([&] { return app.Sees("selection_area"); });
    app.Wait(2);
}

// As if a new element of that kind had done it.
void Discover(IslandApp& app, EElementId id, EBehaviourId what,
              EBehaviourCompletedEvent how = EBehaviourCompletedEvent::Succeeded) {
    ElementMapperController& elements = app.Use<ElementMapperController>();
    const Ref<ElementBehaviourManager> element = elements.CreateElementFromId(id);
    elements.OnBehaviourStarted(*element->GetBehaviourById(what));
    elements.OnBehaviourCompleted(*element->GetBehaviourById(what), how);
    element->node->DestroyNow();
}

TEST(Island, GrowsWhereTheChildTapsAndTheServerRemembersIt) {
    IslandApp app;
    app.Enter("garden");
    EXPECT_FALSE(app.Sees("backpack"));
    EXPECT_FALSE(app.Element(Portal));
    OfferFields(app);
    EXPECT_EQ(app.stage.Root().GetAllBelow<SelectionArea>().size(), 6u);
    app.Use<AudioController>().StopAllAudio();
    app.Touch(*app.Element(Mivo));
    EXPECT_TRUE(app.Use<AudioController>().IsVoiceLinePlaying()) << "who asks him now hears again what to do";

    app.Touch(HexCoord(-1, 1));
    app.Wait(4);
    EXPECT_EQ(app.Posted("/areas/202/unlock"), std::vector<std::string>{R"({"coordinate":[-1,1]})"});
    EXPECT_FALSE(app.Sees("selection_area"));
    EXPECT_FALSE(MivoCanMakeAnArea(app));
    EXPECT_TRUE(app.Element(Dog));
    EXPECT_EQ(app.Use<CameraController>().GetCurrentCameraMode(), CameraModes::PlayMode);

    app.Enter("garden");
    EXPECT_TRUE(app.Use<AreaController>().Contains({-1, 1}));
    EXPECT_EQ(app.Use<AreaController>().GetAreaCount(), 2);
}

TEST(Island, OffersEachFreeFieldOnceAndAllInSightHoweverLongItIs) {
    IslandApp app({1024, 768});
    app.Enter("beach", [](WorldModel& world) {
        for (int i = 0; i < 6; ++i) {
            world.areas[i]->coordinate = {0, i};
            world.areas[i]->complete_area_href = nullptr;
        }
    });
    OfferFields(app);
    app.SavePicture("junior-area-choice");
    const auto fields = app.stage.Root().GetAllBelow<SelectionArea>();
    EXPECT_EQ(fields.size(), 16u);
    for (const Ref<SelectionArea>& field : fields)
        EXPECT_TRUE(app.stage.Root().rect.Contains(app.Scene().Camera->WorldToStage(field->node->StagePosition())));
}

TEST(Island, CuriosityCountsEachDiscoveryOnceUntilTheGoal) {
    IslandApp app;
    app.Enter("garden", [](WorldModel& world) { world.areas[0]->required_curiosity_points = 3; });
    const auto points = [&] { return app.Use<CuriosityController>().CurrentCuriosity(); };

    Discover(app, Dog, EBehaviourId::Eat, EBehaviourCompletedEvent::Interrupted);
    Discover(app, Ball, EBehaviourId::UserDrag);
    EXPECT_EQ(points(), 0);
    Discover(app, Dog, EBehaviourId::Eat);
    Discover(app, Dog, EBehaviourId::Eat);
    Discover(app, Dog, EBehaviourId::Follow, EBehaviourCompletedEvent::Interrupted);  // counts when it begins
    EXPECT_EQ(points(), 2);
    EXPECT_TRUE(app.Posted("/areas/201/complete").empty());

    app.Use<AudioController>().SetVoiceLinePlaying(true);
    Discover(app, Fox, EBehaviourId::Eat, EBehaviourCompletedEvent::UserCancelled);
    Discover(app, Crab, EBehaviourId::Follow);
    EXPECT_EQ(points(), 3);
    EXPECT_EQ(app.Posted("/areas/201/complete").size(), 1u);
    EXPECT_FALSE(MivoCanMakeAnArea(app));
    app.Use<AudioController>().SetVoiceLinePlaying(false);
    app.WaitUntil([&] { return MivoCanMakeAnArea(app); });
}

TEST(Island, ASignNoLongerAsksToBeReadOnceItsElementIsBuilt) {
    IslandApp app;
    app.EnterGrown("meadow", 3);
    int timesDone = 0;
    const Ref<RefTarget> listener = Make<RefTarget>();
    app.Find("scene_world")->GetAllBelow<AreaManager>().at(0)->OnInteractedWithLatestSignpost.Add(
        *listener, [&] { ++timesDone; });
    for (const EElementId built : {Ball, Seeds, Seeds})
        app.Use<GridController>().OnElementCreated(*app.Use<ElementMapperController>().CreateElementFromId(built));
    EXPECT_EQ(timesDone, 1);
}

TEST(Island, NobodyWhoLeadsOnStaysBehindATree) {
    IslandApp app;
    app.EnterGrown("meadow", 3);
    const auto mivo = app.Element(Mivo), kelmo = app.Element(MainCharacter);
    const auto tree =
        app.Use<ElementMapperController>().CreateElementFromId(Tree, mivo->Position() + Vec3{0.3f, 0, -1});
    const auto isHidden = [&](const auto& one) { return std::abs(one->Position().x - tree->Position().x) < 1.5f; };
    EXPECT_TRUE(isHidden(mivo));
    app.Use<AreaController>().ChangeMivoToAreaCreator();
    app.Use<TapController>().TriggerPositionTap(tree->Position() + Vec3{0.3f, 0, 0.8f});
    app.Wait(6);
    EXPECT_FALSE(isHidden(mivo) || isHidden(kelmo));
}

TEST(Island, MivoComesOutFromBehindTheButtonsOverTheWorld) {
    IslandApp app;
    app.EnterGrown("garden", 5);
    const auto mivo = app.Element(Mivo);
    for (const char* const button : {"backpack", "opener"}) {
        const Vec3 middle = mivo->Look().Bounds().Centre() - mivo->Position();
        const auto ray = RayUnderFinger(*mivo->node, app.Find(button)->Bounds().Centre());
        mivo->SetPosition(*PointOnPlane(*ray, {middle, way::up}) - middle);
        EXPECT_FALSE(IsInSight(*mivo)) << button;
        app.Wait(6);
        EXPECT_TRUE(IsInSight(*mivo)) << button;
    }
}

TEST(Island, WhoAsksMivoAgainIsShownWhatHeMeans) {
    IslandApp app({800, 600});
    app.EnterGrown("snow", 6);
    app.Element(MainCharacter)->SetPosition(HexCoord(-1, 0).ToWorldPosition(AreaController::HexSize));
    ElementMapperController& elements = app.Use<ElementMapperController>();
    const auto fir = elements.CreateElementFromId(WinterTree, HexCoord(1, 0).ToWorldPosition(AreaController::HexSize));
    const auto wolf = elements.CreateElementFromId(SnowWolf, {1, 0, -2});  // "Tap the fir"
    const CameraController& camera = app.Use<CameraController>();
    const auto asks = [&] {
        app.Wait(16);
        app.Touch(*app.Element(Mivo));
        return camera.GetCurrentCameraMode() == CameraModes::FocusOnElementMode ? camera.Target() : nullptr;
    };
    EXPECT_EQ(asks().Get(), fir->node);
    app.Wait(2);
    EXPECT_TRUE(IsInSight(*fir));
    fir->SetPosition({2, 0, 1});
    EXPECT_FALSE(asks()) << "it is there to be seen";

    fir->SetPosition(HexCoord(1, 0).ToWorldPosition(AreaController::HexSize));
    app.EnterGrown("snow", 6);
    app.Wait(1);
    EXPECT_EQ(camera.Target().Get(), app.Element(WinterTree)->node) << "nor does who comes back know where that is";
}

TEST(Island, NobodyStandsBeforeASignThatIsRead) {
    IslandApp app;
    app.EnterGrown("meadow", 3);
    app.Wait(8);
    const auto sign = app.Element(Signpost), mivo = app.Element(Mivo), kelmo = app.Element(MainCharacter);
    mivo->SetPosition(sign->Position() + Vec3{0.8f, 0, -1});
    kelmo->SetPosition(sign->Position() + Vec3{-0.3f, 0, -1});
    kelmo->InteractWith(*sign);
    app.Wait(2);
    app.SavePicture("junior-sign-read");
    for (const Ref<ElementBehaviourManager>& other : {mivo, kelmo})
        EXPECT_GT(std::abs(other->Position().x - sign->Position().x), 1.5f) << other->ToString();
    EXPECT_GT((mivo->Position() - kelmo->Position()).Length(), 1.2f);
}

TEST(Island, KelmoWalksRoundTheWater) {
    IslandApp app;
    app.EnterGrown("snow", 6);
    const Ref<ElementBehaviourManager> kelmo = app.Element(MainCharacter);
    const Vec3 here{5, 0, -5}, there{-5, 0, -5};  // with a bay between them
    kelmo->SetPosition(here);
    app.Use<TapController>().TriggerPositionTap(there);
    for (int steps = 0; steps < 160; ++steps, app.Step())
        ASSERT_TRUE(app.Use<AreaController>().Contains(HexCoord::At(kelmo->Position(), AreaController::HexSize)));
    EXPECT_EQ(kelmo->Position(), there);
}

void FinishMeadow(IslandApp& app) {
    app.Enter("meadow", [](WorldModel& world) {
        IslandApp::Grow(world, 7);
        world.areas.back()->required_curiosity_points = 0;
    });
}

TEST(Island, TheLastGoalOpensADoorThatLeadsHome) {
    IslandApp app;
    FinishMeadow(app);
    EXPECT_TRUE(app.Use<WorldApiController>().IsWorldCompleted());
    const Vec3 behindMivo = app.Element(Mivo)->Position() + Vec3{0.3f, 0, 1};
    const auto ball = app.Use<ElementMapperController>().CreateElementFromId(Ball, behindMivo);
    app.WaitUntil([&] { return bool(app.Element(Portal)); });
    app.Wait(3.5f);
    EXPECT_GT(ball->Position().x, behindMivo.x + 1) << "the door would hide it";
    app.SavePicture("junior-completed");
    app.Wait(9);
    EXPECT_LT(app.Element(Mivo)->Position().x, app.Element(Portal)->Position().x - 1.9f);

    app.Touch(*app.Element(Portal));
    app.WaitUntil([&] { return app.Sees("scene_home_hub"); });
    EXPECT_FALSE(app.Use<WorldApiController>().IsWorldCompleted());
}

TEST(Island, TheDoorHomeDoesNotOpenBehindATree) {
    IslandApp app;
    app.Enter("meadow", [](WorldModel& world) {
        IslandApp::Grow(world, 7);
        world.areas.back()->required_curiosity_points = 1;
    });
    const auto tree = app.Use<ElementMapperController>().CreateElementFromId(
        Tree, app.Element(Mivo)->Position() + Vec3{0.3f, 0, -1});
    Discover(app, Dog, EBehaviourId::Eat);
    app.WaitUntil([&] { return bool(app.Element(Portal)); });
    EXPECT_GT(std::abs(app.Element(Portal)->Position().x - tree->Position().x), 1.5f);
}

TEST(Island, BesideAHutMivoStillLeavesTheDoorFree) {
    IslandApp app;
    FinishMeadow(app);
    const Ref<ElementBehaviourManager> mivo = app.Element(Mivo);
    app.Use<ElementMapperController>().CreateElementFromId(Hut, mivo->Position() + Vec3{-1.3f, 0, 0.9f});
    app.WaitUntil([&] { return bool(app.Element(Portal)); });
    app.Wait(12);
    app.SavePicture("junior-door-beside-hut");
    EXPECT_GT(std::abs(mivo->Position().x - app.Element(Portal)->Position().x), 1.9f);
    EXPECT_FALSE(WouldBeHidden(*mivo, mivo->Position()));
}

TEST(Island, ACompletedWorldOpensWithItsDoorAndCatchesUpOnTheServer) {
    IslandApp app;
    app.Enter("garden", [](WorldModel& world) {
        const Ref<Href> forgotten = world.areas[0]->complete_area_href;
        IslandApp::Grow(world, 5);
        world.areas[0]->complete_area_href = forgotten;
        world.areas[4]->complete_area_href = nullptr;
    });
    EXPECT_TRUE(app.Element(Portal));
    EXPECT_TRUE(app.Use<WorldApiController>().IsWorldCompleted());
    EXPECT_EQ(app.Posted("/areas/201/complete").size(), 1u);
    EXPECT_EQ(app.Posted("/complete").size(), 1u);
}

TEST(Island, NothingThatWasBuiltHidesTheWayHome) {
    IslandApp app;
    const auto enter = [&] {
        app.Enter("meadow", [](WorldModel& world) {
            IslandApp::Grow(world, 7);
            world.areas.back()->complete_area_href = nullptr;
        });
    };
    enter();
    app.Use<ElementMapperController>().CreateElementFromId(Tree, app.Element(Portal)->Position() + Vec3{0.3f, 0, -1});
    enter();
    app.Wait(3);
    app.SavePicture("junior-way-home");
    EXPECT_GT(std::abs(app.Element(Portal)->Position().x - app.Element(Tree)->Position().x), 1.5f);

    app.Element(MainCharacter)->SetPosition(app.Element(Tree)->Position() + Vec3{-1.9f, 0, -0.2f});
    enter();
    app.Wait(4);
    const auto kelmo = app.Element(MainCharacter);
    EXPECT_FALSE(WouldBeHidden(*kelmo, kelmo->Position())) << "by the door";
}

TEST(Island, TheChildComesHomeWhereItHasLeftButNeverBehindADoor) {
    IslandApp app;
    const Vec3 inTheOpen{-2, 0, -1}, behindTheDoor = HexCoord(1, 0).ToWorldPosition(4) + Vec3{0, 0, 1.95f};
    app.Scene().MostRecentEntryPortalPosition = inTheOpen;
    app.Enter("home");
    app.Wait(2);
    EXPECT_EQ(app.Scene().MainCharacter->StagePosition(), inTheOpen);

    app.Scene().MostRecentEntryPortalPosition = behindTheDoor;
    app.Enter("home");
    EXPECT_LT(app.Scene().MainCharacter->StagePosition().z, app.Element(ThemeDoor)->Position().z);
}

TEST(Island, SurvivesNoAreasTooManyAndAnUnknownElement) {
    IslandApp app;
    app.Enter("beach", [](WorldModel& world) { world.areas.clear(); });
    app.Wait(4);
    EXPECT_EQ(app.Use<AreaController>().GetAreaCount(), 0);

    app.Enter("beach", [](WorldModel& world) {
        world.areas.resize(1);
        for (int q = 1; q < 12; ++q) {
            world.areas.push_back(Make<AreaModel>());
            world.areas.back()->coordinate = {q, -q / 2};
            world.areas.back()->element_id = 555;
        }
    });
    EXPECT_EQ(app.Use<AreaController>().GetAreaCount(), 12);
    app.Picture();
}

TEST(Tutorial, BlocksGrowOnceTheSignPostHasBeenRead) {
    IslandApp app;
    app.Enter("garden", [](WorldModel& world) {
        IslandApp::Grow(world, 3);
        world.areas[2]->coordinate = {0, -1};
    });
    app.Wait(20);
    app.SavePicture("junior-tutorial");
    EXPECT_TRUE(app.Element(Hand));
    EXPECT_FALSE(app.Element(ShapeBlock));

    app.Scene().MainCharacter->SetStagePosition(app.Element(Signpost)->Position() + way::left * 2);
    app.Wait(2);
    app.Touch(*app.Element(Signpost));
    app.WaitUntil([&] { return app.Use<CameraController>().GetCurrentCameraMode() == CameraModes::SignpostMode; });
    EXPECT_FALSE(app.Element(Signpost)->GetBehaviourById(EBehaviourId::UserDrag)->IsEnabled());
    app.Wait(2);
    app.SavePicture("junior-signpost");

    app.Use<CameraController>().RequestCameraToPlayMode();
    auto& inventory = app.Use<ReferenceInventoryController>();
    app.WaitUntil([&] {
        if (app.Element(ShapeBlock)) app.Touch(*app.Element(ShapeBlock));
        return inventory.GetCountById(1) == 1;
    });
    app.Wait(15);
    EXPECT_FALSE(app.Element(ShapeBlock)) << "the backpack has all that is needed";
}

Ref<ElementBehaviourManager> PointedAt(IslandApp& app) {
    const Ref<ElementBehaviourManager> hand = app.Element(Hand);
    if (!hand || !hand->Look().picture->IsActive()) return {};
    return hand->GetBehaviourById(EBehaviourId::Guide).As<ITargetedBehaviour>()->Target();
}

TEST(Tutorial, TheHandPointsAtTheDogUntilItHasComeAlong) {
    IslandApp app;
    app.EnterGrown("garden", 2);
    app.Wait(6);
    EXPECT_EQ(PointedAt(app), app.Element(Dog));
    EXPECT_LT((app.Element(Hand)->Position() - app.Element(Dog)->Position()).Length(), 1.7f) << "right over it";
    app.Element(Dog)->Taps().Tap();
    app.Step();
    EXPECT_FALSE(PointedAt(app));

    app.EnterGrown("garden", 2);
    app.Wait(6);
    EXPECT_NE(PointedAt(app), app.Element(Dog));
}

TEST(Tutorial, TheHandShowsHowToThrowUntilTheChildHasThrown) {
    IslandApp app;
    app.EnterGrown("garden", 3);
    const Ref<ElementBehaviourManager> kelmo = app.Element(MainCharacter);
    const Ref<ElementBehaviourManager> ball = app.Use<ElementMapperController>().CreateElementFromId(Ball, {1, 0, 0});
    app.Use<GridController>().OnElementCreated(*ball);
    app.Wait(6.2f);
    EXPECT_EQ(PointedAt(app), ball) << "to be picked up";
    kelmo->InteractWith(*ball);
    app.Wait(1);
    EXPECT_FALSE(PointedAt(app));
    app.Touch(*kelmo);
    app.Wait(6.2f);
    EXPECT_EQ(PointedAt(app), ball) << "since the tap has dropped it";
    kelmo->InteractWith(*ball);
    app.Wait(1);
    app.SavePicture("junior-throw");
    EXPECT_EQ(PointedAt(app), kelmo) << "at once, or the next tap would drop it again";
    const Ref<Node> hand = app.Element(Hand)->Look().picture;
    EXPECT_TRUE(hand->IsActive());
    app.Touch(*kelmo);
    EXPECT_TRUE(ball->IsAttached()) << "or there would be nothing to throw";
    const Vec2 grip = app.Scene().Camera->WorldToStage(kelmo->Look().Bounds().Centre());
    app.stage.pointers.Press(0, grip);
    for (const float way : {30.0f, 80.0f, 140.0f}) {
        app.stage.pointers.Move(0, app.finger = grip - Vec2{way, 0});
        app.Step();
    }
    app.Release();
    EXPECT_FALSE(hand->IsActive());
}

TEST(Tutorial, MivoComesAfterTheFirstStepAtHome) {
    IslandApp app({1200, 540});
    app.Wait(6);
    app.SavePicture("junior-first-visit");
    EXPECT_FALSE(app.Element(Mivo));
    app.Touch(Vec3{1, 0, -1});
    app.Wait(3.3f);
    EXPECT_FALSE(app.Element(Mivo));
    app.Wait(0.3f);
    ASSERT_TRUE(app.Element(Mivo));
    const auto fieldOf = [](Vec3 place) { return HexCoord::At(place, AreaController::HexSize); };
    for (const Ref<Node>& cloud : app.Find("flotsam")->Children())
        if (fieldOf(cloud->StagePosition()) == fieldOf(app.Element(Mivo)->Position()))
            EXPECT_FALSE(cloud->IsSwitchedOn()) << "it would hide Mivo";
    app.Wait(5);
    app.SavePicture("junior-mivo-comes");
}

TEST(Island, WhoComesBackIsSentToMivoAndNotToWhatIsDone) {
    IslandApp app;
    std::set<int> said;
    app.Use<WorldReactionsAPIController>().OnOutputPlayed.Add(
        *app.listener, [&](const auto& output, const auto&) { said.insert(output->id.value_or(0)); });
    app.Enter("garden", [](WorldModel& world) {
        IslandApp::Grow(world, 3);
        world.areas[2]->complete_area_href = nullptr;
    });
    app.Wait(12);
    constexpr int tapTheDog = 1206, readTheSign = 1208;
    EXPECT_FALSE(said.contains(tapTheDog) || said.contains(readTheSign));
    ASSERT_TRUE(app.Element(Hand));
    const auto hand = app.Element(Hand)->GetBehaviourById(EBehaviourId::Guide).As<ITargetedBehaviour>();
    EXPECT_EQ(hand->Target(), app.Element(Mivo));
}

TEST(Island, WhoComesBackIsNotSentToASignWhoseThingIsBuilt) {
    IslandApp app;
    const auto isSentToTheSign = [&] {
        app.Wait(12);
        const Ref<ElementBehaviourManager> hand = app.Element(Hand);
        return hand &&
               hand->GetBehaviourById(EBehaviourId::Guide).As<ITargetedBehaviour>()->Target() == app.Element(Signpost);
    };
    app.EnterGrown("garden", 5);
    EXPECT_TRUE(isSentToTheSign());
    app.Use<ElementMapperController>().CreateElementFromId(Hut, {1, 0, 1});
    app.EnterGrown("garden", 5);
    EXPECT_FALSE(isSentToTheSign());
    EXPECT_TRUE(app.Element(ShapeBlock)) << "it may want another one";
}

TEST(BlockSpawning, NoneGrowsBehindTheSettings) {
    IslandApp app;
    app.EnterGrown("meadow", 3);
    app.Tap("opener");
    app.Wait(20);
    EXPECT_FALSE(app.Element(ShapeBlock));
    app.Tap("settings.close");
    app.WaitUntil([&] { return bool(app.Element(ShapeBlock)); });
}

TEST(BlockSpawning, OneThatIsNotNeededNowDoesNotHoldUpTheNext) {
    IslandApp app;
    app.EnterGrown("garden", 5);  // a circle, and the newest: a square and a triangle
    BuildingBlockSpawnManager& spawning = *app.Scene().BuildingBlockSpawnManager;
    spawning.SpawnBlock();
    app.WaitUntil([&] { return bool(app.Element(ShapeBlock)); });
    const Ref<ElementBehaviourManager> square = app.Element(ShapeBlock);
    square->SetPosition(app.Scene().MainCharacter->StagePosition() * Vec3{1, 0, 1} + Vec3{-1.5f, 0, -1});
    app.Wait(1);
    EXPECT_TRUE(spawning.AnyBlockVisibleToCamera());
    app.Collect(2);
    EXPECT_FALSE(spawning.AnyBlockVisibleToCamera());
    spawning.SpawnBlock();
    app.WaitUntil([&] { return !square; });
    EXPECT_EQ(app.All(ShapeBlock).size(), 1u) << "it makes room";
}

TEST(BlockSpawning, OneThatNoFingerCanReachDoesNotHoldUpTheNext) {
    IslandApp app;
    app.EnterGrown("garden", 5);
    BuildingBlockSpawnManager& spawning = *app.Scene().BuildingBlockSpawnManager;
    spawning.SpawnBlock();
    app.WaitUntil([&] { return bool(app.Element(ShapeBlock)); });
    app.Wait(1);
    const Ref<ElementBehaviourManager> block = app.Element(ShapeBlock);
    block->SetPosition(app.Scene().MainCharacter->StagePosition() * Vec3{1, 0, 1} + Vec3{-1.5f, 0, -1});
    app.Step();
    EXPECT_TRUE(spawning.AnyBlockVisibleToCamera());
    const auto ray = RayUnderFinger(*block->node, app.Find("backpack")->Bounds().Centre());
    block->SetPosition(*PointOnPlane(*ray, {}));
    app.Step();
    EXPECT_TRUE(block->Look().IsVisible());
    EXPECT_FALSE(spawning.AnyBlockVisibleToCamera());
    for (int i = 0; i < 50; ++i) {
        const Vec2 next = app.Scene().Camera->WorldToStage(app.Use<ElementMapperController>().GetSpawnPosition());
        ASSERT_TRUE(app.stage.Root().Bounds().Contains(next));
        EXPECT_EQ(app.stage.TopmostAt(next)->LayerInEffect(), Layer("Ground"));
    }
}

TEST(BlockSpawning, GivesTheNewestPatternInItsOrderAndThenWhatOlderOnesLack) {
    IslandApp app;
    app.EnterGrown("garden", 5);  // a circle, and the newest: a square and a triangle
    const auto spawn = [&] {
        app.Scene().BuildingBlockSpawnManager->SpawnBlock();
        int id = 0;
        const Ref<RefTarget> thisTime = Make<RefTarget>();
        app.Use<ElementMapperController>().OnElementRegistered.Add(*thisTime, [&](ElementBehaviourManager& element) {
            const auto block = element.node->Get<BuildingBlockElement>();
            if (!block || !block->Model()) return;
            id = block->ReferenceID();
            element.node->DestroyNow();
        });
        app.WaitUntil([&] { return id != 0; });
        return id;
    };
    for (const int id : {2, 3, 2}) EXPECT_EQ(spawn(), id);
    app.Collect(2);
    app.Collect(3);
    for (const int id : {1, 1}) EXPECT_EQ(spawn(), id);
}

TEST(Island, EachThemeHasItsWaterLandAndCoastWithoutAGap) {
    IslandApp app({640, 400});
    for (const std::string world : {"meadow", "beach", "snow", "autumn", "home"}) {
        app.EnterGrown(world, 4);
        app.Wait(2);
        app.SavePicture("junior-" + world);
        app.Scene().Camera->background = {1, 0, 1, 1};
        const Bitmap picture = app.Picture();
        constexpr std::uint8_t background[]{255, 0, 255, 255};
        EXPECT_TRUE(std::ranges::search(picture.bytes, background).empty()) << world;
    }
}

}  // namespace
}  // namespace Kelmo::Junior
