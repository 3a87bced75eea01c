#include "questions/speech/speech_test.h"
#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "questions/speech/mu_law.h"
#include "questions/speech/speech_screen.h"
#include "questions/speech/speech_signals.h"
#include "questions/speech/volume_circle.h"
#include "testing/ear.h"
#include "testing/eye.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

TEST(MuLaw, EncodesSamplesAndWrapsThemInAFile) {
    const std::pair<int, int> samples[] = {{0, 0xFF},     {-1, 0x7E},    {1000, 0xCE},
                                           {-1000, 0x4E}, {32767, 0x80}, {-32768, 0x00}};
    for (const auto& [sample, byte] : samples) EXPECT_EQ(MuLaw::EncodeSample(sample), byte) << sample;

    const float ramp[] = {-1, 0, 0.5f, 1};
    EXPECT_EQ(MuLaw::InterpolateArray(ramp, 3, 4), (std::vector{-32767.0f, 8191.75f, 32767.0f}));

    const auto silence = Make<AudioClip>("", Samples{{44100, 1, 44100}, std::vector<std::int16_t>(44100)});
    const std::string file = MuLaw::ConvertToByteArray(*silence);
    EXPECT_EQ(file.substr(MuLaw::HEADER_SIZE), std::string(16000, '\xFF'));
    EXPECT_EQ(file.substr(0, 8), std::string("RIFF\xB2\x3E\0\0", 8));
    EXPECT_EQ(ReadFormat(file).Seconds(), 1) << "as a stranger reads it";
}

struct SpokenAnswerTest : testing::Test {
    SpokenAnswerTest() { app.LogIn("sem", "raket"); }

    Json Question(const std::string& type = "speech") {
        return {{"question_type", type},
                {"question", "Luister en zeg het na."},
                {"image_url", "animals/frog"},
                {"answers", {{{"answer", "a butterfly"}}, {{"answer", "butterfly"}, {"is_preferred", true}}}},
                {"question_medias", {{{"text", "a butterfly"}, {"audio_url", "word"}}}},
                {"onboarding_type", "speech"},
                {"may_send_extra_data", true},
                {"stt",
                 {{"href", app.backend.Address() + "/v3/listen"},
                  {"params", {{"is_open_speech_question", type != "speech"}, {"preferred_answer", "butterfly"}}}}}};
    }
    void Record(float seconds, Samples sound = {{16000, 1, 0}, {}}) { RecordSound(app, std::move(sound), seconds); }
    // Records, and has the server's verdict come from the test.
    void Hear(const std::string& words, bool isRight, bool isPreferred = false) {
        app.network->delay = 1000;
        Record(1.1f);
        app.bus->Publish(SpeechToTextSignals::cmd_HideWaitingBubble);
        const Json guesses{{{"transcript", "but"}, {"confidence", 0.25}}, {{"transcript", words}, {"confidence", 0.5}}};
        const Json verdict{{"all_responses", guesses}, {"is_correct", isRight}, {"is_preferred_answer", isPreferred}};
        app.bus->Publish(SpeechToTextSignals::cmd_Result, ToText(verdict));
        app.Step(50);
    }
    std::string Bubble(const std::string& name) {
        return app.Sees(name) ? app.Find(name)->GetBelow<Text>()->text : "(none)";
    }
    std::vector<HttpRequest> Uploads() {
        std::vector<HttpRequest> uploads = app.network->sent;
        std::erase_if(uploads, [](const HttpRequest& request) { return !request.url.ends_with("/listen"); });
        return uploads;
    }
    void AwaitReport() { app.Until([&] { return !app.Reports().empty(); }, 200); }

    QuestionApp app;
};

