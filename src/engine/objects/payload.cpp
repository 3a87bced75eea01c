#include "engine/objects/payload.h"
#include "engine/objects/describe.h"

namespace Engine {

std::string Payload::WhyNot(std::string_view wanted) const {
    const std::string_view kind = object ? object->Class().name : IsEmpty() ? "nothing" : type;
    return FormatText("payload is {0}, not {1}", kind, wanted);
}

TextOf::TextOf(const Payload& payload) : text(payload.type) {
    if (payload.object) text = payload.object->Class().name;
    if (auto* words = std::any_cast<std::string>(&payload.value)) text = *words;
    if (auto* flag = std::any_cast<bool>(&payload.value)) text = *flag ? "True" : "False";
    const auto print = [this](auto* number) {
        if (number) text = {digits, std::to_chars(digits, digits + sizeof digits, *number).ptr};
    };
    print(std::any_cast<long long>(&payload.value));
    print(std::any_cast<double>(&payload.value));
}

}  // namespace Engine
