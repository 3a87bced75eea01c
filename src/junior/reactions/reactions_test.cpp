#include "junior/elements/hop_beside.h"
#include "junior/reactions/world_reactions_api_controller.h"
#include "junior/video/video_player_controller.h"
#include "testing/junior_app.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

struct JuniorReactionsTest : testing::Test {
    JuniorReactionsTest() {
        reactions.ResetReactions();
        app.Use<AudioController>().StopAllAudio();
        reactions.OnOutputPlayed.Add(*listener, [this](const Ref<ReactionOutputModel>& output, const auto&) {
            played += FormatText("{0} ", *output->id);
        });
        SetTimeSource([this] { return now; });
    }
    ~JuniorReactionsTest() override { SetTimeSource(nullptr); }

    // An output with a type has a line, of ten seconds.
    void Arm(const std::string& data) {
        const auto model = Make<ReactionsModel>();
        EXPECT_EQ(Fill(*model, Json::parse(R"({"data": )" + data + "}")), Faults());
        for (const Ref<ReactionModel>& reaction : model->data)
            for (const Ref<ReactionOutputModel>& output : reaction->reaction_outputs)
                if (output->type != EAudioPriorityType::Parallel)
                    output->audio_clip = Make<AudioClip>(FormatText("line {0}", *output->id),
                                                         Samples{{100, 1, 1000}, std::vector<short>(1000)});
        reactions.SetActiveReactions(model);
    }
    Ref<ElementBehaviourManager> Create(EElementId id) {
        return app.Use<ElementMapperController>().CreateElementFromId(id, {2, 0, 2});
    }
    std::string Eat(const Ref<ElementBehaviourManager>& eater, int times = 1) {  // what is played at its end
        played.clear();
        while (times-- > 0) eater->OnAnyBehaviourCompleted(*eater->GetBehaviourById(EBehaviourId::Eat));
        return played;
    }

    JuniorApp app;
    WorldReactionsAPIController& reactions = app.Use<WorldReactionsAPIController>();
    const Ref<RefTarget> listener = Make<RefTarget>();
    std::string played;
    Moment now = Now();
};

TEST_F(JuniorReactionsTest, TheFirstOutputThatIsDueIsPlayed) {
    const Ref<ElementBehaviourManager> dog = Create(EElementId::Dog);
    Arm(R"([{"source_element_id": "Canine", "behaviour_id": 12, "timing": "ON_END", "reaction_outputs": [
                {"id": 1, "repeat_mode": "Once"}, {"id": 2, "cooldown_seconds": 10}, {"id": 3, "chance": 0.25}]},
            {"source_element_id": "Dog", "behaviour_id": 12, "timing": "on_start", "reaction_outputs": [{"id": 4}]},
            {"source_element_id": "Dog", "behaviour_id": 12, "target_element_id": 14,
             "reaction_outputs": [{"id": 5}]}])");
    EXPECT_EQ(Eat(dog, 2), "1 2 ");
    now += std::chrono::seconds(9);
    const std::string chances = Eat(dog, 400);
    EXPECT_NEAR(std::ranges::count(chances, '3'), 100, 30);
    EXPECT_EQ(chances.find_first_of("1245"), chances.npos);

    now += std::chrono::seconds(1);
    EXPECT_EQ(Eat(Create(EElementId::Fox)), "2 ") << "a newcomer of the same group";
    played.clear();
    dog->OnBehaviourStarted(*dog->GetBehaviourById(EBehaviourId::Eat));
    EXPECT_EQ(played, "4 ");
}

TEST_F(JuniorReactionsTest, ALineThatMayNotInterruptGivesWayToTheNextAndTheEndOfAWorldToNone) {
    const Ref<ElementBehaviourManager> dog = Create(EElementId::Dog);
    Arm(R"([{"source_element_id": 23, "behaviour_id": 12, "reaction_outputs": [
                {"id": 1, "type": 3, "repeat_mode": "once"}, {"id": 2, "type": 1}, {"id": 3, "type": 3}]},
            {"source_element_id": 60, "behaviour_id": 25, "reaction_outputs": [{"id": 4, "type": 1}]}])");
    EXPECT_EQ(Eat(dog, 2), "1 3 ");
    reactions.HandleWorldCompletedReaction();
    EXPECT_EQ(played, "1 3 4 ");
    EXPECT_EQ(Eat(dog), "");

    AudioController& audio = app.Use<AudioController>();
    std::string line;
    audio.OnPlayVoice.Add(*listener, [&](const auto& voice) { line = voice->Clip()->name; });
    audio.StopAllAudio();
    reactions.ReplayLatestObjective();
    EXPECT_EQ(line, "line 4") << "the tasks are done, and this one leads home";
    EXPECT_FALSE(audio.CanInterrupt(EAudioPriorityType::Important));

    audio.StopAllAudio();
    reactions.ResetReactions();
    Arm(R"([{"source_element_id": "World", "behaviour_id": "WorldOpened", "reaction_outputs": [{"id": 5, "type": 1}]}])");
    reactions.ReplayLatestObjective();
    EXPECT_EQ(line, "line 5") << "the next world has no task yet";
}

