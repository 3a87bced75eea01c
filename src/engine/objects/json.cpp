#include "engine/objects/json.h"

namespace Engine {

std::string ToText(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }

void JsonValue::Refuse(const char* wanted) const {
    throw std::invalid_argument(FormatText("{0} is not {1}", json.type_name(), wanted));
}

// A reply that has null for a list or a map says that there is nothing in it.
const Json& JsonValue::AsObject() const {
    static const Json nothing = Json::object();
    if (json.is_null()) return nothing;
    return json.is_object() ? json : (Refuse("an object"), json);
}

const Json& JsonValue::AsArray() const {
    static const Json nothing = Json::array();
    if (json.is_null()) return nothing;
    return json.is_array() ? json : (Refuse("an array"), json);
}

static void FillAs(const ClassInfo& info, Object& object, const JsonValue& value) {
    for (const Member& member : info.members) {
        if (member.role == Role::Base) FillAs(member.base(), object, value);
        if (member.role != Role::Json) continue;
        const auto found = value.json.find(member.text);
        if (found == value.json.end()) continue;
        try {
            member.fill(object, {*found, value.faults});
        } catch (const std::invalid_argument& error) {
            value.faults.push_back(FormatText("{0}.{1}: {2}", info.name, member.name, error.what()));
        }
    }
}

bool HasField(const ClassInfo& type, std::string_view key) {
    return std::ranges::any_of(type.members, [&](const Member& member) {
        return member.role == Role::Base ? HasField(member.base(), key)
                                         : member.role == Role::Json && member.text == key;
    });
}

Faults Fill(Object& object, const Json& json) {
    Faults faults;
    if (json.is_object())
        FillAs(object.Class(), object, {json, faults});
    else
        faults.push_back(FormatText("{0}: {1} is not an object", object, json.type_name()));
    return faults;
}

void Read(const JsonValue& value, Object& target) { FillAs(target.Class(), target, {value.AsObject(), value.faults}); }

void Read(const JsonValue& value, bool& target) {
    const auto* const text = value.json.get_ptr<const std::string*>();
    if (text && *text != "true" && *text != "false") value.Refuse("true or false");
    target = text ? *text == "true" : ReadNumber(value) != 0;
}

double ReadNumber(const JsonValue& value) {
    if (value.json.is_null()) return 0;
    if (value.json.is_boolean()) return value.json.get<bool>();
    if (value.json.is_number()) return value.json.get<double>();
    double number = 0;
    if (const auto* const text = value.json.get_ptr<const std::string*>()) {
        const char* const end = text->data() + text->size();
        if (std::from_chars(text->data(), end, number).ptr == end && !text->empty()) return number;
    }
    value.Refuse("a number");
}

void Read(const JsonValue& value, std::string& target) {
    target = value.json.is_string() ? value.json.get<std::string>() : value.json.is_null() ? "" : ToText(value.json);
}

void Read(const JsonValue& value, Json& target) { target = value.json; }

void Read(const JsonValue& value, TextMap& target) {
    TextMap texts;
    for (const auto& [name, json] : value.AsObject().items()) Read({json, value.faults}, texts[name]);
    target = std::move(texts);
}

void to_json(Json& json, const TextMap& texts) {
    json = Json::object();
    for (const auto& [name, text] : texts) json[name] = text;
}

}  // namespace Engine
