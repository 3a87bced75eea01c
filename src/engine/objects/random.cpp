#include "engine/objects/random.h"

#include <random>

namespace Engine {

static std::mt19937 generator{std::random_device()()};

void Random::Seed(unsigned seed) { generator.seed(seed); }

int Random::Below(int count) { return std::uniform_int_distribution(0, count - 1)(generator); }

float Random::Between(float least, float most) { return std::uniform_real_distribution(least, most)(generator); }

}  // namespace Engine
