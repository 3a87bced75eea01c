#include "engine/scene/layer.h"

#include <algorithm>
#include <limits>
#include <stdexcept>
#include <vector>

namespace Engine {

static std::vector<std::string>& LayerNames() {
    static std::vector<std::string> names{"Default"};
    return names;
}

Layer::Layer(std::string_view name) {
    std::vector<std::string>& names = LayerNames();
    number = static_cast<int>(std::ranges::find(names, name) - names.begin());
    if (number == std::numeric_limits<decltype(LayerMask::bits)>::digits)
        throw std::invalid_argument("there is no room for the layer " + std::string(name));
    if (number == std::ssize(names)) names.emplace_back(name);
}

std::string Layer::Name() const { return LayerNames()[number]; }

LayerMask LayerMask::Of(std::initializer_list<std::string_view> names) {
    LayerMask mask;
    for (const std::string_view name : names) mask = mask | Of(Layer(name));
    return mask;
}

}  // namespace Engine
