#include "core/utilities/extensions.h"
#include "engine/objects/unicode.h"

namespace Kelmo {

std::string StringEllipse(const std::string& text, std::size_t length) {
    if (Utf16Length(text) <= length) return text;
    return std::string(FirstUtf16Units(text, length < 3 ? 0 : length - 3)) + "...";
}

bool SafeKill(const Ref<Sequence>& sequence, bool complete) {
    if (!IsPlayingCheck(sequence)) return false;
    complete ? sequence->Complete() : sequence->Stop();
    return true;
}

}  // namespace Kelmo
