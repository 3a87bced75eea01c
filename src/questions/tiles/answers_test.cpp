#include "core/audio/audio_signals.h"
#include "questions/tiles/answer_button.h"
#include "questions/tiles/audio_button.h"
#include "questions/tiles/audio_button_bevel.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(Answers, LongerTextsAreSmaller) {
    TestApp app;
    const Ref<AnswerButtonText> text = app.Open("answer_tile")->Find("text")->Get<AnswerButtonText>();
    const Ref<Font> display = (text->ApplyModel("ja"), text->TextParameters().font);
    const struct {
        std::size_t length;
        int size;
        bool isDisplay;
    } cases[] = {{30, 54, true}, {31, 54, false}, {78, 54, false}, {79, 48, false}, {178, 48, false}, {179, 36, false}};
    for (const auto& [length, size, isDisplay] : cases) {
        text->ApplyModel(std::string(length, 'x'));
        EXPECT_EQ(text->TextParameters().size, size) << length;
        EXPECT_EQ(text->TextParameters().font == display, isDisplay) << length;
    }
}

TEST(Answers, WordsAreWhiteForAsLongAsTheirTileIsDown) {
    TestApp app;
    app.OpenText("answers: size=800\n    Column expand=0\n    one: answer_button\n    other: answer_button");
    for (const char* name : {"one", "other"}) {
        app.Find(name)->Get<AnswerButton>()->ResetButtonStateAndColor();
        app.Find(name)->Get<AnswerButton>()->ApplyAnswerText(name);
    }
    const Ref<Text> words = app.Find("one.text")->Get<Text>();
    const Color dark = words->color, white{1, 1, 1, 1};
    EXPECT_NE(dark, white);
    app.Press("one.tile");
    app.Step();
    EXPECT_EQ(words->color, white);
    app.Slide("other.tile");
    EXPECT_EQ(words->color, dark);
    app.Release();
    app.Tap("one.tile");
    app.Step(30);
    EXPECT_EQ(words->color, white) << "it is picked";
}

class SpeechListener : public Object {
    DESCRIBED
public:
    void OnPlay(const Ref<AudioClip>& clip) { heard += clip->name + " "; }
    void OnStop() { heard += "stop "; }
    std::string heard;
};
DESCRIBE(SpeechListener, on<&T::OnPlay>(AudioSignals::cmd_Clip_Play), on<&T::OnStop>(AudioSignals::cmd_Clip_Stop))

TEST(Answers, OneSpeakerSpeaksAtATime) {
    TestApp app;
    const Ref<SpeechListener> ears = Make<SpeechListener>();
    app.bus->Register(*ears);
    app.OpenText("speakers: size=400,112\n    Row expand=0\n    one: audio_button\n    two: audio_button");
    for (const char* name : {"one", "two"})
        app.Find(name)->Get<AudioButtonBevel>()->ApplyModel({.clip = Make<AudioClip>(name, Samples())});
    app.Tap("one");
    app.Step();
    EXPECT_TRUE(app.Sees("one.waves"));
    app.Tap("two");
    app.Step();
    EXPECT_FALSE(app.Sees("one.waves"));
    EXPECT_TRUE(app.Sees("two.waves"));
    EXPECT_EQ(ears->heard, "stop one stop two ") << "the first does not stop the second";
    ears->heard.clear();
    app.Find("two")->Get<AudioButtonBevel>()->Play();
    app.Step();
    EXPECT_EQ(ears->heard, "stop stop two ") << "it begins anew";
    app.Step(60);
    EXPECT_FALSE(app.Sees("two.waves")) << "it has ended";
    EXPECT_EQ(ears->heard, "stop stop two ") << "by itself, which whoever waits for it is to hear";
}

TEST(Answers, AnAnimatedSpeakerIsSilentOnceTheQuestionIsAnswered) {
    TestApp app;
    const Ref<SpeechListener> ears = Make<SpeechListener>();
    app.bus->Register(*ears);
    const Ref<AudioButton> speaker = app.OpenText(R"(speaker: size=112
    Picture
    GenericButton
    IconSprites normal=icons/speaker disabled=icons/speaker-silent
    AudioButton _button=speaker _animator=waves _image=waves background=speaker _iconSprites=speaker
    waves: size=64
        Picture catchesTouches=false
        Animator animation=breathing)")->Get<AudioButton>();
    int finished = 0;
    speaker->onFinishedCallback = [&] { ++finished; };

    speaker->ApplyModel({});
    app.Tap("speaker");
    EXPECT_EQ(ears->heard, "") << "there is nothing to say";

    const SoundFormat oneSecond{.rate = 8000, .channels = 1, .count = 8000};
    speaker->ApplyModel({.clip = Make<AudioClip>("hoi", Samples{oneSecond, std::vector<std::int16_t>(8000)})});
    app.Tap("speaker");
    app.Step(40);
    app.Tap("speaker");
    app.Step(40);
    EXPECT_EQ(finished, 0) << "the second tap has begun anew";
    app.Step(30);
    EXPECT_EQ(finished, 1);
    app.bus->Publish("cmd://mission-playlist/question/answer-and-show-dyk");
    EXPECT_EQ(ears->heard, "stop hoi stop hoi stop ");
}

}  // namespace
}  // namespace Kelmo
