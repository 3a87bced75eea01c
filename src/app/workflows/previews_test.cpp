// The screens that the workflow opens for an author, for instructions and for Lexora.
#include "account/users/user_manager.h"
#include "core/audio/audio_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/preview_signals.h"
#include "home/content/route_models.h"
#include "home/lexora/lexora_screens.h"
#include "home/lexora/lexora_workflow.h"
#include "mission/question/mission_context.h"
#include "mission/session/quiz_session_manager.h"
#include "questions/video/video_player_manager.h"
#include "testing/child.h"
#include "testing/ear.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class PreviewsTest : public testing::Test {
protected:
    PreviewsTest() {
        EXPECT_EQ(Send("reading/verhalen/1"), 409) << "nobody would see it";
        sem.LogIn();
        sem.AwaitSocket();
        sem.Step(60);
    }

    int Send(const std::string& what, const std::string& password = "raket") {
        int status = 0;
        const std::string form = "username=sem&password=" + password + "&show=" + what;
        sem.network->Send({.method = "POST", .url = sem.backend.Address() + "/preview", .body = form},
                          [&](const HttpReply& reply) { status = reply.code; });
        sem.Until([&] { return status != 0; }, 300);
        return status;
    }
    void PlayToTheFirstFact() {
        EXPECT_EQ(Send("reading/verhalen/1"), 200);
        sem.UntilTold([&] { return sem.Sees("reader_text"); });
        sem.Step(90);
        sem.TapText("een konijn");
        sem.Until([&] { return sem.CanTap("did_you_know.ctaButton"); }, 600);
    }

    Outside outside;
    Child sem{outside, {"nl", "sem", "raket"}};
};

TEST_F(PreviewsTest, AMissionThatNamesNoStartLeavesTheChildWhereItWas) {
    sem.Get<Bus>()->Publish(PreviewSignals::cmd_WSS_Preview_Quiz, Json{{"type", "Quiz_Preview"}});
    sem.Step(90);
    EXPECT_FALSE(sem.Sees("mission_workflow"));
    EXPECT_TRUE(sem.CanTap("footer.profile"));
}

TEST_F(PreviewsTest, AQuestionCanBeTriedAgainAndAgainAndPaysNothing) {
    EXPECT_EQ(Send("reading/verhalen/1/1", "guess"), 401);
    EXPECT_EQ(Send("reading/verhalen/1/11"), 404);
    EXPECT_EQ(Send("reading/verhalen/1/1"), 200);
    for (const char* answer : {"een konijn", "een kat"}) {
        sem.UntilTold([&] { return sem.Sees("reader_text"); });
        sem.Look("preview");
        sem.TapText(answer);
        sem.Step(85);
        EXPECT_EQ(sem.CanTap("did_you_know.ctaButton"), answer == std::string("een konijn"))
            << "a child sees what was right";
        sem.Step(60);
        sem.Go("did_you_know.ctaButton", "retry_btn");
        sem.Look("preview-end");
        sem.Go("retry_btn", "reading_question_screen");
    }
    sem.Go("closeButton", "featured");
    EXPECT_EQ(sem.Coins(), 0);
    const Json message{{"type", "ChildReport"}, {"for_user_id", sem.Get<IUserManager>()->LoggedinUser()->id}};
    sem.Get<Bus>()->Publish(NotificationSignals::cmd_WSS_UserNotification, message);
    sem.Step(3 * 60);
    EXPECT_TRUE(sem.Sees("pushMessage")) << "messages had to wait only while there was a question";
    EXPECT_EQ(Send("reading/woordsoorten/1"), 200);
    sem.UntilTold([&] { return sem.Sees("mission_workflow.highlight_question_screen"); });
}

TEST_F(PreviewsTest, ALevelTakesThePlaceOfTheOneThatIsOpen) {
    PlayToTheFirstFact();
    EXPECT_EQ(Send("reading/woordsoorten/1"), 200);
    sem.UntilTold([&] { return sem.Sees("mission_workflow.highlight_question_screen"); });
    sem.Step(60);
    EXPECT_FALSE(sem.CanTap("did_you_know.ctaButton")) << "the fact of the other one";
    EXPECT_TRUE(sem.CanTap("highlight_word"));
}

TEST_F(PreviewsTest, AQuestionAndALevelOfTheSameTypeLieAboveEachOther) {
    EXPECT_EQ(Send("reading/woordsoorten/1/1"), 200);
    sem.UntilTold([&] { return sem.Sees("preview_question_player.highlight_question_screen"); });
    EXPECT_EQ(Send("reading/woordsoorten/1"), 200);
    sem.UntilTold([&] { return sem.Sees("mission_workflow.highlight_question_screen"); });
}

