#include "engine/animation/particle_system.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Particles : public testing::Test {
protected:
    ParticleSystem& Open(const std::string& settings) {
        return *app.OpenText("spring: position=100,0\n    ParticleSystem " + settings)->Get<ParticleSystem>();
    }

    TestApp app;
};

TEST_F(Particles, ComeInBurstsAndSteadily) {
    ParticleSystem& system = Open("burst=11 rate=60 box=400,100 speed=0 lifetime=0.5");
    app.Step(10);
    EXPECT_EQ(system.particles.size(), 0u);
    system.Play();
    EXPECT_EQ(system.particles.size(), 11u);
    for (const Particle& particle : system.particles) {
        EXPECT_LE(std::abs(particle.position.x), 200);
        EXPECT_LE(std::abs(particle.position.y), 50);
    }
    app.Step(20);
    EXPECT_NEAR(system.particles.size(), 31, 1);
    system.particles.front().left = 0;
    app.Step(13);
    EXPECT_NEAR(system.particles.size(), 31, 2) << "the burst is gone, and half a second's worth is there";
    system.Stop();
    app.Step(25);
    EXPECT_LT(system.particles.size(), 10u);
    system.Emit(5);
    EXPECT_GT(system.particles.size(), 4u) << "also when it is not playing";
    system.Clear();
    EXPECT_TRUE(system.particles.empty());
    system.Emit(1 << 30);
    EXPECT_LE(system.particles.size(), 1000u);
}

TEST_F(Particles, MoveWithTheirNodeOrStayBehind) {
    for (const bool stays : {false, true}) {
        ParticleSystem& system = Open("speed=60 direction=0 gravity=120 lifetime=9");
        system.staysOnStage = stays;
        system.Emit(1);
        system.node->position = {300, 0};
        app.Step(30);
        const Vec2 place = system.particles.front().position;
        EXPECT_NEAR(place.x, stays ? 130 : 30, 0.5);
        EXPECT_NEAR(place.y, -15, 1);
    }
}

TEST_F(Particles, AreDrawnWhereTheyAre) {
    app.stage.screen = {.pixels = {300, 300}, .reference = {300, 300}};
    ParticleSystem& system = Open("sprite=effects/confetti-dot colors=FF0000 size=40 speed=0 lifetime=9");
    system.staysOnStage = true;
    system.Emit(1);
    system.node->position = {0, 0};
    const Bitmap picture = app.Picture();
    EXPECT_GT(picture.At(250, 150)[0], 200);
    EXPECT_LT(picture.At(150, 150)[0], 10);
}

}  // namespace
}  // namespace Kelmo
