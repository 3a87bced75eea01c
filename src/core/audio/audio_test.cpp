#include "core/audio/audio_manager.h"
#include "engine/sound/audio_clips.h"
#include "testing/ear.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

#include <cmath>

namespace Kelmo {
namespace {

class Audio : public testing::Test {
protected:
    Audio() {
        AddClip("long", 60);
        AddClip("other", 30);
        AddClip("beep", 0.5f);
    }

    void AddClip(const std::string& name, float seconds) {
        const long count = std::lround(seconds * 1000);
        Samples samples{{1000, 1, count}, std::vector<std::int16_t>(count, 8000)};
        manager->Register("sfx://" + name, Make<AudioClip>(name, std::move(samples)));
    }
    void Do(const std::string& command, const Payload& payload = {}) { app.bus->Publish(command, payload); }
    void Pass(float seconds) { app.Step(std::lround(seconds * 60)); }
    float Level(const std::string& group) { return app.stage.Shared<Speaker>().FactorOf(group); }
    AudioSource& Source(const std::string& name) { return *node->Find(name)->Get<AudioSource>(); }
    float Loudness(float seconds) {  // of all that is heard meanwhile, in decibels
        double sum = 0, count = 0;
        for (app.Step(2); seconds > 0; seconds -= 1 / 60.0f, app.Step())
            for (const float sample : app.stage.Shared<Speaker>().Heard()) sum += sample * sample, ++count;
        return static_cast<float>(10 * std::log10(sum / count));
    }
    std::string Music() { return music.IsPlaying() ? music.Clip()->name : "silence"; }

