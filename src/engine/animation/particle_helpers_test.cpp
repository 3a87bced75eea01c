#include "engine/animation/particle_helpers.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(ParticleHelpers, AWarmedSystemIsFullAtOnceAndItsCloneShowsTheSame) {
    TestApp app;
    const Ref<Node> foam = app.OpenText(R"(
foam:
    ParticleSystem rate=10 lifetime=4,4
    ParticleWarmer
    ParticleCloner target=shine
    shine:
        ParticleSystem
)");
    const auto& own = foam->Get<ParticleSystem>()->particles;
    const auto& cloned = foam->Find("shine")->Get<ParticleSystem>()->particles;
    EXPECT_NEAR(own.size(), 40, 2);
    app.Step(10);
    EXPECT_TRUE(std::ranges::equal(own, cloned, {}, &Particle::position, &Particle::position));
}

}  // namespace
}  // namespace Kelmo