TEST_F(SpokenAnswerTest, WhatIsSaidIsRecognisedByTheServer) {
    app.Show(Question());
    app.SavePicture("speech-ready");
    Say(app, "butterfly");
    EXPECT_TRUE(app.Sees("waiting"));
    app.bus->Publish(SpeechToTextSignals::cmd_EnableRecordButton);
    EXPECT_FALSE(app.Sees("record")) << "when the word ends only now";
    AwaitReport();
    EXPECT_EQ(app.Reports(), "right \"a butterfly\"");
    EXPECT_EQ(Bubble("answerFeedback") + Bubble("correctAnswer"), "butterfly(none)");
    app.Step(30);
    app.SavePicture("speech-right");

    const HttpRequest upload = Uploads().at(0);
    EXPECT_EQ(upload.headers.Find("Authorization"), nullptr);
    std::size_t at = 0;
    for (const char* field : {"\"encoding\"\r\n\r\nMULAW", "\"sample_rate_hertz\"\r\n\r\n16000",
                              "\"audio\"\r\n\r\nUklGR",
                              "\"hints[]\"\r\n\r\na butterfly", "\"hints[]\"\r\n\r\nbutterfly",
                              "\"is_open_speech_question\"\r\n\r\n0", "\"token\""})
        ASSERT_NE(at = upload.body.find(field, at), std::string::npos) << field;
}

TEST_F(SpokenAnswerTest, AQuickAnswerIsHeardToItsEnd) {
    Json question = Question();
    question["answers"] = {{{"answer", "cow"}}};
    app.Show(question);
    Record(0.45f, VoiceOf(app, "cow"));
    AwaitReport();
    EXPECT_EQ(app.Reports(), "right \"cow\"");
}

TEST_F(SpokenAnswerTest, AWordHasThreeAttemptsAndIsReportedOnceWithAllOfThem) {
    for (const bool isLastRight : {true, false}) {
        bool mayGoOn = false;
        const auto context = Make<MissionContext>(app.bus, "1", "");
        context->WhenShown(*context, [&] { mayGoOn = true; });
        app.bus->Publish(MissionSignals::SHOW_QUESTION, IMissionScreenModel{Question(), context});
        app.bus->Publish("cmd://freeze-gun/unfreeze");
        for (int attempt = 0; attempt < 2; ++attempt) {
            Hear("buttercup", false);
            EXPECT_EQ(Bubble("answerFeedback"), "buttercup");
            app.Step(45);
            EXPECT_FALSE(app.Sees("record")) << "before Kelmo has brought it back";
            app.Until([&] { return app.CanTap("record"); }, 100);
            EXPECT_TRUE(app.Sees("tryAgain"));
        }
        app.SavePicture("speech-try-again");
        app.bus->Publish(SpeechToTextSignals::cmd_DisableRecordButton, false);
        EXPECT_FALSE(app.CanTap("record") || app.CanTap("tryAgain")) << "while the word is said";
        app.bus->Publish(SpeechToTextSignals::cmd_EnableRecordButton);
        Hear("better fly", isLastRight);
        EXPECT_TRUE(context->answered);
        EXPECT_EQ(mayGoOn, isLastRight) << "a wrong answer stays for a second";
        EXPECT_EQ(Bubble("correctAnswer"), isLastRight ? "(none)" : "a butterfly");
        app.Step(60);
        app.SavePicture("speech-last-wrong");
        EXPECT_TRUE(mayGoOn);
        EXPECT_EQ(context->answerAction->is_correct, isLastRight);
        EXPECT_EQ(context->answerAction->extra_int_value1, "3");
        const Json history = Json::parse(context->answerAction->extra_text_value);
        EXPECT_EQ(history.at(0).at("1").at(1).at("transcript"), "buttercup");
        EXPECT_EQ(history.at(2).at("3").at(1).at("transcript"), "better fly");
    }
}

TEST_F(SpokenAnswerTest, AnOpenQuestionHasOneAttemptAndShowsThePreferredAnswer) {
    const struct {
        bool isRight, isPreferred;
        const char* result;
    } cases[] = {{true, true, "right \"butterfly\" (none)"},
                 {true, false, "right \"butterfly\" butterfly"},
                 {false, false, "wrong \"butterfly\" butterfly"}};
    for (const auto& [isRight, isPreferred, result] : cases) {
        app.Show(Question("open_speech"));
        EXPECT_FALSE(app.Sees("wordToRepeat"));
        Hear("a butterfly", isRight, isPreferred);
        AwaitReport();
        EXPECT_EQ(app.Reports() + " " + Bubble("correctAnswer"), result);
    }
    EXPECT_NE(Uploads().at(0).body.find("\"is_open_speech_question\"\r\n\r\n1"), std::string::npos);
}

