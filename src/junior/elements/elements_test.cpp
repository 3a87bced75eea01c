/*
 * Tests how behaviours take turns, who hears a tap, where elements are put, how the main character
 * falls and walks, and what a touch hits. Scheduler drives Scripted behaviours with short scripts
 * and compares one shared diary as a whole, so the order of starts, stops and events counts as
 * much as their number. The other tests build a TestIsland, let time pass with Wait and look at
 * the outcome. Where spots are random, they check bounds or counts instead of exact places.
 */
#include "junior/elements/main_character.h"
#include "junior/elements/taps.h"
#include "junior/world/area_controller.h"
#include "testing/test_island.h"

namespace Kelmo::Junior {
namespace {

using enum EBehaviourType;
using enum EBehaviourCompletedEvent;

// Writes "+A" when it starts and "-A" when it is stopped.
class Scripted : public ElementBehaviour {
public:
    // They all share the id Dig, so looking one up by id gives the first. It is neither UserDrag
    // nor MoveOnTap, so the mapper passes on what the goals and reflexes do.
    Scripted(std::string name, EBehaviourType type, int priority, std::string& diary)
        : ElementBehaviour(EBehaviourId::Dig, type, priority), name(std::move(name)), diary(diary) {}

    using ElementBehaviour::Completed;
    using ElementBehaviour::Request;
    void Tapped() { diary += " !" + name; }

    bool endsAtOnce = false;

private:
    void StartBehaviour() override {
        // Written before completing, because Completed starts the follower, which writes its own
        // entry at once.
        diary += " +" + name;
        if (endsAtOnce) Completed(Succeeded);
    }
    void OnBehaviourStopped() override { diary += " -" + name; }

    const std::string name;
    std::string& diary;
};

struct Scheduler : testing::Test {
    Scheduler() {
        Node& node = island.world->AddChild("actor");
        node.Attach(element);
        const std::tuple<std::string, EBehaviourType, int> cast[] = {{"i", Idle, 0},  {"j", Idle, 0},  {"A", Goal, 0},
                                                                     {"B", Goal, 0},  {"C", Goal, 10}, {"R", Reflex, 0},
                                                                     {"S", Reflex, 0}};
        for (const auto& [name, type, priority] : cast)
            node.Attach(behaviours[name] = Make<Scripted>(name, type, priority, diary));
        // Comes after the last Attach, since the manager collects its behaviours once, on
        // creation. It starts "i" and leaves the idle pool as j, i.
        node.Wake();
        element->OnAnyBehaviourCompleted.Add(*island.listener, [this](ElementBehaviour&) { diary += " done"; });
    }

    // "A" requests, "A." succeeds and "A/" is interrupted.
    std::string Play(const std::string& script) {
        // Drops what came before, such as the start of "i", but the state of the scheduler carries
        // over from one script to the next.
        diary.clear();
        std::istringstream words(script);
        for (std::string word; words >> word;) {
            // The first letter names the behaviour; at() throws for a letter that is not in the
            // cast.
            Scripted& behaviour = *behaviours.at(word.substr(0, 1));
            word.size() == 1 ? behaviour.Request() : behaviour.Completed(word[1] == '.' ? Succeeded : Interrupted);
        }
        return diary;
    }

