#include "core/signals/mission_signals.h"
#include "engine/text/text.h"
#include "home/gems/gem_section.h"
#include "mission/endscreen/guided_demo_section.h"
#include "mission/endscreen/mission_endscreen_manager.h"
#include "mission/endscreen/xp_section.h"
#include "testing/mission_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

struct EndscreenTest : testing::Test {
    explicit EndscreenTest(Vec2 size = TestApp::phone) { app.stage.screen.pixels = size; }

    // A child who knows everything, and reads at once.
    void PlayToTheEnd(const std::string& level) {
        app.Play(level);
        FinishMission();
    }
    void BeginMission() {
        app.Play("sums/tafels/1");
        app.Until([this] { return bool(app.Question()); }, 100);
    }
    void UnlockFeatures() {
        session->UnlockedFeatures = Make<UnlockedFeatures>();
        for (const char* title : {"Avatars", "Friends"}) {
            const auto feature = Make<FeatureUnlockedModel>();
            feature->title = title;
            session->UnlockedFeatures->features.push_back(feature);
        }
    }
    void FinishMission() {
        for (int frame = 0; !app.Sees("mission_end_screen"); ++frame) {
            ASSERT_LT(frame, 60 * 60);
            if (app.Question()) app.Question()->context->AnswerAndNext(true);
            app.bus->Publish(MissionSignals::cmd_did_you_know_next);
            app.Step();
        }
    }
    void Wait(float seconds) { app.Step(int(seconds * 60)); }

    MissionApp app;
    const Ref<QuizSessionManager> session = app.graph.Get<QuizSessionManager>();
};

TEST_F(EndscreenTest, LeadsToTheNextMission) {
    PlayToTheEnd("sums/tafels/1");
    Wait(14);
    app.SavePicture("mission-end");
    app.Tap("NextMissionButton");
    app.Until([this] { return bool(app.Question()); }, 60);
    EXPECT_TRUE(app.Question()->missionQuestionModel->question_id.starts_with("sums/tafels/2/"));
}

TEST_F(EndscreenTest, BeginsAgainWhenAnotherScreenHasCoveredIt) {
    PlayToTheEnd("sums/tafels/1");
    Wait(2);
    const Ref<Node> mission = app.Find("mission_workflow");
    mission->SetActive(false);
    Wait(1);
    mission->SetActive(true);
    Wait(14);
    app.Tap("NextMissionButton");
}

struct EndscreenOnItsSideTest : EndscreenTest {
    EndscreenOnItsSideTest() : EndscreenTest(TestApp::phoneOnItsSide) {}
};

TEST_F(EndscreenOnItsSideTest, ItsCardsLieWithinTheScreen) {
    PlayToTheEnd("sums/tafels/1");
    Wait(14);
    const Rect card = app.Find("won")->Bounds(), screen = app.stage.Root().Bounds();
    EXPECT_GT(card.min.x, screen.Centre().x);
    EXPECT_LT(card.max.x, screen.max.x);
}

// Kelmo cheers beside the cards or above them, whatever the window was before.
TEST_F(EndscreenOnItsSideTest, ItsCardsFindTheirPlaceAgainInAnotherWindow) {
    PlayToTheEnd("sums/tafels/1");
    Wait(14);
    const auto cardsAndKelmo = [&] { return std::pair(app.Find("won")->Bounds(), app.Find("praise")->Bounds()); };
    const auto before = cardsAndKelmo();
    for (const Vec2 window : {TestApp::phone, TestApp::phoneOnItsSide}) {
        app.stage.screen.pixels = window;
        Wait(1);
        const auto [card, praise] = cardsAndKelmo();
        const Rect screen = app.stage.Root().Bounds();
        EXPECT_GE(card.min.x, screen.min.x) << window.x;
        EXPECT_LE(card.max.x, screen.max.x) << window.x;
        EXPECT_FALSE(card.Overlaps(praise)) << window.x;
    }
    EXPECT_EQ(cardsAndKelmo(), before);
}

