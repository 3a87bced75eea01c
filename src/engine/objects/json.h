// Values of a server's reply on their way into the fields of models. A new type of field needs one more Read.
#pragma once

#include "engine/objects/describe.h"
#include "engine/objects/text_map.h"

#include <cmath>
#include <limits>
#include <map>
#include <nlohmann/json.hpp>  // in the precompiled header

namespace Engine {

using Json = nlohmann::ordered_json;  // the order of members matters to forms and log lines

// What could not be read, a line each with class and field.
using Faults = std::vector<std::string>;

struct JsonValue {
    const Json& json;
    Faults& faults;

    // Ends the reading of this field, which keeps its value.
    [[noreturn]] void Refuse(const char* wanted) const;
    const Json& AsObject() const;
    const Json& AsArray() const;
};

// On one line. Bytes that are no text are replaced, which keeps them from being an error.
std::string ToText(const Json&);

// Fills the fields that the object's class and its bases describe with json<>(). Absent ones keep their value;
// nested objects, lists and maps are built anew. Replies come from outside, so whatever they hold, this never throws.
Faults Fill(Object&, const Json&);
bool HasField(const ClassInfo&, std::string_view key);

// Numbers, truth values and texts turn into each other where they can; null is 0, false or "".
void Read(const JsonValue&, bool&);
void Read(const JsonValue&, std::string&);
void Read(const JsonValue&, Json&);
void Read(const JsonValue&, TextMap&);
void Read(const JsonValue&, Object&);
double ReadNumber(const JsonValue&);

void to_json(Json&, const TextMap&);  // so that a TextMap turns into a Json by itself

template <class Number>
    requires std::is_floating_point_v<Number> || (std::is_integral_v<Number> && sizeof(Number) <= 4)
void Read(const JsonValue& value, Number& target) {
    double number = ReadNumber(value);
    if (std::is_integral_v<Number>) number = std::nearbyint(number);  // half to even
    using Limits = std::numeric_limits<Number>;
    if (number < Limits::lowest() || number > Limits::max()) value.Refuse("a number of this size");
    target = static_cast<Number>(number);
}

template <class E>
    requires std::is_enum_v<E>
void Read(const JsonValue& value, E& target) {
    const auto found = value.json.is_string() ? FindValue<E>(value.json.template get_ref<const std::string&>())
                                              : std::optional(static_cast<E>(ReadNumber(value)));
    if (!found || NameOf(*found).empty()) value.Refuse(typeName<E>.data());
    target = *found;
}

template <class T>
void Read(const JsonValue& value, Ref<T>& target) {
    const Ref<T> made = value.json.is_null() ? nullptr : Make<T>();
    if (made) Read(value, *made);
    target = made;
}

template <class T>
void Read(const JsonValue& value, std::vector<T>& target) {
    std::vector<T> items;
    for (const Json& json : value.AsArray()) {
        if (json.is_null()) continue;  // nobody could use it
        T item{};
        Read(JsonValue{json, value.faults}, item);
        items.push_back(std::move(item));
    }
    target = std::move(items);
}

template <class T>
void Read(const JsonValue& value, std::map<std::string, T>& target) {
    std::map<std::string, T> items;
    for (const auto& [key, json] : value.AsObject().items()) Read(JsonValue{json, value.faults}, items[key]);
    target = std::move(items);
}

template <class T>
void Read(const JsonValue& value, std::optional<T>& target) {  // null is none
    if (value.json.is_null()) return target.reset();
    Read(value, target.emplace());
}

// One value of a reply that is no model; the other one when it is absent or makes no sense.
template <class T>
T ValueAt(const Json& json, std::string_view key, T otherwise = {}) {
    const auto found = json.find(key);
    if (found == json.end()) return otherwise;
    T value{};
    Faults faults;
    try {
        Read(JsonValue{*found, faults}, value);
    } catch (const std::invalid_argument&) {
        return otherwise;
    }
    return value;
}

}  // namespace Engine
