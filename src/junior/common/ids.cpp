#include "junior/common/ids.h"

namespace Kelmo::Junior {

std::string_view NameOf(EElementId id) { return id == EElementId::None ? "None" : Engine::NameOf(id); }

void Read(const JsonValue& value, EElementId& target) {
    if (value.json.is_string()) return Engine::Read(value, target);
    int number = 0;
    Engine::Read(value, number);
    target = static_cast<EElementId>(number);
}

}  // namespace Kelmo::Junior
