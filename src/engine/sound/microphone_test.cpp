/*
 * Checks the ring with a plugged-in ramp, whose values tell which sample was taken, and the
 * refusal where there is no device.
 */
#include "engine/sound/microphone.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

#include <numeric>

namespace Kelmo {
namespace {

TEST(Microphone, RecordsInRealTimeAndGoesRound) {
    TestApp app;
    Microphone& microphone = app.stage.Shared<Microphone>();
    Samples ramp{{1200, 1, 3000}, std::vector<std::int16_t>(3000)};
    std::iota(ramp.values.begin(), ramp.values.end(), 0);
    microphone.PlugIn(ramp);
    // Recording must go on although the scaled time stands still.
    app.stage.clock.scale = 0;

    ASSERT_TRUE(microphone.Start(microphone.Devices().at(0), 2, 600));
    app.Step(60);
    EXPECT_EQ(microphone.Position(), 600);
    // The ramp has twice the recording's rate, so sample 599 holds 2 * 599.
    EXPECT_EQ(microphone.Recording().values[599], 1198);
    EXPECT_EQ(microphone.Recording().values[600], 0);

    // These 70 frames bring 700 samples, 1300 in all; a ring of 1200 is then at 100. The ten steps
    // after Stop() must add nothing.
    app.Step(70);
    microphone.Stop();
    app.Step(10);
    EXPECT_EQ(microphone.Position(), 100);
    std::array<float, 2> values;
    // Reads across the seam: the last place, then the first, which the second round has
    // overwritten with 2 * 1200.
    microphone.Read(values, 1199);
    EXPECT_EQ(values, (std::array{2398 / 32768.0f, 2400 / 32768.0f}));
}

TEST(Microphone, SaysSoWhereThereIsNone) {
    TestApp app;
    Microphone& microphone = app.stage.Shared<Microphone>();
    EXPECT_TRUE(microphone.Devices().empty());
    EXPECT_FALSE(microphone.Start("Built-in Microphone", 29, 44100));
    app.Step();
    EXPECT_FALSE(microphone.IsRecording());
    EXPECT_EQ(microphone.Position(), 0);
}

}  // namespace
}  // namespace Kelmo
