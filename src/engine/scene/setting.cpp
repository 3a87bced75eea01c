#include "engine/scene/setting.h"

#include <charconv>

namespace Engine {

[[noreturn]] static void Refuse(std::string_view text, const char* wanted) {
    throw std::invalid_argument("\"" + std::string(text) + "\" is not " + wanted);
}

template <class Number>
static Number Parse(std::string_view text, const char* wanted) {
    Number number{};
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    if (error != std::errc() || end != text.end()) Refuse(text, wanted);
    return number;
}

std::string_view NextItem(std::string_view& text) {
    const std::string_view item = text.substr(0, text.find(','));
    text.remove_prefix(std::min(text.size(), item.size() + 1));
    return item;
}

void Read(const Setting& setting, bool& target) {
    if (setting.text != "true" && setting.text != "false") Refuse(setting.text, "true or false");
    target = setting.text == "true";
}

void Read(const Setting& setting, int& target) { target = Parse<int>(setting.text, "a whole number"); }

void Read(const Setting& setting, float& target) { target = Parse<float>(setting.text, "a number"); }

void Read(const Setting& setting, std::string& target) { target = setting.text; }

void Read(const Setting& setting, Vec2& target) {
    std::string_view rest = setting.text;
    const std::string_view x = NextItem(rest);
    target.x = Parse<float>(x, "one or two numbers");
    target.y = rest.empty() ? target.x : Parse<float>(rest, "one or two numbers");
}

void Read(const Setting& setting, Vec3& target) {
    std::string_view rest = setting.text;
    for (float* part : {&target.x, &target.y, &target.z}) *part = Parse<float>(NextItem(rest), "three numbers");
}

void Read(const Setting& setting, Edges& target) {
    std::string_view rest = setting.text;
    const float first = Parse<float>(NextItem(rest), "one or four numbers");
    target = {first, first, first, first};
    if (rest.empty()) return;
    for (float* edge : {&target.bottom, &target.right, &target.top})
        *edge = Parse<float>(NextItem(rest), "one or four numbers");
}

void Read(const Setting& setting, Rect& target) {
    std::string_view rest = setting.text;
    for (float* edge : {&target.min.x, &target.min.y, &target.max.x, &target.max.y})
        *edge = Parse<float>(NextItem(rest), "four numbers");
}

void Read(const Setting& setting, Anchors& target) {
    static constexpr std::pair<std::string_view, Anchors> presets[] = {
        {"fill", {{0, 0}, {1, 1}}},
        {"top", {{0, 1}, {1, 1}}},
        {"bottom", {{0, 0}, {1, 0}}},
        {"centre", {{0.5f, 0.5f}, {0.5f, 0.5f}}},
    };
    for (const auto& [name, anchors] : presets)
        if (setting.text == name) {
            target = anchors;
            return;
        }
    std::string_view rest = setting.text;
    for (float* edge : {&target.min.x, &target.min.y, &target.max.x, &target.max.y})
        *edge = Parse<float>(NextItem(rest), "a known anchor or four numbers");
}

void Read(const Setting& setting, Ease& target) {
    target = ease::Find(setting.text);
    if (!target) Refuse(setting.text, "an ease or a curve");
}

void FindChildren(Object& object, Node& parent) {
    for (const Member& member : object.Class().members)
        if (member.role == Role::Child) member.set(object, {member.text, parent});
}

}  // namespace Engine
