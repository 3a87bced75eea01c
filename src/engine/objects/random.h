// Chance in games and effects, never for secrets. Tests seed it, so that a game goes the same way twice.
#pragma once

namespace Engine {

class Random {
public:
    static void Seed(unsigned);
    static int Below(int count);  // 0 to count - 1
    static float Between(float least, float most);
};

}  // namespace Engine
