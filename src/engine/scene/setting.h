// Values of a template on their way into fields. A new type of property needs one more Read.
#pragma once

#include "engine/objects/enums.h"
#include "engine/scene/assets.h"
#include "engine/scene/node.h"

#include <stdexcept>

namespace Engine {

struct Setting {
    std::string_view text;
    Node& scope;  // names in the text mean nodes here or below
};

void Read(const Setting&, bool&);
void Read(const Setting&, int&);
void Read(const Setting&, float&);
void Read(const Setting&, std::string&);
void Read(const Setting&, Vec2&);     // "40,16", or "40" for both
void Read(const Setting&, Vec3&);
void Read(const Setting&, Edges&);    // left, bottom, right, top; or "40,16" for both sides each, or "40" for all
void Read(const Setting&, Rect&);     // left, bottom, right, top
void Read(const Setting&, Anchors&);  // "fill"; a whole side, such as "left"; an Alignment; or four numbers
void Read(const Setting&, Layer&);
void Read(const Setting&, LayerMask&);
void Read(const Setting&, Ease&);     // "out-back", or a curve through points like "0:0 0.4:1.2 1:1"

Assets& AssetsFor(const Setting&);

// What is left of the text up to the next comma.
std::string_view NextItem(std::string_view& text);

// Enumerators are written as in the code.
template <class E>
    requires std::is_enum_v<E>
void Read(const Setting& setting, E& target) {
    const std::optional<E> value = FindValue<E>(setting.text);
    if (!value) throw std::invalid_argument(FormatText("there is no {0} {1}", typeName<E>, setting.text));
    target = *value;
}

// The node of that name, or a component on it; or the asset of that name.
template <class T>
void Read(const Setting& setting, Ref<T>& target) {
    const Ref<Node> node = setting.scope.Find(setting.text);
    if constexpr (std::is_same_v<T, Node>)
        target = node;
    else
        target = node ? node->Get<T>() : nullptr;
    if (!target) throw std::invalid_argument("no " + std::string(typeName<T>) + " called " + std::string(setting.text));
}

template <std::derived_from<Asset> T>
void Read(const Setting& setting, Ref<T>& target) {
    target = AssetsFor(setting).Get<T>(std::string(setting.text));
}

template <class T>
void Read(const Setting& setting, std::vector<T>& targets) {
    targets.clear();
    for (std::string_view rest = setting.text; !rest.empty();)
        Read({NextItem(rest), setting.scope}, targets.emplace_back());
}

// Fills the fields that the object's class describes with child<>().
void FindChildren(Object&, Node& parent);

}  // namespace Engine