TEST_F(EndscreenTest, AllIsInSightHoweverMuchThereIsToTell) {
    BeginMission();
    UnlockFeatures();
    FinishMission();
    Wait(14);
    for (const Vec2 window : {TestApp::phone, TestApp::phoneOnItsSide, TestApp::tablet, Vec2(1440, 1920)}) {
        app.stage.screen.pixels = window;
        Wait(1);
        const Rect screen = app.stage.Root().Bounds();
        for (const char* part : {"dancer.body", "praise", "won", "NextMissionButton", "homeButton"}) {
            const Rect seen = app.Find(part)->Bounds();
            EXPECT_TRUE(screen.Contains(seen.min) && screen.Contains(seen.max)) << part << " at " << window.x;
        }
    }
}

TEST_F(EndscreenOnItsSideTest, TheNextMissionStaysInSightWhileTheCardsScroll) {
    BeginMission();
    UnlockFeatures();
    FinishMission();
    app.Find("won.feature")->minimum.y *= 4;  // more than there is room for
    Wait(14);
    const Rect button = app.Find("NextMissionButton")->Bounds(), card = app.Find("won")->Bounds();
    EXPECT_TRUE(app.stage.Root().Bounds().Contains(button.min));
    app.Drag("won", "NextMissionButton");
    Wait(1);
    EXPECT_LT(app.Find("won")->Bounds().min.y, card.min.y - 20);
    EXPECT_EQ(app.Find("NextMissionButton")->Bounds(), button);
    EXPECT_TRUE(app.CanTap("NextMissionButton"));
}

TEST_F(EndscreenTest, ImpatientChildrenSeeAllAtOnce) {
    PlayToTheEnd("sums/tafels/1");
    Wait(0.5f);
    app.Tap("skipButton");
    Wait(1.2f);
    app.Tap("NextMissionButton");
    app.Until([this] { return bool(app.Question()); }, 60);
    Wait(12);
    EXPECT_FALSE(app.Sees("mission_end_screen")) << "nothing of it goes on";
}

TEST_F(EndscreenTest, WhatIsWonArrivesInAWindowThatIsTurnedMeanwhile) {
    PlayToTheEnd("sums/tafels/1");
    app.Step(128);  // the card is on its way
    app.stage.screen.pixels = TestApp::phoneOnItsSide;
    app.Step(3);
    app.Tap("skipButton");
    Wait(3);
    const Rect screen = app.stage.Root().Bounds(), won = app.Find("won")->Bounds();
    EXPECT_TRUE(screen.Contains(won.min) && screen.Contains(won.max));
}

TEST_F(EndscreenTest, ShowsWhatElseTheServerHasToTell) {
    BeginMission();
    UnlockFeatures();
    session->guided_demo_endscreen = Make<RouteModel>();
    session->guided_demo_endscreen->href = "/v3/unknown";
    FinishMission();
    Wait(3);
    EXPECT_EQ(app.Find("won.feature")->scale.x, 0) << "the level that opens it comes first";
    Wait(11);
    app.SavePicture("mission-end-unlocked");
    EXPECT_EQ(app.Find("won.feature.title")->Get<Text>()->text, "Avatars") << "only the first one";
    EXPECT_FALSE(app.Sees("next_mission_section"));
    app.Tap("next_section.ctaButton");
    Wait(1);
    EXPECT_FALSE(app.Sees("mission_workflow")) << "without the card of the demo there is still a way out";
}

TEST_F(EndscreenTest, AMissionNeedNotBelongToALearningPath) {
    BeginMission();
    session->currentMission = nullptr;
    FinishMission();
    app.Open("missions_list_screen");
    app.bus->Publish(MissionSignals::cmd_mission_aborted);
    Wait(1);
    EXPECT_FALSE(app.Sees("mission_workflow"));
}

TEST_F(EndscreenTest, TheGuidedDemoLeadsHome) {
    const Ref<Node> node = app.Open("guided_demo_section");
    node->size = {984, 900};
    const auto card = app.graph.Get<IModelizer>()->Modelize<GuidedDemoEndOfScreenCakeModel>(Json::parse(R"({
        "description": "There is more to discover!",
        "routes": [{"button_text": "Second", "order": 2}, {"button_text": "Go home", "order": 1}]})"));
    card->OnModelized({});
    node->Get<GuidedDemoEndOfScreenCake>()->ApplyModel(card);
    app.Step();
    app.TapText("Go home");
    Wait(1);
    EXPECT_TRUE(app.graph.Get<PlayerPrefManager>()->IsGuidedDemoDone());
}

