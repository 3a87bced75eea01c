// One object or value on its way through the bus or out of the graph.
#pragma once

#include "engine/objects/names.h"
#include "engine/objects/ref.h"

#include <any>
#include <optional>
#include <stdexcept>
#include <string>

namespace Engine {

class Object;
struct ClassInfo;

bool IsDescribedAs(const Object&, const ClassInfo&);  // its class, or one that this extends<>

class Payload {
public:
    Payload() = default;
    Payload(const char* text) : Payload(std::string(text)) {}
    Payload(std::string_view text) : Payload(std::string(text)) {}
    template <class T>
    Payload(const T& content) {
        if constexpr (std::is_convertible_v<T, Ref<Object>>) {
            object = content;
        } else {
            type = typeName<T>;
            if constexpr (isNumber<T>)
                value = static_cast<Widest<T>>(content);
            else
                value = content;
        }
    }

    bool IsEmpty() const { return !object.Block() && !value.has_value(); }
    const Ref<Object>& AsObject() const { return object; }

    // Nothing at all reads as null, 0, false or "". A Ref<Base> is served from any object that is a Base, a
    // floating-point number also from a whole one, and any other value from its exact type.
    template <class T>
    std::optional<T> Find() const {
        if constexpr (std::is_same_v<T, Payload>) {
            return *this;
        } else if constexpr (isNumber<T>) {
            if (auto* number = std::any_cast<Widest<T>>(&value)) return static_cast<T>(*number);
            if constexpr (std::is_floating_point_v<T>)
                if (auto* whole = std::any_cast<long long>(&value)) return static_cast<T>(*whole);
        } else {
            if constexpr (requires(T ref) { ref.Destroy(); }) {
                using Target = std::remove_reference_t<decltype(*T())>;
                if (object.Block() && !object) return T();  // it has been destroyed
                if constexpr (requires { Target::Description(); })  // most are, and this is quick
                    if (object && IsDescribedAs(*object, Target::Description()))
                        return T(static_cast<Target*>(object.Get()), object.Block());
                if (auto* target = dynamic_cast<Target*>(object.Get())) return T(target, object.Block());
            }
            if (auto* exact = std::any_cast<T>(&value)) return *exact;
        }
        if constexpr (std::is_default_constructible_v<T>)
            if (IsEmpty()) return T();
        return std::nullopt;
    }

    template <class T>
    T As() const {
        if (auto found = Find<T>()) return *std::move(found);
        throw std::invalid_argument(WhyNot(typeName<T>));
    }
    std::string WhyNot(std::string_view wanted) const;

private:
    friend class TextOf;

    template <class T>
    static constexpr bool isNumber = std::is_arithmetic_v<T> && !std::is_same_v<T, bool>;
    template <class T>
    using Widest = std::conditional_t<std::is_floating_point_v<T>, double, long long>;

    Ref<Object> object;
    std::any value;
    std::string_view type;  // of the value
};

}  // namespace Engine
