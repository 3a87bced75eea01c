#include "backend/server/chance.h"

namespace Backend {

std::mt19937& Chance() {
    static std::mt19937 chance(std::random_device{}());
    return chance;
}

}  // namespace Backend
