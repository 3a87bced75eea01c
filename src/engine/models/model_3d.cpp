#include "engine/models/model_3d.h"

namespace Engine {

int Model3D::IndexOf(std::string_view name) const {
    const auto found = std::ranges::find(parts, name, &Part::name);
    return found == parts.end() ? none : static_cast<int>(found - parts.begin());
}

const ModelClip* Model3D::FindClip(std::string_view name) const {
    const auto found = std::ranges::find(clips, name, &ModelClip::name);
    return found == clips.end() ? nullptr : &*found;
}

}  // namespace Engine
