#pragma once

#include <string_view>

namespace Kelmo {

// Whether mail could be sent there. Stricter about dots than RecoverCredentialsManager, which only looks an address up.
bool IsEmailAddress(std::string_view);

}  // namespace Kelmo