    TestApp app;
    Ref<Preferences> preferences = app.graph.Get<Ref<Preferences>>();
    Ref<Node> node = app.Open("audio_manager");
    Ref<AudioManager> manager = node->Get<AudioManager>();
    AudioSource& music = Source("music");
    const Ref<Ear> ends = Make<Ear>(*app.bus, "cmd://audio-clip/audio-clip-finished-playing");
};

float Factor(float decibels) { return std::pow(10.0f, decibels / 20); }

TEST_F(Audio, LevelsAreStoredAndAppliedInDecibels) {
    const float half = Factor(20 * std::log(0.5f));
    EXPECT_FLOAT_EQ(Level("MusicVol"), half);
    EXPECT_FLOAT_EQ(Level("SoundVol"), half);
    EXPECT_EQ(preferences->Float("musicVolume"), 0.5f) << "on the first start";
    EXPECT_EQ(preferences->Float("soundVolume"), 0.5f);

    Do("cmd://audio/set/music/volume", 0.8f);
    Do("cmd://audio/set/music/lowerVolume", 0.75f);
    EXPECT_FLOAT_EQ(Level("MusicVol"), Factor(20 * std::log(0.2f)));
    Do("cmd://audio/set/music/lowerVolume", 1.5f);
    EXPECT_FLOAT_EQ(Level("MusicVol"), Factor(-80));
    Do("cmd://audio/set/music/resetvolume");
    EXPECT_FLOAT_EQ(Level("MusicVol"), Factor(20 * std::log(0.8f)));
    Do("cmd://audio/set/music/mute", true);
    EXPECT_FLOAT_EQ(Level("MusicVol"), Factor(-80));
    Do("cmd://audio/set/music/mute", false);
    EXPECT_FLOAT_EQ(Level("MusicVol"), Factor(20 * std::log(0.8f)));
    Do("cmd://audio/set/sound/volume", 0);
    EXPECT_FLOAT_EQ(Level("SoundVol"), Factor(-80));
    EXPECT_EQ(preferences->Float("musicVolume"), 0.8f);
}

TEST_F(Audio, MusicGoesOnWhereItHasStopped) {
    Do("cmd://music/play", "sfx://long");
    Pass(5);
    Do("cmd://music/pause", AudioPauseModel{"sfx://other"});
    EXPECT_EQ(Music(), "long") << "another piece is meant";
    Do("cmd://music/pause");
    EXPECT_EQ(Music(), "silence");
    Do("cmd://music/resume", 2);
    Pass(1);
    EXPECT_NEAR(music.Position(), 6, 0.1);
    EXPECT_NEAR(music.Volume(), 0.5, 0.05) << "it fades in";
    Do("cmd://music/resume", 2);
    Pass(2.1f);
    EXPECT_EQ(music.Volume(), 1) << "also when it began anew";

    music.SetPosition(59.995f);
    Do("cmd://music/pause");
    Do("cmd://music/resume", 0);
    Pass(0.1f);
    EXPECT_NEAR(music.Position(), 59, 0.2) << "a second before the end at most";
    Do("cmd://music/pause", AudioPauseModel{"", true});
    Do("cmd://music/resume", 0);
    Pass(0.1f);
    EXPECT_NEAR(music.Position(), 0, 0.2);

    Do("cmd://music/resume", 2);
    Do("cmd://music/play", "sfx://other");
    Pass(0.5f);
    EXPECT_EQ(Music(), "other") << "who leaves a game in a hurry does not take its music along";
    EXPECT_EQ(music.Volume(), 1);
    Do("cmd://music/resume", 2);
    Do("cmd://music/pause");
    Pass(0.5f);
    EXPECT_EQ(Music(), "silence");
}

TEST_F(Audio, MusicSwitchesWithAFade) {
    Do("cmd://music/play", "sfx://long");
    Pass(3);
    const AudioSwitchModel there{"sfx://long", "sfx://other", 2}, back{"sfx://other", "sfx://long", 2};
    Do("cmd://music/switch", there);
    Pass(0.5f);
    Do("cmd://music/switch", AudioSwitchModel{"sfx://long", "sfx://beep", 2});
    Pass(1);
    EXPECT_EQ(Music(), "other") << "a switch under way is not disturbed";
    EXPECT_LT(music.Volume(), 0.9f);
    Pass(0.6f);
    EXPECT_EQ(music.Volume(), 1);
    Do("cmd://music/switch", there);
    Pass(2.1f);
    EXPECT_EQ(Music(), "other") << "the wrong piece is playing";
    Do("cmd://music/switch", back);
    Pass(2);
    EXPECT_EQ(Music(), "long");
    EXPECT_NEAR(music.Position(), 4, 0.2);

    Do("cmd://music/switch", there);
    Pass(0.5f);
    Do("cmd://music/pause");
    Pass(2);
    EXPECT_EQ(Music(), "silence") << "a switch under way does not break it";
    Do("cmd://music/resume", 0);
    Pass(0.1f);
    EXPECT_EQ(Music(), "other");
    EXPECT_EQ(music.Volume(), 1);
    Do("cmd://music/switch", back);
    Pass(0.5f);
    Do("cmd://music/play", "sfx://beep");
    Pass(2);
    EXPECT_EQ(Music(), "beep");
}

TEST_F(Audio, TemporaryMusicGivesWayToTheOneBefore) {
    Do("cmd://music/backtomenumusic");
    Pass(1);
    Do("cmd://music/backtomenumusic");
    EXPECT_NEAR(music.Position(), 1, 0.1) << "it is playing already";
    Do("cmd://music/switch", AudioSwitchModel{"sfx://music/menu", "sfx://other", 2});
    Do("cmd://music/backtomenumusic");
    Pass(2);
    EXPECT_EQ(Music(), "music/menu") << "and would have ended";
    Do("cmd://music/playtemporary", "sfx://other");
    EXPECT_EQ(Music(), "other");
    Do("cmd://music/stop");
    Pass(5);
    EXPECT_EQ(Music(), "music/menu");
    EXPECT_EQ(music.Volume(), 1);

    Do("cmd://music/pause");
    Do("cmd://music/playtemporary", "sfx://other");
    Do("cmd://music/stop");
    Do("cmd://music/resume", 1);
    Pass(0.5f);
    EXPECT_EQ(Music(), "music/menu") << "also when it was paused";

    Do("cmd://music/pause");
    Do("cmd://music/playtemporary", "sfx://other");
    Do("cmd://music/backtomenumusic");
    Do("cmd://music/stop");
    Pass(0.5f);
    EXPECT_EQ(Music(), "music/menu") << "it has given way already";
}

TEST_F(Audio, EffectsTakeFreeSources) {
    for (int i = 0; i < 6; ++i) Do("cmd://audio-sfx/play", "sfx://beep");
    Pass(0.1f);
    for (int i = 1; i <= 6; ++i) EXPECT_TRUE(Source("effect_" + std::to_string(i)).IsPlaying()) << i;
    EXPECT_FALSE(manager->GetAudioSource(true));
    Do("cmd://audio-sfx/play", "sfx://long");
    EXPECT_EQ(Source("effect_1").Clip()->name, "long") << "the first one is cut off";
    Do("cmd://audio-sfx/stop", "sfx://long");
    EXPECT_FALSE(Source("effect_1").IsPlaying());

    Do("cmd://audio-sfx/audioevent/play", AudioEvent{nullptr, "sfx://other", 0.6f, 2});
    EXPECT_EQ(Source("effect_1").Clip()->name, "other");
    EXPECT_FLOAT_EQ(Source("effect_1").Volume(), 0.3f * Source("effect_2").Volume());
    EXPECT_EQ(Source("effect_1").Pitch(), 2);
    Do("cmd://audio-sfx/stop", "sfx://other");
    Do("cmd://audio-sfx/play", "sfx://other");
    EXPECT_EQ(Source("effect_1").Volume(), Source("effect_2").Volume()) << "which was for that sound alone";
    EXPECT_EQ(Source("effect_1").Pitch(), 1);
    Pass(1);
    Do("cmd://audio-sfx/play/random", std::vector<std::string>{"sfx://beep", "sfx://unknown"});
    EXPECT_FALSE(Source("effect_2").IsPlaying()) << "all names must be known";
    Do("cmd://audio-sfx/play/random", std::vector<std::string>{"sfx://beep", "sfx://long"});
    EXPECT_TRUE(Source("effect_2").IsPlaying());

    node->Find("effect_3")->DestroyNow();
    Do("cmd://audio-sfx/play", "sfx://beep");
    Pass(0.1f);
    EXPECT_GT(app.stage.Shared<Speaker>().Heard()[0], 0) << "the one-shot source stands in";
}

TEST_F(Audio, WhatIsSpokenStandsOutFromTheMusicAndStaysWhenTheEffectsAreOff) {
    const Ref<AudioClip> spoken = app.stage.Shared<AudioClips>().Find("junior/nl/logoutVoiceover");
    Do("cmd://audio/set/sound/volume", 0);
    Do("cmd://music/play", "sfx://bubblepopper/bubblebath");
    const float music = Loudness(5);
    Do("cmd://music/pause");
    Do("cmd://audio-clip/play", spoken);
    EXPECT_GT(Loudness(spoken->Seconds()), music + 10);
}

TEST_F(Audio, AnnouncesTheEndOfSpokenTexts) {
    Do("cmd://audio-clip/listen-for-end-of-clip");
    EXPECT_EQ(ends->heard.size(), 1u) << "at once when nothing is playing";
    Do("cmd://audio-context/play", "sfx://beep");
    Do("cmd://audio-clip/listen-for-end-of-clip");
    Do("cmd://audio-clip/listen-for-end-of-clip");
    Pass(1.4f);
    EXPECT_EQ(ends->heard.size(), 1u);
    Pass(0.2f);
    EXPECT_EQ(ends->heard.size(), 2u) << "a second after its end, once";
    Do("cmd://audio-clip/play", Make<AudioClip>("spoken", Samples{{1000, 1, 500}, std::vector<std::int16_t>(500)}));
    Do("cmd://audio-clip/listen-for-end-of-clip");
    Do("cmd://audio-clip/stop");
    Pass(3);
    EXPECT_EQ(ends->heard.size(), 2u);
}

TEST_F(Audio, PlaysTheEventsOfASprite) {
    AudioSpriteDataSource& sprite = node->AddChild("boss").Add<AudioSpriteDataSource>();
    const Ref<AudioClip> whole =
        Make<AudioClip>("boss", Samples{{44100, 1, 88200}, std::vector<std::int16_t>(88200, 9)});
    EXPECT_FALSE(sprite.Initialize("boss", whole, "nonsense"));
    EXPECT_FALSE(sprite.Initialize("boss", nullptr, R"({"sprite": []})"));
    EXPECT_TRUE(sprite.Initialize("boss", whole, R"({"urls": [], "sprite": [
        {"eventname": "Taunt", "time": {"start": 1000, "end": 500}, "filename": "taunt.wav"},
        {"eventname": "Endless", "time": {"start": -5, "end": 1e300}}]})"));
    manager->Register(sprite);
    Do("cmd://audio-sprite/play/event", "Taunt");
    AudioSource& effect = Source("effect_1");
    EXPECT_TRUE(effect.IsPlaying());
    EXPECT_EQ(effect.Clip()->name, "boss-sub");
    EXPECT_EQ(effect.Clip()->Format().count, 22050);
    Do("cmd://audio-sprite/stop/event", "Taunt");
    EXPECT_FALSE(effect.IsPlaying());
    Do("cmd://audio-sprite/play/event", "Endless");
    Pass(0.1f);
    sprite.node->DestroyNow();
    Do("cmd://audio-sprite/stop/event", "Endless");
    EXPECT_TRUE(effect.IsPlaying()) << "its name is gone";
}

TEST_F(Audio, EveryNamedSoundHasAFile) {
    std::ifstream names(SOURCE_FOLDER "/assets/sound/names.txt");
    int count = 0;
    for (std::string line; std::getline(names, line);) {
        const std::string name = line.substr(0, line.find(' '));
        if (name.empty() || name.starts_with('#')) continue;
        EXPECT_TRUE(app.stage.Shared<AudioClips>().Find(name)) << name;
        ++count;
    }
    EXPECT_GT(count, 200);
}

}  // namespace
}  // namespace Kelmo