TEST_F(PreviewsTest, AQuestionLeavesTheMissionBelowItAsItWas) {
    PlayToTheFirstFact();
    sem.Get<App::Mission::QuizSessionManager>()->chest_reward = Make<ApiAction>();
    EXPECT_EQ(Send("reading/verhalen/1/1"), 200);
    sem.UntilTold([&] { return sem.Sees("preview_question_player.reader_text"); });
    sem.Step(90);
    sem.TapText("een konijn");
    sem.Until([&] { return sem.CanTap("preview_question_player.did_you_know.ctaButton"); }, 600);
    EXPECT_EQ(sem.Find("preview_question_player.did_you_know.ctaButton")->GetBelow<Text>()->text, "Klaar!")
        << "the chest is the mission's";
    sem.Tap("preview_question_player.closeButton");  // without being asked whether to stop
    sem.Step(60);
    sem.Tap("mission_workflow.did_you_know.ctaButton");
    sem.Answer();
}

TEST_F(PreviewsTest, FilmsComeFromTheServer) {
    const auto plays = [&] { return sem.Sees("frames") && sem.Find("frames")->Get<VideoPlayer>()->IsPlaying(); };
    EXPECT_EQ(Send("clock/klokkenfilm/1"), 200);
    sem.UntilTold(plays);
    sem.Step(60);
    sem.SavePicture("film-of-a-level");
    sem.Find("cinema")->Get<VideoPlayerManager>()->SkipToEnd();
    sem.Until([&] { return sem.Sees("select_video") && plays(); }, 1200);
    sem.Step(30);
    sem.Tap("fullScreen");
    sem.Step(30);
    sem.SavePicture("film-fills-the-screen");
    EXPECT_FALSE(sem.CanTap("closeButton")) << "it lies above the header";
}

TEST_F(PreviewsTest, InstructionsLieAboveTheQuestion) {
    const auto play = [&](const Ref<App::Mission::QuizModel>& quiz) {
        sem.Get<Bus>()->Publish(MissionSignals::cmd_mission_load, quiz);
    };
    const auto level = Make<GETRequest>("/v3/missions/reading/woordsoorten/1");
    sem.Get<IDataManager>()->GET<App::Mission::QuizModel>(level, play);
    sem.Go("instructionsButton", "instructions_screen");
    sem.Look("instructions");
    const auto speech = Make<Ear>(*sem.Get<Bus>(), AudioSignals::cmd_Clip_Play);
    sem.Tap("instructions_screen.speaker");
    sem.Step(2);
    EXPECT_EQ(speech->heard.size(), 1u);
    sem.Go("instructions_screen.back", "highlight_question_screen");
    sem.Look("highlight");
    EXPECT_FALSE(sem.Sees("instructions_screen"));
    EXPECT_TRUE(sem.CanTap("instructionsButton"));
}

TEST_F(PreviewsTest, LexoraLeadsOnOrOut) {
    const auto message = Make<App::Mission::ProviderMessageScreenModel>();
    message->background_image_url = sem.backend.Address() + "/art/lexora/background.svg";
    message->provider_ident_image_url = sem.backend.Address() + "/art/lexora/provider-sprout.svg";
    message->title = "Wat kun jij al?";
    message->description = "Je hoort tien woorden. Schrijf ze op zoals jij denkt.";
    message->button_text = "Verder";
    message->command = App::Mission::LexoraSignals::cmd_Lexora_Choose_Provider;
    sem.Get<Bus>()->Publish(HomeSignals::cmd_orvanta_home_show_lexora_provider_screen, message);
    sem.Step(60);
    sem.SavePicture("lexora-message");

    message->title = "En nu?";
    const Ref<Node> screen = sem.Find("provider_message_screen");
    screen->Get<App::Mission::ProviderMessageScreen>()->ApplyModel(Payload(message), nullptr);
    EXPECT_EQ(screen->Find("title")->Get<Text>()->text, "En nu?");
    sem.Go("provider_message_screen.button", "choose_provider_screen");
    sem.Step(60);
    sem.SavePicture("lexora-no-provider");
    sem.Tap("choose_provider_screen.button");
    sem.Until([&] { return sem.page->isShown; }, 300);
}

}  // namespace
}  // namespace Kelmo
