#pragma once

#include <string>

namespace Kelmo {

void PlayClickSound(const std::string& clipName);  // unless it is empty

}  // namespace Kelmo
