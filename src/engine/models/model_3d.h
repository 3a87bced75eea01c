// What a model file holds, in the engine's axes. It never changes, so that any number of nodes can show it.
#pragma once

#include "engine/objects/json.h"
#include "engine/world/mesh_renderer.h"

namespace Engine {

struct LocalPose {
    Vec3 translation;
    Quaternion rotation;
    Vec3 scale{1, 1, 1};
};

// Moves joints by their names, so that one file's clips serve every model with such a skeleton.
struct ModelClip {
    struct Track {
        enum class Property { Translation, Rotation, Scale };
        using Value = std::array<float, 4>;

        std::string joint;
        Property property;
        bool isStepped;            // jumps from key to key, and from clip to clip
        std::vector<float> times;  // at least one, rising
        std::vector<Value> values;
    };

    std::string name;
    float seconds = 0;
    std::vector<Track> tracks;
};

struct Model3D {
    static constexpr int none = -1;

    struct Part {
        std::string name;
        int parent = none;
        LocalPose pose;
        std::vector<Submesh> submeshes;
        bool isSkinned = false;
        Json extras;  // what its maker says of it, such as the size of a collider
    };
    struct Joint {
        int part;
        Transform inverseBind;
    };

    int IndexOf(std::string_view part) const;  // or `none`
    const ModelClip* FindClip(std::string_view name) const;

    std::vector<Part> parts;    // parents before their children
    std::vector<Joint> joints;  // of its one skin
    std::vector<ModelClip> clips;
};

// From binary glTF with triangles, vertex colours and at most one skin; pictures in it are not used. Materials are toys
// unless they are unlit, and where they are opaque, a vertex's alpha says how much it is shaded. The file may come from
// anywhere: whatever is wrong with it, this throws std::invalid_argument and says what. Any thread may call it.
Model3D ReadModel(std::string_view file);

}  // namespace Engine
