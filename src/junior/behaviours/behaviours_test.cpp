#include "engine/objects/random.h"
#include "junior/behaviours/emotion_behaviours.h"
#include "junior/behaviours/guide_behaviour.h"
#include "junior/behaviours/throw_behaviour.h"
#include "junior/elements/hop_beside.h"
#include "junior/elements/taps.h"
#include "testing/test_island.h"

namespace Kelmo::Junior {
namespace {

using Id = EElementId;

struct JuniorBehaviours : testing::Test, TestIsland {
    static float Apart(const Element& a, const Element& b) { return (a->Position() - b->Position()).Length(); }
    static std::string PlaceOf(const Element& element) { return element->node->Parent()->name; }
    static bool Shows(const Element& element, const std::string& state) {
        return element->Look().Shown().ends_with(state);
    }
    bool Heard(const std::string& sound) const { return std::ranges::count(sounds, "junior/" + sound) > 0; }

    Element Hold(Id id) {
        const Element thing = Put(id, kelmo->Position().x - 2, kelmo->Position().z);
        Touch(thing);
        WaitFor("MainCharacter Grab");
        return thing;
    }
    void ThrowToTheRight() {
        Pull(Seen(*kelmo), Seen(*kelmo) - Vec2{150, 0});
        Release();
    }
};

TEST_F(JuniorBehaviours, CreaturesStandAndStrollAndStayOnLand) {
    const Element dog = Put(Id::Dog, 6, 0);
    std::set<std::string> done;
    for (int second = 0; second < 90; ++second, Wait(1)) {
        done.insert(Doing(dog) + " " + dog->Animator()->CurrentClip());
        ASSERT_LT(dog->Position().Length(), radius + 0.5f);
    }
    EXPECT_TRUE(done.contains("Idle idle") && done.contains("IdleMoving walk"));
}

TEST_F(JuniorBehaviours, NobodyStrollsAwayFromWhatTheChildBrings) {
    const Element dog = Put(Id::Dog, 4, 2), berries = Put(Id::Berries, -4, 0);
    Pull(Seen(*berries), Seen(-3, 0));
    Wait(5);
    const Vec3 place = dog->Position();
    Wait(20);
    EXPECT_EQ(dog->Position(), place);
    Release();
    Wait(20);
    EXPECT_NE(dog->Position(), place);
}

TEST_F(JuniorBehaviours, WhatIsDraggedStaysUnderTheFingerAndOutOfTheWater) {
    const Element tree = Put(Id::Tree, -3, 1);
    const Vec2 grip = Seen(*tree), way = Seen(3, 1) - Seen(-3, 1);
    Pull(grip, grip + way);
    EXPECT_GT(tree->Position().y, 1);
    EXPECT_LT((Seen(*tree) - finger).Length(), 30);
    Release();
    EXPECT_LT((tree->Position() - Vec3{3, 0, 1}).Length(), 0.2f);
    EXPECT_EQ(Doing(kelmo), "Idle") << "a drag is no tap";

    Drag(tree, Seen(8.5f, 3));
    EXPECT_LT(tree->Position().Length(), radius);
    EXPECT_GT(tree->Position().x, 5.5f);
}

TEST_F(JuniorBehaviours, ATapThatSlipsIsStillATap) {
    stage.pointers.dragThreshold = 7;  // 8 pixels of a large screen
    const Element dog = Put(Id::Dog, 3, 1);
    const auto slipOn = [&](const Element& element) { Drag(element, Seen(*element) + Vec2{15, 0}); };
    slipOn(kelmo);
    EXPECT_EQ(Doing(kelmo), "ShowEmotions");
    slipOn(dog);
    EXPECT_EQ(Doing(dog), "Follow");
    slipOn(dog);
    EXPECT_NE(Doing(dog), "Follow");

    Touch(Put(Id::Ball, 1, -2));
    WaitFor("MainCharacter Grab");
    slipOn(kelmo);
    Wait(0.5f);
    EXPECT_EQ(std::ranges::count(completed, "MainCharacter Throw"), 0) << "he only puts it down";
}

TEST_F(JuniorBehaviours, WhatCannotBeThrownCanBeDraggedOnAfterKelmoHasPickedItUp) {
    const Element robin = Put(Id::RedRobin, 4, 1), fatball = Hold(Id::Fatball);
    for (int pull = 0; pull < 2; ++pull, Wait(1)) Drag(fatball, Seen(*robin));
    WaitFor("RedRobin Eat");
}

TEST_F(JuniorBehaviours, WhoGripsAThingWithTwoFingersMeansOne) {
    stage.pointers.multiTouch = true;
    const Element dog = Put(Id::Dog, 3, 1), tree = Put(Id::Tree, -3, 1);
    stage.pointers.Press(1, Seen(*dog));
    Touch(dog);
    stage.pointers.Release(1, Seen(*dog));
    Step();
    EXPECT_EQ(Doing(dog), "Follow") << "a second tap would send it away";

    Pull(Seen(*tree), Seen(0, 1));
    stage.pointers.Press(1, finger);
    stage.pointers.Move(1, finger + Vec2{60, 60});
    stage.pointers.Release(1, finger + Vec2{60, 60});
    Step();
    EXPECT_EQ(Doing(tree), "UserDrag");
    EXPECT_LT((Seen(*tree) - finger).Length(), 30);
}

TEST_F(JuniorBehaviours, ACreatureEatsWhatItLikesAndIsHappy) {
    const Element dog = Put(Id::Dog, 3, 1), ice = Put(Id::IceCream, -4, 0), berries = Put(Id::Berries, -4, 3);
    Drag(ice, dog);
    EXPECT_EQ(Doing(dog), "Idle");
    Drag(berries, dog);
    Wait(0.3f);
    EXPECT_TRUE(Shows(berries, "eaten") && Heard("eat"));
    SavePicture("junior_eating");
    WaitFor("Dog Eat");
    EXPECT_FALSE(berries);
    EXPECT_EQ(dog->Animator()->CurrentClip(), "happy");
    WaitFor("Dog ShowEmotions");

    Touch(ice);
    WaitFor("MainCharacter Eat");
    EXPECT_FALSE(ice);
}

TEST_F(JuniorBehaviours, WhoStandsRightBehindSomebodyElseCanStillBeFed) {
    const Element snowman = Put(Id::SnowMan, 3, 1), ice = Put(Id::IceCube, -4, 0);
    for (const Element& inFront : {kelmo, snowman}) {
        const Vec3 behind = inFront->Position() + Vec3{0.1f, 0, 0.2f};
        const Element wolf = Put(Id::SnowWolf, behind.x, behind.z);
        Drag(Put(Id::IceCube, -4, 3), inFront);
        WaitFor("SnowWolf Eat");
        wolf->node->DestroyNow();
    }
    Drag(ice, snowman);
    WaitFor("SnowMan Wear");
}

TEST_F(JuniorBehaviours, FoodThatIsLeftForOtherFoodCanBeEatenLater) {
    const Element dog = Put(Id::Dog, 3, 1), first = Put(Id::Berries, -4, 0), second = Put(Id::Berries, -4, 3);
    Drag(first, dog);
    Drag(second, dog);
    WaitFor("Dog Eat");
    EXPECT_FALSE(second);
    Drag(first, kelmo);
    WaitFor("MainCharacter Eat");
}

TEST_F(JuniorBehaviours, WhatIsPutDownBehindASignComesOutBesideIt) {
    for (const HexCoord land : AreaController::GetHexNeighbors({})) Use<AreaController>().RegisterArea(land);
    Use<AreaController>().RegisterArea({});
    constexpr float near = 0.8f;  // as the finger holds it by its middle
    const Element sign = Put(Id::Signpost, 2, 0);
    for (const Id id : {Id::Seeds, Id::TreasureMap}) {  // nobody carries the second
        SCOPED_TRACE(NameOf(id));
        const Element thing = Put(id, -3, 0);
        const auto dropAt = [&](Vec3 place) {
            Drag(thing, Seen(place.x, place.z));
            Wait(1);
            return (thing->Position() - place).Length();
        };
        EXPECT_LT(dropAt({2, 0, -1.5f}), near) << "in front of it";
        EXPECT_GT(dropAt({2, 0, 1.5f}), 1) << "where nobody would see it";
        EXPECT_LT(dropAt({2, 0, 4.5f}), near) << "further back it is seen above the board";
        thing->node->Destroy();
    }
}

TEST_F(JuniorBehaviours, WhatComesOutFromBehindATreeHidesNothingThere) {
    for (const HexCoord land : AreaController::GetHexNeighbors({})) Use<AreaController>().RegisterArea(land);
    Use<AreaController>().RegisterArea({});
    Put(Id::Tree, 2, 0);
    const Element sign = Put(Id::Signpost, -3, 0), seeds = Put(Id::Seeds, 4.4f, 1.1f);
    Drag(sign, Seen(2.2f, 3.5f));
    Wait(2);
    EXPECT_GT(sign->Position().x, 4) << "beside the tree";
    EXPECT_FALSE(WouldBeHidden(*seeds, seeds->Position()));
}

TEST_F(JuniorBehaviours, ItHoldsOneThingAndATapDropsThatBeforeItCheers) {
    const Element shell = Hold(Id::Shell);
    EXPECT_EQ(PlaceOf(shell), "hold");
    EXPECT_TRUE(Heard("clink"));
    const Element coin = Hold(Id::Coin);
    Wait(0.1f);
    EXPECT_EQ(shell->Position(), (kelmo->Position() + Vec3{0, 0, -0.5f}));
    shell->node->Destroy();

    Touch(kelmo);
    Wait(0.3f);
    EXPECT_FALSE(coin->IsAttached());
    EXPECT_EQ(coin->node->scale, (Vec3{1, 1, 1}));
    EXPECT_EQ(Doing(kelmo), "Idle");
    Touch(Seen(*kelmo) + Vec2{0, 40});
    WaitFor("MainCharacter ShowEmotions");
}

TEST_F(JuniorBehaviours, AHatGoesOnTheHeadThatItIsDroppedOnAndPushesOffTheLast) {
    const Element snowman = Put(Id::SnowMan, 3, 1), hat = Put(Id::Hat, -4, 0), beanie = Put(Id::RedBeanie, -4, 3);
    Drag(hat, camera->WorldToStage(snowman->Look().Point("head")->StagePosition()) + Vec2{0, 20});
    WaitFor("SnowMan Wear");
    EXPECT_TRUE(PlaceOf(hat) == "head" && Shows(hat, "worn"));
    Drag(beanie, snowman);
    WaitFor("SnowMan Wear");
    EXPECT_FALSE(hat->IsAttached() || Shows(hat, "worn"));
    Wait(0.1f);
    Touch(hat);
    WaitFor("MainCharacter Wear");
    Hold(Id::BeachBall);
    Pull(Seen(*kelmo), Seen(*kelmo) + Vec2{150, 0});
    SavePicture("junior_wearing");
}

TEST_F(JuniorBehaviours, AThrowGoesAsFarAsStrengthAndWeightSay) {
    const auto behaviour = kelmo->node->Get<ThrowBehaviour>();
    behaviour->durationModifier = kelmo->Model().As<IStrength>()->Strength = 1;
    const std::array<float, 3> cases[] = {{1, 2, 1.7411f}, {2, 1.5f, 1.3832f}, {0, 2, 1.7411f}};
    for (const auto& [weight, distance, seconds] : cases) {
        ObjectModel thing;
        thing.Weight = weight;
        EXPECT_FLOAT_EQ(behaviour->CalculateThrowProperties(thing).throwDistance, distance);
        EXPECT_NEAR(behaviour->CalculateThrowProperties(thing).throwDuration, seconds, 1e-3f);
    }

    const Element ball = Hold(Id::Ball);
    ball->Model().As<IBouncer>()->Jumps = 2;
    ThrowToTheRight();
    const float start = ball->Position().x;  // in his hand, once he has turned
    for (const auto& [length, height] : {std::pair(1.0f, 1.0f), {2.5f, 0.5f}, {3.25f, 0.333f}}) {
        Wait(0.87f);
        EXPECT_NEAR(ball->Position().x - start, length, 0.1f);
        EXPECT_NEAR(ball->Position().y, height, 0.01f);
        Wait(0.87f);
    }
}

TEST_F(JuniorBehaviours, TheNearestFetcherBringsItBackAndBothAreHappy) {
    const Element ball = Hold(Id::Ball), fox = Put(Id::Fox, -6, 2), dog = Put(Id::Dog, 5, 0);
    ThrowToTheRight();
    Until([&] { return ball->IsAttached(); }, 300);
    Wait(0.3f);
    SavePicture("junior_fetching");
    WaitFor("Dog Fetch");
    EXPECT_EQ(Doing(dog) + Doing(kelmo), "ShowEmotionsShowEmotions");
    Wait(0.3f);
    EXPECT_LT(Apart(ball, kelmo), 2);
    Touch(ball);
    WaitFor("MainCharacter Grab");
}

TEST_F(JuniorBehaviours, AFetcherGivesUpWhenTheBallIsGone) {
    const Element ball = Hold(Id::Ball), dog = Put(Id::Dog, -6, 2);
    ThrowToTheRight();
    Until([&] { return Doing(dog) == "Fetch"; }, 300);
    ball->node->Destroy();
    Until([&] { return Doing(dog).starts_with("Idle"); }, 300);
}

TEST_F(JuniorBehaviours, ASnowballBreaksWhereItLandsAndABallOnAHedgehog) {
    const Element snowball = Hold(Id::SnowBall);
    ThrowToTheRight();
    WaitFor("SnowBall Break");
    EXPECT_FALSE(snowball);

    const Element ball = Put(Id::Ball, -4, 3);
    Drag(ball, Put(Id::Hedgehog, 3, 1));
    EXPECT_TRUE(Shows(ball, "broken") && Heard("ball-pops"));
    WaitFor("Ball Break");

    Hold(Id::Ball);
    Put(Id::Hedgehog, kelmo->Position().x + 2.2f, kelmo->Position().z);
    ThrowToTheRight();
    WaitFor("Ball Break");
}

TEST_F(JuniorBehaviours, TwoOfAKindMergeAndTwoOthersDoNot) {
    const Element lying = Put(Id::SnowBall, 3, 1), branch = Put(Id::Branch, -4, 3);
    Drag(branch, lying);
    EXPECT_TRUE(branch && lying);
    branch->node->Destroy();
    Drag(Put(Id::SnowBall, -4, 0), lying);
    WaitFor("SnowBall Merge");
    EXPECT_TRUE(All(Id::SnowBall).empty());
    EXPECT_EQ(All(Id::SnowMan).at(0)->Position(), (Vec3{3, 0, 1}));
}

TEST_F(JuniorBehaviours, ABirdOnABranchLeavesItToTheOtherBranch) {
    const Element lying = Put(Id::Branch, 3, 1);
    Put(Id::Sparrow, 3, 0.7f);
    Drag(Put(Id::Branch, -4, 0), lying);
    WaitFor("Branch Merge");
}

TEST_F(JuniorBehaviours, NoTapIsLostOnAHandWhoseThingHasBeenMerged) {
    const Element held = Hold(Id::Branch);
    Put(Id::Branch, -4, 3)->InteractWith(*held);
    WaitFor("Branch Merge");
    Step();
    kelmo->Taps().Tap();
    EXPECT_EQ(Doing(kelmo), "ShowEmotions");
}

TEST_F(JuniorBehaviours, RainMakesASeedlingTheSeedlingABushAndTheBushABerry) {
    const Element cloud = Put(Id::RainCloud, 4, 1);
    Touch(cloud);
    Until([&] { return Shows(cloud, "-on"); }, 300);
    Wait(0.6f);
    SavePicture("junior_rain");
    WaitFor("RainCloud CreateElementFromElement");
    EXPECT_FALSE(Shows(cloud, "-on"));
    Wait(1);
    Touch(All(Id::BushSeeds).at(0));
    WaitFor("BushSeeds Transform");
    EXPECT_TRUE(All(Id::BushSeeds).empty());
    Touch(All(Id::Bush).at(0));
    WaitFor("Bush CreateElementFromElement");
    EXPECT_EQ(All(Id::BlackBerry).size(), 1u);
}

TEST_F(JuniorBehaviours, ThereIsOnlyOneSnowCloudAndItIsWholeAfterAnInterruption) {
    for (const float x : {-4.0f, 4.0f}) {
        const Element cloud = Put(Id::RainCloud, x, 1);
        Drag(Put(Id::IceCube, 0, 3), cloud);
        WaitFor("RainCloud Eat");
        Drag(cloud, Seen(x, -1));
        Wait(1);
        EXPECT_FALSE(cloud);
    }
    ASSERT_EQ(All(Id::SnowCloud).size(), 1u);
    EXPECT_EQ(All(Id::SnowCloud)[0]->node->scale, (Vec3{1, 1, 1}));
}

TEST_F(JuniorBehaviours, AChangeIsNeverLostToASecondMealADragOrACheer) {
    for (const float pause : {0.3f, 0.6f, 1.1f, 1.3f}) {
        completed.clear();
        const Element cloud = Put(Id::RainCloud, 4, 1), second = Put(Id::IceCube, -4, 3);
        Drag(Put(Id::IceCube, -4, 0), cloud);
        Wait(pause);
        second->InteractWith(*cloud);
        if (cloud) Drag(cloud, Seen(2, 1));
        Wait(3);
        for (const char* discovery : {"RainCloud Eat", "RainCloud Transform"})
            EXPECT_EQ(std::ranges::count(completed, discovery), 1) << discovery << " after " << pause;
        ASSERT_TRUE(second);
        EXPECT_FALSE(Shows(second, "eaten"));
        second->node->Destroy();
        for (const Element& snow : All(Id::SnowCloud)) snow->node->Destroy();
        Step();
    }
}

TEST_F(JuniorBehaviours, AFollowerComesAlongIntoAShelterAndOutAgain) {
    const Element dog = Put(Id::Dog, -4, 0), hut = Put(Id::Hut, 4, 2);
    Touch(dog);
    Wait(0.4f);
    SavePicture("junior_following");
    Wait(1);
    EXPECT_NEAR(Apart(dog, kelmo), 1.6f, 0.1f);
    Touch(dog);
    EXPECT_TRUE(Doing(dog).starts_with("Idle"));

    Touch(dog);
    Touch(hut);
    WaitFor("Dog EnterHome");
    EXPECT_TRUE(!dog->node->IsActive() && Shows(hut, "occupied"));
    Touch(Seen(*hut) + Vec2{40, 40});
    Wait(1.1f);
    EXPECT_TRUE(dog->node->IsActive() && !Shows(hut, "occupied"));
    EXPECT_EQ(dog->node->scale.y, 1);
}

TEST_F(JuniorBehaviours, OneThatIsCalledAwayOnItsWayHomeLeavesTheShelterFree) {
    const Element crab = Put(Id::Crab, -4, 0), hut = Put(Id::Hut, 4, 2);
    for (const bool isCalledAway : {true, false}) {
        Touch(crab);
        kelmo->InteractWith(*hut);
        ASSERT_EQ(Doing(crab), "EnterHome");
        if (isCalledAway) crab->AskToShow(happyEmotionRequest);
        WaitFor(isCalledAway ? "Crab ShowEmotions" : "Crab EnterHome");
    }
}

TEST_F(JuniorBehaviours, OneThatIsOutOfSightComesByItself) {
    const Element dog = Put(Id::Dog, 14, 0);
    WaitFor("Dog Stalking");
    EXPECT_LT(Apart(dog, kelmo), 1.7f);
    while (IsInSight(*dog)) camera->node->position.x = kelmo->node->position.x -= 0.5f;
    EXPECT_TRUE(dog->Look().IsVisible());
    Step(2);
    EXPECT_EQ(Doing(dog), "Stalking") << "a nose that is in sight does not count";
    dog->Taps().Tap();
    Step(2);
    EXPECT_EQ(Doing(dog), "Follow") << "at once";
}

TEST_F(JuniorBehaviours, ACallerGoesOnUntilItIsTapped) {
    const Element dog = Put(Id::Dog, 3, 0);
    dog->node->Get<CallForAttentionBehaviour>()->OnCallForAttentionRequest();
    Wait(5);
    EXPECT_EQ(dog->Animator()->CurrentClip(), "happy");
    Touch(dog);
    WaitFor("Dog CallForAttention");
}

TEST_F(JuniorBehaviours, EverybodyDancesToMusicAlsoWhoComesLate) {
    const Element box = Put(Id::BoomBox, 1, 1), fox = Put(Id::Fox, -5, 0);
    Touch(box);
    Wait(1.5f);
    const Element crab = Put(Id::Crab, 5, 0), gull = Put(Id::Seagull, 3, 4);
    Wait(3);
    for (const Element& dancer : {kelmo, fox, crab, gull}) EXPECT_EQ(dancer->Animator()->CurrentClip(), "dance");
    EXPECT_TRUE(Shows(box, "-on") && Heard("boom-box"));
    SavePicture("junior_dancing");
    Touch(box);
    WaitFor("BoomBox PlayMusic");
    for (const Element& dancer : {kelmo, fox, crab, gull}) EXPECT_TRUE(Doing(dancer).starts_with("Idle"));
    EXPECT_EQ(box->node->scale, (Vec3{1, 1, 1}));

    Touch(box);
    Wait(4);
    ASSERT_EQ(fox->Animator()->CurrentClip(), "dance");
    Use<AudioController>().StopAllAudio();  // as a game does
    EXPECT_FALSE(Shows(box, "-on") || fox->Animator()->CurrentClip() == "dance");
}

TEST_F(JuniorBehaviours, ABallIsThrownAlsoToMusic) {
    const Element ball = Hold(Id::Ball);
    Touch(Put(Id::BoomBox, 4, 2));
    Wait(4);
    ASSERT_EQ(kelmo->Animator()->CurrentClip(), "dance");
    ThrowToTheRight();
    Wait(1);
    EXPECT_FALSE(ball->IsAttached());
}

TEST_F(JuniorBehaviours, AFountainDrawsACrowdFromOneVisitToTheNext) {
    const Element fountain = Put(Id::ConfettiFountain, 1, 1), wolf = Put(Id::SnowWolf, -4, 0);
    Touch(fountain);
    Wait(1.4f);
    SavePicture("junior_confetti");
    WaitFor("ConfettiFountain Fountain");
    Wait(4);
    EXPECT_EQ(wolf->Animator()->CurrentClip(), "celebrate");
    Touch(fountain);
    WaitFor("ConfettiFountain Attract");
    EXPECT_TRUE(Doing(wolf).starts_with("Idle"));
}

TEST_F(JuniorBehaviours, ASecondVisitWhileAFountainPlaysSendsNobodyAway) {
    const Element fountain = Put(Id::ConfettiFountain, 1, 1), wolf = Put(Id::SnowWolf, -4, 0);
    Touch(fountain);
    Wait(1.4f);
    kelmo->InteractWith(*fountain);
    Wait(4);
    EXPECT_EQ(wolf->Animator()->CurrentClip(), "celebrate");
}

TEST_F(JuniorBehaviours, TheLastFollowerBoardsAndLeavesByATapOrForATreasure) {
    const Element ship = Put(Id::PirateShip, 2, 2), crab = Put(Id::Crab, -5, -2), gull = Put(Id::Seagull, -4, 2);
    Touch(crab);
    Touch(gull);
    for (const Element& passenger : {gull, crab}) {
        Touch(camera->WorldToStage(ship->node->ToStage() * Vec3{0, 3.2f, 0}));
        WaitFor("PirateShip BoardingSpot");
        Wait(2.1f);
        EXPECT_TRUE(PlaceOf(passenger).starts_with("seat-"));
    }
    SavePicture("junior_ship");
    Touch(gull);
    WaitFor("Seagull BoardAndShowEmotion");
    EXPECT_LT((gull->Position() - Vec3{2, 0, 1}).Length(), 0.1f);

    kelmo->InteractWith(*Put(Id::TreasureChest, -4, -2));
    EXPECT_FALSE(crab->IsAttached());
    Drag(crab, Seen(4, -3));
    EXPECT_LT(crab->Position().z, -2);
}

TEST_F(JuniorBehaviours, InACompletedWorldMivoScattersStarsToCollect) {
    Use<WorldReferenceController>().isWorldCompleted = true;
    const Element mivo = Put(Id::Mivo, 3, 1);
    Step(2);
    Touch(mivo);
    Wait(1.1f);
    SavePicture("junior_stars");
    ASSERT_EQ(All(Id::StarParticle).size(), 5u);
    for (const Element& star : All(Id::StarParticle)) {
        if (star) kelmo->SetPosition(star->Position() * Vec3{1, 0, 1});
        Wait(0.2f);
    }
    WaitFor("Mivo ParticleCollection");
    EXPECT_TRUE(All(Id::StarParticle).empty());
}

TEST_F(JuniorBehaviours, TheHandWaitsInViewAtTheEdgeAndThenOverItsTarget) {
    const Element hand = Put(Id::Hand, 1, 1), door = Put(Id::ThemeDoor, 14, 14);
    const auto guide = hand->node->Get<GuideBehaviour>();
    EXPECT_FALSE(hand->node->IsActive());
    hand->node->SetActive(true);
    guide->ShowThrowing(*door);
    Step(30);
    EXPECT_NE(hand->Look().picture->position.x, 0);
    guide->RequestGuide(*door);
    Step(5);
    EXPECT_EQ(hand->Look().picture->position.x, 0) << "it only points";
    EXPECT_FALSE(guide->IsOnTarget());
    EXPECT_GT((SafeView{*camera, {{0.5f, 0.5f}, {1, 1}}}.CoverageOf(hand->Look().Bounds())), 0.99f);
    SavePicture("junior_hand");

    // At 8.2 about 60 % of the door is in view, which changes nothing.
    for (const auto& [x, isOnTarget] :
         {std::pair(8.2f, false), {5.0f, true}, {8.2f, true}, {10.0f, false}, {5.0f, true}}) {
        door->SetPosition({x, 0, 0});
        Step(2);
        EXPECT_EQ(guide->IsOnTarget(), isOnTarget) << x;
    }
    door->SetPosition({14, 0, 0});
    Step(2);
    const Vec3 atTheEdge = hand->Position() * Vec3{1, 0, 1};
    const Element other = Put(Id::ThemeDoor, atTheEdge.x, atTheEdge.z);
    Step(2);
    EXPECT_LT(hand->Position().x, other->Look().Bounds().min.x) << "it would point at that one";
    other->node->DestroyNow();

    const Element dog = Put(Id::Dog, 14, 0);
    guide->RequestGuide(*dog);
    Step(5);
    Touch(hand);
    EXPECT_EQ(Doing(dog), "Follow") << "it is what the child has been told to tap";
    EXPECT_FALSE(hand->Look().IsVisible());

    guide->RequestGuide(*door);
    Ref<IInteractableTarget> tapped;
    Use<TapController>().OnTap.Add(*listener, [&](const Ref<IInteractableTarget>& target) { tapped = target; });
    door->SetPosition({14, 0, 14});
    Step(2);
    Touch(hand);
    EXPECT_EQ(tapped.As<ElementBehaviourManager>(), door);
    kelmo->InteractWith(*door);
    EXPECT_FALSE(hand->Look().IsVisible());
}

// Afterwards nothing is left deaf, shrunk or in the air.
TEST_F(JuniorBehaviours, MinutesOfRandomFingersLeaveEverythingInOrder) {
    for (const Id id : {Id::Dog, Id::Crab, Id::Hedgehog, Id::Sparrow, Id::Ball, Id::BeachBall, Id::SnowBall,
                        Id::SnowBall, Id::Hat, Id::IceCube, Id::Seeds, Id::Hut, Id::PirateShip, Id::BoomBox,
                        Id::WaterFountain, Id::RainCloud, Id::Bush, Id::Shell, Id::IceCreamMachine})
        Elements().CreateElementFromId(id);
    const auto anywhere = [&] {
        const auto& all = Elements().AllActiveElements();
        const Vec2 seen = Seen(*all[Random::Below(std::ssize(all))]);
        const bool isInReach = std::abs(seen.x) < 760 && std::abs(seen.y) < 470;
        if (isInReach && Random::Below(4) > 0) return seen;
        return Vec2{Random::Between(-760, 760), Random::Between(-470, 470)};
    };
    for (int move = 0; move < 600; ++move) {
        const Vec2 from = Random::Below(8) == 0 ? Seen(*kelmo) : anywhere();
        Random::Below(2) == 0 ? Touch(from) : (Pull(from, anywhere()), Release());
        Step(Random::Below(50));
    }
    Wait(15);
    for (const Element& element : Elements().AllActiveElements()) {
        if (element->IsAttached()) continue;
        SCOPED_TRACE(element->ToString() + " " + Doing(element));
        EXPECT_TRUE(element->Taps().IsEnabled());
        EXPECT_NEAR(element->node->scale.y, 1, 0.16f);
        EXPECT_NEAR(element->Position().y, 0, 0.01f);
    }
}

}  // namespace
}  // namespace Kelmo::Junior
