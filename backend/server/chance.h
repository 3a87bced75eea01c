// Chance in games, never for secrets. There is one source for the whole server, where visits take turns. Tests seed it.
#pragma once

#include <random>

namespace Backend {

std::mt19937& Chance();

}  // namespace Backend
