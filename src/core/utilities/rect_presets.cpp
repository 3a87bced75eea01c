#include "core/utilities/rect_presets.h"

namespace Kelmo {

static constexpr Anchors anchorPresets[] = {
    {{0, 1}, {0, 1}},       {{0.5f, 1}, {0.5f, 1}},       {{1, 1}, {1, 1}},
    {{0, 0.5f}, {0, 0.5f}}, {{0.5f, 0.5f}, {0.5f, 0.5f}}, {{1, 0.5f}, {1, 0.5f}},
    {{0, 0}, {0, 0}},       {{0.5f, 0}, {0.5f, 0}},       {{1, 0}, {1, 0}},
    {{0, 0}, {1, 0}},                                                              // BottomStretch
    {{0, 0}, {0, 1}},       {{1, 0}, {1, 1}},             {{0.5f, 0}, {0.5f, 1}},  // VertStretch: left, right, centre
    {{0, 1}, {1, 1}},       {{0, 0.5f}, {1, 0.5f}},       {{0, 0}, {1, 0}},        // HorStretch: top, middle, bottom
    {{0, 0}, {1, 1}}};

void SetAnchor(Node& node, AnchorPresets preset, int offsetX, int offsetY) {
    node.position = {static_cast<float>(offsetX), static_cast<float>(offsetY)};
    node.anchors = anchorPresets[static_cast<int>(preset)];
}

void SetPivot(Node& node, PivotPresets preset) { node.pivot = anchorPresets[static_cast<int>(preset)].min; }

}  // namespace Kelmo
