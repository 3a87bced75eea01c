// Commands that say nothing of what the user does, and would drown what does.
#pragma once

#include <string_view>

namespace Kelmo {

struct CommandBlackList {
    static bool Matches(std::string_view command);
};

}  // namespace Kelmo