TEST_F(EndscreenTest, MayAskForStarsInTheStore) {
    BeginMission();
    session->ask_for_app_review = true;
    FinishMission();
    Wait(16);
    app.SavePicture("app-review");
    app.TapText("Remind me later");
    Wait(1);
    EXPECT_FALSE(app.Sees("app_review_modal"));
    EXPECT_TRUE(app.Sees("mission_end_screen"));
    const auto isAnswer = [](const HttpRequest& request) { return request.body == "response=remind-later"; };
    EXPECT_EQ(std::ranges::count_if(app.network->sent, isAnswer), 1);
}

TEST_F(EndscreenTest, TheBarTakesInWhatTheMissionWasWorth) {
    const Ref<PlayerDataModel> player = app.graph.Get<PlayerDataModel>();
    const Ref<Node> node = app.Open("xp_section");
    node->preferred = node->size = {984, 220};
    const struct {
        int total, xpBefore, level;
        float seconds, progress;
        const char* before;
    } cases[] = {
        {155, 130, 7, 2, 0.55f, "7"},
        {110, 85, 7, 7, 0.1f, "6"},    // brings a new level
        {130, 130, 7, 2, 0.55f, "7"},  // without a network
        {190, 190, 7, 2, 1, "7"},
    };
    for (const auto& [total, xpBefore, level, seconds, progress, before] : cases) {
        player->xp_level = level;
        player->xp_level_min = 100;
        player->xp_level_max = 200;
        player->total_xp = total;
        const Ref<XPSection> section = node->Get<XPSection>();
        section->ApplyModel({*player, 25, xpBefore});
        EXPECT_EQ(app.Find("XPIcon.number")->Get<Text>()->text, before);
        int timesDone = 0;
        section->EnteringDone([&] { ++timesDone; });
        Wait(seconds);
        EXPECT_EQ(timesDone, 1);
        EXPECT_EQ(app.Find("XPIcon.number")->Get<Text>()->text, "7");
        EXPECT_NEAR(app.Find("XPBar.bar")->Get<Picture>()->filled, progress, 0.001f);
    }
}

TEST_F(EndscreenTest, AnswersFillTheGemsOfTheWeek) {
    const Ref<Node> node = app.Open("gem_section");
    node->size = {984, 264};
    const struct {
        GemSectionModel model;
        float seconds;        // until it is over
        const char* message;  // "" for none
    } cases[] = {
        {{.startPercentage = 0.4f, .endPercentage = 0.7f, .gemIndex = 1}, 1.3f, ""},
        {{.startPercentage = 0.6f, .endPercentage = 1, .gemIndex = 1}, 4.65f, "Tomorrow you can earn your next gem!"},
        {{.startPercentage = 0.8f, .endPercentage = 1, .gemIndex = 2}, 4.65f, "Next week you can earn new gems!"},
        {{.startPercentage = 1, .endPercentage = 1.2f, .gemIndex = 0}, 0.8f, "Tomorrow you can earn your next gem!"},
        {{.startPercentage = 1, .endPercentage = 1, .gemIndex = 2, .days_left_to_earn_new_gems = 3}, 2.6f, ""},
    };
    for (const auto& [model, seconds, message] : cases) {
        const Ref<GemSection> section = node->Get<GemSection>();
        section->ApplyModel(model);
        int timesDone = 0;
        section->EnteringDone([&] { ++timesDone; });
        Wait(seconds - 0.1f);
        EXPECT_EQ(timesDone, 0);
        Wait(0.2f);
        EXPECT_EQ(timesDone, 1);
        EXPECT_EQ(app.Sees("line") ? app.Find("line")->Get<Text>()->text : "", message);
    }
}

TEST_F(EndscreenTest, ATooltipShowsTheDaysWithoutCounting) {
    const Ref<GemCalendarSection> calendar = app.Open("gem_calendar_section")->Get<GemCalendarSection>();
    calendar->SetupCalenderSectionElements(1);
    EXPECT_EQ(app.Find("number")->Get<Text>()->text, "7");
    EXPECT_EQ(app.Find("after")->Get<Text>()->text, "day for");
    calendar->SetCalenderForTooltip();
    EXPECT_EQ(app.Find("number")->Get<Text>()->text, "1");
}

}  // namespace
}  // namespace Kelmo::App::Mission
