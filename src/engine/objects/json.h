// Values of a server's reply on their way into the fields of models. A new type of field needs one more Read.
#pragma once

#include "engine/objects/describe.h"
#include "engine/objects/text_map.h"

#include <map>
#include <nlohmann/json.hpp>  // in the precompiled header

namespace Engine {

using Json = nlohmann::ordered_json;  // the order of members matters to forms and log lines

struct JsonValue {
    const Json& json;
};

// On one line. Bytes that are no text are replaced, which keeps them from being an error.
std::string ToText(const Json&);

// Fills the fields that the object's class and its bases describe with json<>(). Absent ones keep their
// value; nested objects and lists are built anew. Throws std::invalid_argument, naming class and field.
void Fill(Object&, const Json&);

void Read(const JsonValue&, bool&);
void Read(const JsonValue&, int&);
void Read(const JsonValue&, float&);
void Read(const JsonValue&, std::string&);
void Read(const JsonValue&, TextMap&);  // numbers and truth values become their texts

void to_json(Json&, const TextMap&);  // so that a TextMap turns into a Json by itself

template <class T>
void Read(const JsonValue& value, Ref<T>& target) {
    target = value.json.is_null() ? nullptr : Make<T>();
    if (target) Fill(*target, value.json);
}

template <class T>
void Read(const JsonValue& value, std::vector<T>& target) {
    target.clear();
    for (const Json& item : value.json) Read(JsonValue{item}, target.emplace_back());
}

template <class T>
void Read(const JsonValue& value, std::map<std::string, T>& target) {
    target.clear();
    for (const auto& [key, item] : value.json.items()) Read(JsonValue{item}, target[key]);
}

}  // namespace Engine