    // Declared first and so destroyed last: the behaviours hold a reference to it and may still
    // write while they are torn down.
    std::string diary;
    TestIsland island;
    const Ref<ElementBehaviourManager> element = Make<ElementBehaviourManager>(Make<ElementModel>());
    std::map<std::string, Ref<Scripted>> behaviours;
};

TEST_F(Scheduler, RunsOneAtATimeByTypeAndPriority) {
    EXPECT_EQ(Play("i. j. i."), " -i +j -j +i -i +j") << "idles take turns, and nobody hears of them";
    // "j" was running. The first B waits, the second adds nothing; "A." brings "done" and then B,
    // while "B/" ends without a "done". "j" had gone back into the pool when it started, so it is
    // now the turn of "i".
    EXPECT_EQ(Play("A B B A. B/"), " -j +A done -A +B -B +i") << "an equal goal waits, once";
    // C has priority 10 against 0 and interrupts. By the time of "A." the current one is C, so
    // HandleCompletion ignores it.
    EXPECT_EQ(Play("A C A. C."), " -i +A -A +C done -C +j") << "an interrupted goal is lost, and so is its late word";
    // C has the higher priority but the lower type, so it waits. S equals R in both and is a
    // reflex, so it neither interrupts nor waits.
    EXPECT_EQ(Play("R C S R. C/"), " -j +R done -R +C -C +i")
        << "a goal waits for a reflex; an equal reflex is dropped";
    EXPECT_EQ(Play("A A A/"), " -i +A -A +A -A +j") << "the running one starts anew";
}

TEST_F(Scheduler, TellsOfWhatEndsInsideItsStartAfterWhatFollows) {
    ElementMapperController& elements = island.Elements();
    elements.OnBehaviourStarted.Add(*island.listener, [&](ElementBehaviour&) { diary += " started"; });
    elements.OnBehaviourCompleted.Add(*island.listener, [&](auto&, auto) { diary += " completed"; });
    // Off and on again unregisters and registers the element; the single "completed" and "started"
    // below show that no listener was doubled. It also moves the turn from "i" to "j".
    element->node->SetActive(false);
    element->node->SetActive(true);
    behaviours["A"]->endsAtOnce = true;
    // A completes within its own start, so "done -A +i" is written first. Then the mapper's
    // listener gets the completion, and only when that call has returned is A announced as
    // started.
    EXPECT_EQ(Play("A"), " -j +A done -A +i completed started");
}

TEST_F(Scheduler, IdlesThatAllEndAtOnceAreTriedAgainEachFrame) {
    behaviours["i"]->endsAtOnce = behaviours["j"]->endsAtOnce = true;
    // Each idle behaviour is tried once and the chain ends with nothing running, instead of going
    // round for ever.
    EXPECT_EQ(Play("i."), " -i +j -j +i -i");
    behaviours["i"]->endsAtOnce = behaviours["j"]->endsAtOnce = false;
    // One frame is enough: OnUpdate finds no current behaviour and two in the pool.
    island.Step();
    EXPECT_TRUE(element->CurrentBehaviour());
}

TEST_F(Scheduler, OnlyTheTopOfTheStackHearsATap) {
    ElementTapHandler& taps = element->node->Add<ElementTapHandler>();
    // B is pushed twice and counts twice, so the stack is A, B, C, B.
    for (const char* name : {"A", "B", "C", "B"}) taps.PushTapHandler<&Scripted::Tapped>(*behaviours[name]);
    diary.clear();
    for (const char* removed : {"R", "B", "A", "C", "B"}) {
        // Removing R changes nothing, and B answers. Removing B takes the upper one, so C answers,
        // and again once A is gone. Without C the lower B answers, and after the last removal
        // nobody does.
        taps.RemoveTapHandler<&Scripted::Tapped>(*behaviours[removed]);
        taps.Tap();
    }
    EXPECT_EQ(diary, " !B !C !C !B");
}

TEST(ElementMapper, FindsAFreeSpotOnLandAndNeverTheOrigin) {
    TestIsland island;
    // Near the shore, so that part of the square in which spots are sought lies over water.
    island.kelmo->SetPosition({6.5f, 0, 0});
    const auto ship = island.Put(EElementId::PirateShip, 4, 1);
    int hidden = 0, hiding = 0;
    for (int i = 0; i < 200; ++i) {
        const Vec3 spot = island.Elements().GetSpawnPosition();
        ASSERT_LT(spot.Length(), TestIsland::radius);
        // Counts spots behind the ship, and the next line those in front of it. The spots are
        // random, so fewer than 10 of 200 are let through for each.
        hidden += spot.x < 6.6f && spot.z > 1 && spot.z < 3.6f;
        hiding += spot.x < 5 && spot.z > -0.4f && spot.z <= 1;
    }
    EXPECT_LT(hidden, 10);
    EXPECT_LT(hiding, 10);
    // The smallest x is 6.5 - 5 = 1.5, with a little slack. An element put at the origin by
    // mistake would have x 0.
    EXPECT_GT(island.Elements().CreateElementFromId(EElementId::Ball)->Position().x, 1.49f);
    EXPECT_FALSE(island.Elements().CreateElementFromId(EElementId::Floor));
}

TEST(ElementMapper, WhatHopsOutOfSomethingIsNotHiddenWhereItLands) {
    TestIsland island;
    for (const HexCoord land : AreaController::GetHexNeighbors({})) island.Use<AreaController>().RegisterArea(land);
    island.Put(EElementId::Signpost, 3, 0);
    ElementMapperController& elements = island.Elements();
    const auto* const sphere = elements.GetTemplateByElementId(EElementId::GameSphere);
    // Aimed at a spot one unit behind the signpost, so it has to move aside after landing.
    const auto landed = elements.CreateElementAtElement(sphere, {-3, 0, 0}, {3, 0, 1});
    island.Wait(2);
    EXPECT_GT(std::abs(landed->Position().x - 3), 1);

    landed->node->Destroy();
    island.kelmo->SetPosition({-5, 0, 0});
    island.Use<AreaController>().RegisterArea({});
    island.Put(EElementId::PirateShip, 6.5f, -1);  // on the nearer side
    const auto second = elements.CreateElementAtElement(sphere, {-3, 0, 0}, {3.3f, 0, 1});
    island.Wait(2);
    // It was aimed at x 3.3, so it must have gone more than 1.3 to the left, away from the ship at
    // 6.5.
    EXPECT_LT(second->Position().x, 2);
}

TEST(ElementMapper, APowerWaitsForSilenceUnlessItIsForcedOrCancelled) {
    TestIsland island;
    ElementMapperController& elements = island.Elements();
    const ElementTemplate* const sphere = elements.GetTemplateByElementId(EElementId::VideoSphere);
    std::string diary;
    elements.OnElementRegistered.Add(*island.listener, [&](auto&) { diary += " registered"; });
    const auto fill = [&](ElementBehaviourManager&) { diary += " filled"; };

    island.Use<AudioController>().SetVoiceLinePlaying(true);
    elements.TryCreatePower(sphere, {}, {}, fill);
    // Ends the first request for good; the second, made after it, goes on waiting.
    elements.CancelSpawnAwaitable();
    elements.TryCreatePower(sphere, {}, {}, fill);
    island.Wait(3);
    EXPECT_EQ(diary, "");
    elements.ForceSpawnPower(sphere, island.kelmo, {2, 0, 0}, fill);
    island.Wait(1);
    // The forced one arrives although the voice still plays. It registers when it is switched on,
    // is filled, and is then announced again with its data.
    EXPECT_EQ(diary, " registered filled registered");
    EXPECT_LT((island.All(EElementId::Power).at(0)->Position() - Vec3{2, 0, 0}).Length(), 1e-4f);

    island.Use<AudioController>().SetVoiceLinePlaying(false);
    // The waiting routine looks once a second, so just over a second is enough.
    island.Wait(1.1f);
    // The forced power and the second request; a third would mean that the cancelled one had come
    // after all.
    EXPECT_EQ(island.All(EElementId::Power).size(), 2u);
}

TEST(JuniorMainCharacter, FallsIntoTheWorldWhereverASavePutsItMeanwhile) {
    TestIsland island;
    island.Use<AreaController>().OnAreasGenerated(nullptr);
    EXPECT_EQ(island.kelmo->Position(), (Vec3{0, 12, -2}));
    // Set in mid-fall: x and z are kept, while the height still follows the fall and is back at 9
    // half a second after the start at 12.
    island.kelmo->SetPosition({3, 0, 1});
    island.Wait(0.5f);
    EXPECT_NEAR(island.kelmo->Position().y, 9, 0.01f);
    island.Wait(1.4f);
    EXPECT_EQ(island.kelmo->Position(), (Vec3{3, 0, 1}));
    EXPECT_EQ(island.kelmo->node->scale, (Vec3{1, 1, 1}));
}

TEST(JuniorMainCharacter, WalksToATapWithFootstepsButNotAcrossWater) {
    TestIsland island;
    island.Touch(island.Seen(-3, -2));
    island.Wait(0.5f);
    // Half of the three units in half a second; the walk is over by 1.1 seconds.
    EXPECT_NEAR(island.kelmo->Position().x, -1.5f, 0.06f);
    EXPECT_EQ(island.kelmo->Animator()->CurrentClip(), "walk");
    // Going left mirrors him, which shows as a negative x scale.
    EXPECT_LT(island.kelmo->node->scale.x, 0);
    island.Wait(0.6f);
    EXPECT_EQ(TestIsland::Doing(island.kelmo), "Idle");
    EXPECT_TRUE(island.sounds.at(2).starts_with("junior/footstep"));

    // Leaves a strip of water two units wide between him and the next tap, so he has to stay where
    // he is.
    island.world->GetBelow<GroundCollider>()->covers = [](Vec3 point) { return std::abs(point.x) > 1; };
    island.Touch(island.Seen(3, -2));
    island.Wait(1);
    EXPECT_NEAR(island.kelmo->Position().x, -3, 0.01f);
}

TEST(JuniorTouches, ASmallThingIsHitBesideItsPictureAndInFrontOfALargeOne) {
    TestIsland island;
    const auto tree = island.Put(EElementId::Tree, 3, 1), berry = island.Put(EElementId::BlackBerry, 3, 3);
    // The berry stands behind the tree, at z 3 against 1, and still gets a touch 45 units to its
    // side; at 90 units in the other direction it is the tree's.
    EXPECT_EQ(island.stage.TopmostAt(island.Seen(*berry) + Vec2{45, 0}).Get(), berry->node);
    EXPECT_EQ(island.stage.TopmostAt(island.Seen(*berry) + Vec2{0, 90}).Get(), tree->node);
    EXPECT_EQ(island.stage.TopmostAt(island.Seen(-3, 0))->name, "land");

    // Puts him between the two, behind the tree, where a touch on the trunk must not reach him.
    island.kelmo->SetPosition({3, 0, 2});
    EXPECT_EQ(island.stage.TopmostAt(island.Seen(*tree) + Vec2{0, 40}).Get(), tree->node) << "which hides him";
}

}  // namespace
}  // namespace Kelmo::Junior
