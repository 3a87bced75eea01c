/*
 * Fits the node as its base class does, but with minimalOverride keeps the earlier size if that
 * was larger.
 */
#include "ui/layout/minimal_content_size_fitter.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(MinimalContentSizeFitter, extends<SizeFitter>(), property<&T::minimalOverride>())

void MinimalContentSizeFitter::FitNode(Axis axis) {
    const float before = node->size.*axis;
    SizeFitter::FitNode(axis);
    if (minimalOverride) node->size.*axis = std::max(node->size.*axis, before);
}

}  // namespace Kelmo
