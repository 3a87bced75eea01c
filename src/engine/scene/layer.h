// Layers sort the nodes of worlds by kind, so that a camera shows only some of them and a ray meets only some.
// A name becomes a layer by being used. In templates: `layer=Ground`, and for a mask `Ground,Wall`, `all` or `none`.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

namespace Engine {

class Layer {
public:
    Layer() = default;                      // "Default"
    explicit Layer(std::string_view name);  // throws std::invalid_argument at the 65th name

    int Number() const { return number; }
    std::string Name() const;
    friend bool operator==(Layer, Layer) = default;

private:
    int number = 0;
};

struct LayerMask {
    std::uint64_t bits = 0;

    static LayerMask Of(Layer layer) { return {std::uint64_t(1) << layer.Number()}; }
    static LayerMask Of(std::initializer_list<std::string_view> names);

    bool Has(Layer layer) const { return bits & Of(layer).bits; }
    friend LayerMask operator|(LayerMask a, LayerMask b) { return {a.bits | b.bits}; }
    friend LayerMask operator-(LayerMask a, LayerMask b) { return {a.bits & ~b.bits}; }
    friend bool operator==(LayerMask, LayerMask) = default;
};

constexpr LayerMask allLayers{~std::uint64_t(0)};

}  // namespace Engine
