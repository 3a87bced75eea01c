#include "engine/files/files.h"
#include "engine/sound/audio_clips.h"
#include "engine/sound/audio_source.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

std::string ToneAs(const std::string& extension) {
    return *ReadFile(SOURCE_FOLDER "/src/engine/sound/tone." + extension);
}

Samples Square(int channels, long count) {
    Samples samples{{8000, channels, count}, {}};
    for (long i = 0; i < count * channels; ++i) samples.values.push_back(i / channels % 20 < 10 ? 16384 : -16384);
    return samples;
}

class Sound : public testing::Test {
protected:
    void Pass(float seconds) { app.Step(std::lround(seconds * 60)); }
    int Loudness() {  // in percent
        app.Step(3);  // levels change smoothly
        const std::vector<float>& heard = app.stage.Shared<Speaker>().Heard();
        float most = 0;
        for (const float sample : heard) most = std::max(most, std::abs(sample));
        return std::lround(most * 100);
    }

    TestApp app;
    AudioSource& source = *app.OpenText("speaker:\n    AudioSource group=effects")->Get<AudioSource>();
};

TEST_F(Sound, ReadsEveryKindOfFile) {
    const std::pair<const char*, int> cases[] = {{"mp3", 22050}, {"ogg", 22050}, {"wav", 8000}};
    for (const auto& [extension, rate] : cases) {
        const Ref<AudioClip> clip = Make<AudioClip>(extension, ToneAs(extension));
        EXPECT_EQ(clip->Format().rate, rate) << extension;
        EXPECT_NEAR(clip->Seconds(), 0.25, 0.06) << extension;
        source.SetClip(clip);
        source.Play();
        EXPECT_TRUE(source.IsPlaying()) << "also while it is being read";
        Pass(0.1);
        EXPECT_NEAR(Loudness(), 35, 20) << extension;
        Pass(0.3);
        EXPECT_FALSE(source.IsPlaying()) << extension;
        EXPECT_EQ(source.Position(), 0) << extension;
    }
}

TEST_F(Sound, SurvivesBrokenFilesAndSaysSo) {
    for (const std::string& file : {std::string(), std::string("nonsense"), ToneAs("wav").substr(0, 20)}) {
        source.SetClip(Make<AudioClip>("torn", file));
        source.Play();
        Pass(0.1);
        EXPECT_FALSE(source.IsPlaying());
        EXPECT_EQ(Loudness(), 0);
        EXPECT_NE(app.TakeErrors().find("Sound torn: "), std::string::npos);
    }
    source.SetClip(Make<AudioClip>("cut", ToneAs("wav").substr(0, 3000)));
    source.Play();
    Pass(0.05);
    EXPECT_GT(Loudness(), 10) << "what is there can be heard";
}

TEST_F(Sound, PlaysLongFilesWithoutAGapWhileItReadsThem) {
    source.SetClip(app.stage.Shared<AudioClips>().Find("music/menu"));
    const float length = source.Clip()->Seconds();
    app.stage.Shared<Speaker>().hearsLongFiles = true;
    const float from = std::floor(length) - 2;
    const auto hear = [&](const Ref<AudioClip>& clip) {
        source.SetClip(clip);
        source.SetLoops(true);
        source.Play();
        app.stage.workers.Wait(1);
        app.Step(2);
        source.SetPosition(from);
        std::vector<float> heard;
        for (int frame = 0; frame < 6 * 60; ++frame) {
            app.Step();
            if (frame >= 30) std::ranges::copy(app.stage.Shared<Speaker>().Heard(), std::back_inserter(heard));
        }
        EXPECT_NEAR(source.Position(), from + 6 - length, 0.03) << "once round";
        return heard;
    };
    const Ref<AudioClip> file = source.Clip();
    const std::vector<float> whole = hear(Make<AudioClip>("whole", file->Load())), streamed = hear(file);
    EXPECT_TRUE(std::ranges::equal(whole, streamed, [](float a, float b) { return std::abs(a - b) < 0.001; }));

    app.stage.Step(5);
    app.Step();
    EXPECT_GT(Loudness(), 0) << "after a frame in which it ran dry";
    source.SetLoops(false);
    source.Play();
    source.SetPosition(length - 1);
    Pass(0.9);
    EXPECT_TRUE(source.IsPlaying());
    Pass(0.2);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Sound, PlaysFromAnyPositionAtAnySpeedAndVolume) {
    source.SetClip(Make<AudioClip>("square", Square(1, 8000)));
    source.SetPosition(0.5f);
    source.Play();
    Pass(0.2);
    EXPECT_NEAR(source.Position(), 0.7, 0.03);
    const int loudness = Loudness();
    source.SetVolume(0.5f);
    EXPECT_NEAR(Loudness(), loudness / 2, 3);
    app.stage.Shared<Speaker>().SetLevel("music", -80);
    EXPECT_NEAR(Loudness(), loudness / 2, 3) << "another group";
    app.stage.Shared<Speaker>().SetLevel("effects", -80);
    EXPECT_EQ(Loudness(), 0);

    source.SetPosition(0.1f);
    source.SetPitch(2);
    Pass(0.2);
    EXPECT_NEAR(source.Position(), 0.5, 0.05);
    source.Play();
    EXPECT_NEAR(source.Position(), 0, 0.02) << "begins anew";
    source.Stop();
    EXPECT_FALSE(source.IsPlaying());
    Pass(0.1);
    EXPECT_EQ(source.Position(), 0);
}

TEST_F(Sound, PlaysOthersBesideItsClip) {
    source.SetClip(Make<AudioClip>("quiet", Samples{{8000, 1, 8000}, std::vector<std::int16_t>(8000)}));
    source.Play();
    source.PlayOnce(Make<AudioClip>("beep", Square(2, 1600)));
    EXPECT_GT(Loudness(), 10);
    Pass(0.2);
    EXPECT_EQ(Loudness(), 0);
    EXPECT_TRUE(source.IsPlaying());
    source.PlayOnce(Make<AudioClip>("beep", Square(2, 1600)));
    source.node->SetActive(false);
    EXPECT_EQ(Loudness(), 0);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Sound, GivesPartsOfAClip) {
    const Ref<AudioClip> clip = Make<AudioClip>("square", Square(2, 100));
    const Ref<AudioClip> part = Make<AudioClip>("end", *clip, 95, 10);
    EXPECT_EQ(part->Format().channels, 1);
    EXPECT_EQ(part->Seconds(), 10 / 8000.0f);
    EXPECT_EQ(part->Load().values, (std::vector<std::int16_t>{-16384, -16384, -16384, -16384, -16384, 0, 0, 0, 0, 0}));
    EXPECT_EQ(Make<AudioClip>("beyond", *clip, 500, 2)->Load().values, (std::vector<std::int16_t>{0, 0}));
}

}  // namespace
}  // namespace Kelmo
