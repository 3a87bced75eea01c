#include "engine/objects/json.h"

namespace Engine {

std::string ToText(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }

static void FillAs(const ClassInfo& info, Object& object, const Json& json) {
    for (const Member& member : info.members) {
        if (member.role == Role::Base) FillAs(member.base(), object, json);
        if (member.role != Role::Json) continue;
        const auto found = json.find(member.text);
        if (found == json.end()) continue;
        try {
            member.fill(object, {*found});
        } catch (const Json::exception& error) {
            throw std::invalid_argument(std::string(info.name) + "." + std::string(member.name) + ": " + error.what());
        }
    }
}

void Fill(Object& object, const Json& json) {
    if (!json.is_object()) throw std::invalid_argument(std::string(object.Class().name) + ": not a JSON object");
    FillAs(object.Class(), object, json);
}

void Read(const JsonValue& value, bool& target) { target = value.json.is_number() ? value.json != 0 : value.json.get<bool>(); }
void Read(const JsonValue& value, int& target) { target = value.json.get<int>(); }
void Read(const JsonValue& value, float& target) { target = value.json.get<float>(); }
void Read(const JsonValue& value, std::string& target) { target = value.json.is_null() ? "" : value.json.get<std::string>(); }
void Read(const JsonValue& value, TextMap& target) {
    target.Clear();
    for (const auto& [name, item] : value.json.items())
        target[name] = item.is_string() ? item.get<std::string>() : item.is_null() ? "" : item.dump();
}

void to_json(Json& json, const TextMap& texts) {
    json = Json::object();
    for (const auto& [name, text] : texts) json[name] = text;
}

}  // namespace Engine