TEST_F(JuniorReactionsTest, WhoPlaysWithAnOldThingStillHearsAndHasTheNewestTask) {
    const Ref<ElementBehaviourManager> dog = Create(EElementId::Dog), fox = Create(EElementId::Fox);
    Arm(R"([{"source_element_id": "World", "behaviour_id": "WorldOpened", "reaction_outputs": [{"id": 1, "type": 2}]},
            {"source_element_id": "Dog", "behaviour_id": "Eat", "reaction_outputs": [{"id": 2, "type": 3}]},
            {"source_element_id": "Fox", "behaviour_id": "Eat", "reaction_outputs": [{"id": 3, "type": 3}]}])");
    EXPECT_EQ(Eat(dog), "2 ");
    app.Wait(1);
    EXPECT_EQ(Eat(fox), "") << "Mivo is still speaking";
    EXPECT_EQ(Eat(dog), "");
    app.Wait(30);
    EXPECT_EQ(played, "3 2 ");
    std::string line;
    app.Use<AudioController>().OnPlayVoice.Add(*listener, [&](const auto& voice) { line = voice->Clip()->name; });
    reactions.ReplayLatestObjective();
    EXPECT_EQ(line, "line 3");
}

TEST_F(JuniorReactionsTest, WhoAsksAgainSeesTheSphereThatIsMeant) {
    Arm(R"([{"source_element_id": 23, "behaviour_id": 12,
             "reaction_outputs": [{"id": 1, "type": 3, "learning_experience_data": {}}]}])");
    Eat(Create(EElementId::Dog));
    const auto sphere = app.Use<ElementMapperController>().CreateElementFromId(EElementId::GameSphere, {30, 0, 0});
    EXPECT_FALSE(IsInSight(*sphere));
    app.Use<AudioController>().StopAllAudio();
    reactions.ReplayLatestObjective();
    app.Wait(2);
    EXPECT_TRUE(IsInSight(*sphere));
}

TEST_F(JuniorReactionsTest, BehindAFilmTheWorldIsSilentAndThenTellsWhatMatters) {
    const Ref<ElementBehaviourManager> dog = Create(EElementId::Dog);
    Arm(R"([{"source_element_id": 23, "behaviour_id": 12, "reaction_outputs": [{"id": 1, "type": 1}]},
            {"source_element_id": 23, "behaviour_id": 12, "reaction_outputs": [{"id": 2, "type": 3}]},
            {"source_element_id": 23, "behaviour_id": 12,
             "reaction_outputs": [{"id": 3, "type": 2, "repeat_mode": "once"}]}])");
    VideoPlayerController& films = app.Use<VideoPlayerController>();
    films.OnPlayRequested = {};  // there is none to show
    films.Play("film.mp4");
    EXPECT_EQ(Eat(dog, 2), "");
    films.NotifyVideoClosed(true);
    app.Wait(5);
    EXPECT_EQ(played, "2 ") << "one after the other";
    app.Wait(15);
    EXPECT_EQ(played, "2 3 ");
}

TEST_F(JuniorReactionsTest, ANewTaskLetsMivoFinishAndOfTwoAtOnceTheLastIsMeant) {
    const Ref<ElementBehaviourManager> dog = Create(EElementId::Dog);
    Arm(R"([{"source_element_id": 23, "behaviour_id": 12, "reaction_outputs": [{"id": 1, "type": 3}]},
            {"source_element_id": 23, "behaviour_id": 12, "reaction_outputs": [{"id": 2, "type": 3}]},
            {"source_element_id": 61, "behaviour_id": 43, "reaction_outputs": [{"id": 3, "type": 3}]}])");
    EXPECT_EQ(Eat(dog), "1 2 ");
    app.Wait(1);
    reactions.HandleMivoEvolveReaction();
    app.Wait(1);
    Eat(dog);
    app.Wait(7);
    EXPECT_EQ(played, "") << "the second line is still on";
    app.Wait(22);
    EXPECT_EQ(played, "3 2 ") << "but not the first of the two";
}

