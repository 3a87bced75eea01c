// Commands that say nothing about what the user does, and would drown out those that do.
#pragma once

#include <string_view>

namespace Kelmo {

struct CommandBlackList {
    static bool Matches(std::string_view command);
};

}  // namespace Kelmo
