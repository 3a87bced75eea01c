// One object or value on its way through the bus or out of the graph.
#pragma once

#include "engine/objects/names.h"
#include "engine/objects/ref.h"

#include <any>
#include <stdexcept>
#include <string>

namespace Engine {

class Object;

class Payload {
public:
    Payload() = default;
    template <class T>
    Payload(const T& content) {
        if constexpr (std::is_convertible_v<T, Ref<Object>>)
            object = content;
        else
            value = content;
    }

    Payload(const char* text) : value(std::string(text)) {}
    const Ref<Object>& AsObject() const { return object; }

    // A Ref<Base> is served from any object that is a Base; a value only from its exact type.
    template <class T>
    T As() const {
        if constexpr (requires(T ref) { ref.Destroy(); }) {
            using Target = std::remove_reference_t<decltype(*T())>;
            if (!object && !value.has_value()) return {};
            if (object)
                if (auto* target = dynamic_cast<Target*>(object.Get())) return T(target, object.Block());
        }
        if (auto* exact = std::any_cast<T>(&value)) return *exact;
        if constexpr (std::is_default_constructible_v<T>)
            if (!object.Block() && !value.has_value()) return T();
        throw std::invalid_argument("payload is not a " + std::string(typeName<T>));
    }

private:
    Ref<Object> object;
    std::any value;
};

}  // namespace Engine