TEST_F(JuniorReactionsTest, HelpThatIsTalkedOverAtOnceIsDueAgain) {
    const Ref<ElementBehaviourManager> dog = Create(EElementId::Dog);
    Arm(R"([{"source_element_id": 23, "behaviour_id": 12,
             "reaction_outputs": [{"id": 1, "type": 1, "cooldown_seconds": 90}]},
            {"source_element_id": 23, "behaviour_id": 12,
             "reaction_outputs": [{"id": 2, "type": 3, "repeat_mode": "once"}]}])");
    EXPECT_EQ(Eat(dog), "1 2 ");
    app.Wait(11);
    EXPECT_EQ(Eat(dog), "1 ");
    app.Wait(11);
    EXPECT_EQ(Eat(dog), "") << "it was heard";
}

TEST_F(JuniorReactionsTest, ANewElementIsGreetedOnceUnlessItComesOutOfASave) {
    Arm(R"([{"source_element_id": "Dog", "behaviour_id": "Spawn", "reaction_outputs": [{"id": 1}]},
            {"source_element_id": "Dog", "behaviour_id": "Spawn", "source_element_reference_id": 7,
             "reaction_outputs": [{"id": 2}]},
            {"behaviour_id": "Eat", "reaction_outputs": [{"id": 3}]}])");
    const Ref<ElementBehaviourManager> dog = Create(EElementId::Dog);
    dog->node->SetActive(false);
    dog->node->SetActive(true);
    EXPECT_EQ(played, "");
    app.Step(2);
    EXPECT_EQ(played, "1 ");
    EXPECT_EQ(Eat(dog), "3 ");

    reactions.WorldReactionsOnElementCreatedDisabled = true;
    Create(EElementId::Dog);
    app.Step(2);
    EXPECT_EQ(played, "3 ");
}

TEST_F(JuniorReactionsTest, WhoComesBackHearsTheLastTaskWhoseThingIsThere) {
    std::string line;
    app.Use<AudioController>().OnPlayVoice.Add(*listener, [&](const auto& voice) { line = voice->Clip()->name; });
    const auto hears = [&](const std::vector<EElementId>& there, const Json& played) {
        Arm(R"([{"source_element_id": "Dog", "behaviour_id": "Spawn", "reaction_outputs": [{"id": 1, "type": 3}]},
                {"source_element_id": "Signpost", "behaviour_id": "Spawn", "reaction_outputs": [{"id": 2, "type": 3}]},
                {"source_element_id": "Hut", "behaviour_id": "Spawn", "reaction_outputs": [{"id": 3, "type": 3}]},
                {"source_element_id": "Dog", "behaviour_id": "EnterHome",
                 "reaction_outputs": [{"id": 4, "type": 3, "repeat_mode": "once", "learning_experience_data": {}}]},
                {"source_element_id": "Hat", "behaviour_id": "Spawn", "reaction_outputs": [{"id": 5, "type": 1}]}])");
        std::vector<Ref<ElementBehaviourManager>> things;
        for (const EElementId id : there) things.push_back(Create(id));
        const auto output = Make<ReactionOutputModel>();
        Fill(*output, played);
        reactions.RemoveOnceReactions(output);
        line.clear();
        app.Use<AudioController>().StopAllAudio();
        reactions.ResumeTask();
        for (const Ref<ElementBehaviourManager>& thing : things) thing->node->DestroyNow();
        return line;
    };
    using enum EElementId;
    EXPECT_EQ(hears({Dog}, {}), "line 1");
    EXPECT_EQ(hears({Dog, Signpost}, {}), "") << "the sign speaks for itself";
    EXPECT_EQ(hears({Dog, Signpost, Hut, Hat}, {}), "line 3");
    const Json game{{"id", 4}, {"type", 3}, {"repeat_mode", "once"}};
    EXPECT_EQ(hears({Dog, Signpost, Hut}, game), "line 4");
    Json done = game;
    done["is_done"] = true;
    EXPECT_EQ(hears({Dog, Signpost, Hut}, done), "line 3");
}

TEST_F(JuniorReactionsTest, AWorldOpensWithoutReactionsThatCannotBeFetched) {
    app.backend.Misbehave({.path = "/junior/worlds/*/reactions", .kind = Backend::Fault::Kind::Answer, .status = 404});
    app.Enter("meadow");
    EXPECT_TRUE(app.Sees("scene_world"));
    EXPECT_EQ(played, "");
}

}  // namespace
}  // namespace Kelmo::Junior