TEST_F(SpokenAnswerTest, WhatWasNotHeardCostsNoAttempt) {
    app.Show(Question("open_speech"));
    Record(0.1f);
    EXPECT_TRUE(Uploads().empty()) << "it was tapped twice";
    EXPECT_FALSE(app.Sees("skip"));
    app.SavePicture("speech-not-heard");
    const float tryAgain = app.Find("errorButton")->Bounds().min.y;
    app.Tap("errorButton");
    Record(1.2f);
    app.Until([&] { return app.Sees("skip"); }, 60);
    app.SavePicture("speech-skip");
    EXPECT_NEAR(app.Find("errorButton")->Bounds().min.y, tryAgain, 1) << "who taps there again would skip";
    app.Tap("errorButton");
    Say(app, "butterfly");
    AwaitReport();
    EXPECT_EQ(app.Reports(), "right \"butterfly\"");
}

TEST_F(SpokenAnswerTest, WhoWasNotUnderstoodHearsWhatToDo) {
    app.Show(Question());
    const auto speech = Make<Ear>(*app.bus, AudioSignals::cmd_Clip_Play);
    Record(1.2f);
    app.Until([&] { return app.Sees("errorButton"); }, 60);
    app.Step(1);
    ASSERT_TRUE(speech->Last<Ref<AudioClip>>());
    EXPECT_EQ(speech->Last<Ref<AudioClip>>()->name, "app/nl/not-understood");
    const auto silence = Make<Ear>(*app.bus, AudioSignals::cmd_Clip_Stop);
    app.Step(30);
    app.Tap("errorButton");
    app.Step(30);
    EXPECT_FALSE(silence->heard.empty()) << "or it would be recorded with the answer";
}

TEST_F(SpokenAnswerTest, NoButtonRingsInTheRecording) {
    app.Show(Question());
    const auto sounds = Make<Ear>(*app.bus, AudioSignals::cmd_Sfx_Play);
    BeginRecording(app, {{16000, 1, 0}, {}}, 0.5f);
    EXPECT_TRUE(sounds->heard.empty());
}

TEST_F(SpokenAnswerTest, WhoTappedBeforeTheWordWasSaidCanStopTheRecording) {
    app.questionFiles->files.insert("word");
    app.stage.Shared<Microphone>().PlugIn({{16000, 1, 0}, {}});
    app.Show(Question());
    app.Tap("record");
    app.bus->Publish(AudioSignals::cmd_Clip_FinishedPlaying);  // the word begins while the button is still going down
    app.Until([&] { return app.stage.Shared<Microphone>().IsRecording(); }, 30);
    app.Step(2);
    EXPECT_TRUE(app.CanTap("record"));
}

TEST_F(SpokenAnswerTest, AChildWhoCannotBeHeardCanGoOn) {
    const auto skip = [&] {
        app.Until([&] { return app.CanTap("errorButton"); }, 60);
        EXPECT_FALSE(app.CanTap("skip")) << "it lies where the microphone was, which may have been tapped twice";
        app.Until([&] { return app.CanTap("skip"); }, 90);
        app.Tap("skip");
        AwaitReport();
        EXPECT_EQ(app.Reports(), "skipped \"a butterfly\"");
    };
    app.Show(Question());
    app.Tap("record");  // without a microphone
    skip();

    Json elsewhere = Question();
    elsewhere["stt"]["href"] = "http://stranger.example/listen";
    app.Show(elsewhere);
    Record(1.1f);
    skip();
    EXPECT_TRUE(Uploads().empty()) << "the token stays here";

    app.backend.Misbehave({.path = "/v3/listen", .count = 1, .kind = Backend::Fault::Kind::Answer, .status = 500});
    for (const bool isOffline : {false, true}) {
        app.network->gone = isOffline;
        app.Show(Question());
        Record(1.1f);
        skip();
    }
}

