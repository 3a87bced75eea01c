#include "junior/audio/audio_controller.h"
#include "junior/audio/voice_lines.h"
#include "junior/common/test_services.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

using enum EAudioPriorityType;

struct JuniorAudioTest : testing::Test {
    static Ref<AudioClip> Clip(const std::string& name) {  // of a second
        return Make<AudioClip>(name, Samples{{8000, 1, 8000}, std::vector<std::int16_t>(8000, 3000)});
    }
    void Say(const std::string& name, EAudioPriorityType priority) {
        audio.PlayVoice(nullptr, Clip(name), [this, name] { ended += name + " "; }, priority);
    }
    std::string Playing() {
        std::string names;
        for (const Ref<AudioSource>& source : app.stage.Root().GetAllBelow<AudioSource>())
            if (source->Clip()) names += source->Clip()->name + " ";
        return names;
    }

    Outside outside;
    ServicesApp app{outside};
    AudioController& audio = app.Use<AudioController>();
    std::string ended;
};

TEST_F(JuniorAudioTest, ALineGivesWayOnlyToOneOfItsOwnPriorityOrAHigherOne) {
    Say("task", Objective);
    Say("chat", Standard);
    Say("bark", Parallel);
    EXPECT_EQ(Playing(), "task bark ");
    app.Wait(0.5f);
    Say("next", Objective);
    app.Wait(0.7f);
    EXPECT_EQ(ended, "bark ");
    EXPECT_TRUE(audio.IsVoiceLinePlaying());
    app.Wait(0.5f);
    EXPECT_EQ(ended, "bark next ");
    EXPECT_FALSE(audio.IsVoiceLinePlaying());
    EXPECT_EQ(app.stage.Root().GetAllBelow<AudioSource>(false).size(), 2u) << "sources are used again";

    Say("task", Objective);
    app.Find("audio")->SetActive(false);
    EXPECT_TRUE(!audio.IsVoiceLinePlaying() && audio.CanInterrupt(Standard)) << "or the world would wait for ever";
}

TEST_F(JuniorAudioTest, ALineThatBeginsAsAnotherEndsIsHeardWhole) {
    audio.PlayVoice(nullptr, Clip("first"), [this] { Say("second", Standard); });
    app.Wait(1.5f);
    EXPECT_EQ(Playing(), "second ");
    EXPECT_TRUE(audio.IsVoiceLinePlaying());
    app.Wait(0.6f);
    EXPECT_EQ(ended, "second ");
}

TEST_F(JuniorAudioTest, AnEffectOfOneTargetBeginsAnewInsteadOfPilingUp) {
    const Ref<AudioClip> bark = Clip("bark"), step = Clip("step");
    const Ref<Component> dog = app.stage.Root().AddChild("dog").Add<AudioSource>();
    const Ref<Component> puppy = app.stage.Root().AddChild("puppy").Add<AudioSource>();
    for (const Ref<Component>& target : {dog, dog, puppy}) audio.PlaySFX(target.Get(), bark);
    audio.PlaySFX(dog.Get(), step);
    EXPECT_EQ(Playing(), "bark bark step ");
}

TEST_F(JuniorAudioTest, StoppingSilencesTheMusicAndEndsAllElse) {
    const auto musicLevel = [&] { return 20 * std::log10(app.stage.Shared<Speaker>().FactorOf(audio.music)); };
    const Ref<AudioClip> rain = Clip("rain");
    audio.PlayMusic(nullptr, Clip("old"), nullptr, true);
    audio.PlayMusic(nullptr, Clip("tune"), nullptr, true);
    audio.PlaySFX(nullptr, rain, nullptr, true);
    audio.PlaySFX(nullptr, Clip("hum"), nullptr, true);
    app.Wait(3);
    audio.StopSpecificAudio(nullptr, rain, EAudioType::SFX);
    EXPECT_EQ(Playing(), "hum tune ");
    EXPECT_NEAR(musicLevel(), -18, 0.1);

    Say("task", Objective);
    audio.StopAllAudio();
    Say("chat", Standard);
    EXPECT_EQ(Playing(), "chat tune ");
    EXPECT_LT(musicLevel(), -79);

    audio.ToggleBackgroundMusic();
    audio.StartBackgroundMusic();
    EXPECT_LT(musicLevel(), -79);
    audio.ToggleBackgroundMusic();
    EXPECT_NEAR(musicLevel(), -18, 0.1);
}

TEST_F(JuniorAudioTest, SelectorsTakeTheirLinesInTurnInTheChildsLanguage) {
    VoiceLines& lines = app.Use<VoiceLines>();
    lines.SetLanguage("pl");
    const auto draw = [&](const std::string& selector, int times) {
        std::string drawn;
        while (times-- > 0) {
            const Ref<AudioClip> clip = lines.Selector(selector)->GetNextClip();
            drawn += clip && clip->name.starts_with("junior/pl/") ? clip->name.back() : '-';
        }
        return drawn;
    };
    EXPECT_EQ(draw("backpackFullAudioClipSelector", 8), "123123--");
    lines.Selector("backpackFullAudioClipSelector")->ResetSelector();
    EXPECT_EQ(draw("backpackFullAudioClipSelector", 2), "12");
    for (int round = 0; round < 5; ++round) {
        const std::string drawn = draw("canNotMakeSinglePatternAudioClipSelector", 3);
        EXPECT_TRUE(std::ranges::is_permutation(drawn, std::string("123"))) << drawn;
    }
    EXPECT_EQ(draw("nothing", 1), "-");
}

TEST_F(JuniorAudioTest, DownloadedSoundsCanBeTriedOut) {
    const std::string drum = app.backend.Address() + "/junior/sounds/junior--block-grows.ogg";
    app.stage.templates.Add("downloads", "downloads:\n    TestDownloader urls=" + drum + "," + drum + ".gone");
    app.stage.templates.Instantiate("downloads", app.stage.Root());
    app.Until([&] { return app.HasLogged("[Test] Failed to load clip from: " + drum + ".gone"); }, 600);
    app.TakeErrors();
    app.stage.keyboard.Type(" ");
    app.Step(2);
    EXPECT_EQ(Playing(), "junior--block-grows.ogg ");
}

TEST_F(JuniorAudioTest, MivosMouthFollowsTheLineAndThenRests) {
    app.stage.templates.Add("mivo", "mivo:\n    MivoMouthMover\n    mouth:");
    const Ref<Node> mouth = app.stage.templates.Instantiate("mivo", app.stage.Root())->Find("mouth");
    audio.PlayVoice(nullptr, app.Use<VoiceLines>().Clip("logoutVoiceover"));
    float lowest = 1, highest = 1;
    for (; audio.IsVoiceLinePlaying(); app.Step()) {
        lowest = std::min(lowest, mouth->scale.y);
        highest = std::max(highest, mouth->scale.y);
    }
    app.Step(2);
    EXPECT_LT(lowest, 0.9f);
    EXPECT_GT(highest, 1.2f);
    EXPECT_EQ(mouth->scale, (Vec3{1, 1, 1}));
}

}  // namespace
}  // namespace Kelmo::Junior
