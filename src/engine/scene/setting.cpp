#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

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

// The numbers given are repeated until all targets have one.
static void ParseList(std::string_view text, std::initializer_list<float*> targets, const char* wanted) {
    std::string_view rest = text;
    for (float* target : targets) {
        if (rest.empty()) rest = text;
        *target = Parse<float>(NextItem(rest), wanted);
    }
    if (!rest.empty()) Refuse(text, wanted);
}

void Read(const Setting& setting, Vec2& target) {
    ParseList(setting.text, {&target.x, &target.y}, "one or two numbers");
}

void Read(const Setting& setting, Vec3& target) {
    ParseList(setting.text, {&target.x, &target.y, &target.z}, "one or three numbers");
}

void Read(const Setting& setting, Edges& target) {
    ParseList(setting.text, {&target.left, &target.bottom, &target.right, &target.top}, "one, two or four numbers");
}

void Read(const Setting& setting, Rect& target) {
    ParseList(setting.text, {&target.min.x, &target.min.y, &target.max.x, &target.max.y}, "four numbers");
}

void Read(const Setting& setting, Anchors& target) {
    static constexpr std::pair<std::string_view, Anchors> parts[] = {
        {"fill", {{0, 0}, {1, 1}}}, {"left", {{0, 0}, {0, 1}}},   {"right", {{1, 0}, {1, 1}}},
        {"top", {{0, 1}, {1, 1}}},  {"bottom", {{0, 0}, {1, 0}}},
    };
    const auto part = std::ranges::find(parts, setting.text, &std::pair<std::string_view, Anchors>::first);
    if (part != std::end(parts)) {
        target = part->second;
    } else if (const auto alignment = FindValue<Alignment>(setting.text)) {
        target = {PointOf(*alignment), PointOf(*alignment)};
    } else {
        const auto edges = {&target.min.x, &target.min.y, &target.max.x, &target.max.y};
        ParseList(setting.text, edges, "a known anchor or four numbers");
    }
}

void Read(const Setting& setting, Layer& target) { target = Layer(setting.text); }

void Read(const Setting& setting, LayerMask& target) {
    target = setting.text == "all" ? allLayers : LayerMask();
    if (setting.text == "all" || setting.text == "none") return;
    for (std::string_view rest = setting.text; !rest.empty();) target = target | LayerMask::Of({NextItem(rest)});
}

void Read(const Setting& setting, Ease& target) {
    target = ease::Find(setting.text);
    if (!target) Refuse(setting.text, "an ease or a curve");
}

Assets& AssetsFor(const Setting& setting) { return setting.scope.stage.assets; }

void FindChildren(Object& object, Node& parent) {
    for (const Member& member : object.Class().members)
        if (member.role == Role::Child) member.set(object, {member.text, parent});
}

}  // namespace Engine