TEST_F(SpokenAnswerTest, WhereKelmoHasNoRoomBehindTheSheetHeIsNotSeenForAFrame) {
    app.Show(Question());
    app.Tap("record");  // without a microphone
    app.Until([&] { return app.Sees("errorModal"); }, 60);
    EXPECT_FALSE(app.Sees("listener"));
    app.Step(30);
    ASSERT_FALSE(app.Sees("listener"));
}

TEST_F(SpokenAnswerTest, ARecordingEndsByItselfOrWithItsQuestion) {
    Microphone& microphone = app.stage.Shared<Microphone>();
    microphone.PlugIn({{1, 1, 100}, std::vector<std::int16_t>(100, 23170)});  // as loud as a full sine
    app.Show(Question());
    app.Tap("record");
    app.Until([&] { return app.Sees("circle"); }, 30);
    const auto circle = app.Find("circle")->Get<CircleMeshGenerator>();
    EXPECT_EQ(circle->Radius(), 150);
    app.Until([&] { return circle->Radius() > 150; }, 30);
    EXPECT_NEAR(circle->Radius(), 0.783 * 720, 1);
    app.Step(12);
    app.SavePicture("speech-recording");

    app.frameRate = 2;
    app.Until([&] { return !Uploads().empty(); }, 60);
    EXPECT_EQ(Uploads()[0].body.size() * 3 / 4 / 16000, 29u);

    app.frameRate = 60;
    app.Show(Question());
    app.Tap("record");
    app.Until([&] { return microphone.IsRecording(); }, 30);
    app.Show({{"question_type", "unheard of"}});
    app.Until([&] { return !microphone.IsRecording(); }, 60);
}

TEST_F(SpokenAnswerTest, TheFirstTimeIsExplainedAndTheWordThenHeardOnce) {
    app.graph.Get<OnboardingManager>()->needs_onboarding = {"speech"};
    app.questionFiles->files.insert("word");
    app.Show(Question());
    EXPECT_FALSE(app.Sees("record") || app.Sees("onboarding.start"));
    app.Until([&] { return app.CanTap("onboarding.start"); }, 200);
    app.Step(110);
    app.SavePicture("speech-first-time");
    app.Tap("onboarding.start");

    app.Until([&] { return app.Sees("record"); }, 30);
    app.bus->Publish("cmd://audio-clip/audio-clip-finished-playing");
    app.Step(2);
    EXPECT_FALSE(app.CanTap("record")) << "while the word is said";
    app.Until([&] { return app.CanTap("record"); }, 60);
    app.bus->Publish("cmd://audio-clip/audio-clip-finished-playing");
    app.Step(2);
    EXPECT_TRUE(app.CanTap("record"));
}

// He waits behind the button, until he moves or his message comes.
TEST(SpokenAnswerKelmo, ThereIsOneOfHimAtATime) {
    for (const Vec2 shape : {QuestionApp::phone, QuestionApp::phoneOnItsSide}) {
        QuestionApp app(shape);
        const Json question{
            {"question_type", "open_speech"}, {"question", "What is it?"}, {"answers", {{{"answer", "a key"}}}}};
        app.Show(question);
        EXPECT_TRUE(app.Sees("stillKelmo"));
        EXPECT_EQ(Eye(app.stage).Complaints(), "");
        BeginRecording(app, {{16000, 1, 0}, {}}, 0.5f);
        EXPECT_FALSE(app.Sees("stillKelmo"));
        app.Tap("record");
        app.Until([&] { return app.Sees("errorButton"); }, 60);
        EXPECT_FALSE(app.Sees("stillKelmo"));
        app.Show(question);
        EXPECT_TRUE(app.Sees("stillKelmo"));
    }
}

}  // namespace
}  // namespace Kelmo::App::Mission
