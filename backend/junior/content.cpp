#include "backend/junior/content.h"

#include "backend/junior/media.h"
#include "engine/files/files.h"

#include <sstream>

namespace Backend::Junior {

namespace {

struct Files {
    std::map<std::string, Json> byName;
};

bool IsTranslated(const Visit& visit, const Json& value) {
    return value.is_object() && value.contains(visit.schools.front().language);
}

// All that a finger has to find for it: the tree in "tap Tree", its sign in "read Tree", and nothing in "throw".
Json ElementsAsked(Visit& visit, const Json& asks) {
    Json numbers = Json::array();
    for (const std::string instruction : asks) {
        std::istringstream words(instruction);
        std::string verb, element;
        for (words >> verb; verb != "build" && words >> element;)
            numbers.push_back(Written(visit, "numbers").at("elements").at(verb == "read" ? "Signpost" : element));
    }
    return numbers;
}

Json Translate(Visit& visit, const Json& value, const std::string& key) {
    if (IsTranslated(visit, value)) return Translate(visit, value.at(visit.school->language), key);
    if (value.is_array()) {
        Json items = Json::array();
        for (const Json& item : value) items.push_back(Translate(visit, item, ""));
        return items;
    }
    if (value.is_object()) {
        Json members = Json::object();
        for (const auto& [name, item] : value.items())
            if (name == "asks")
                members["asked_element_ids"] = ElementsAsked(visit, item);
            else
                members[name] = Translate(visit, item, name);
        return members;
    }
    if (!value.is_string()) return value;
    const auto& text = value.get_ref<const std::string&>();
    if (key == "behaviour_id") return Written(visit, "numbers").at("behaviours").at(text);
    if (key.ends_with("element_id") || key.ends_with("reference_id"))
        return Written(visit, "numbers").at("elements").at(text);
    return AddressOf(visit, text);
}

}  // namespace

const Json& Written(Visit& visit, const std::string& name) {
    static const Json none;
    std::map<std::string, Json>& files = visit.Memory<Files>().byName;
    if (const auto known = files.find(name); known != files.end()) return known->second;
    const auto text = Engine::ReadFile(visit.settings.junior / (name + ".json"));
    return text ? files.emplace(name, Json::parse(*text)).first->second : none;
}

Json OnTheWire(Visit& visit, const Json& written) { return Translate(visit, written, ""); }

Json LinkTo(const std::string& href, const std::string& method, const std::string& dataType) {
    return {{"href", href}, {"method", method}, {"data_type", dataType}};
}

Reply RefuseUnknown() { return Refuse(404, "not_found", "There is no such thing in these worlds."); }

}  // namespace Backend::Junior
