#include "engine/models/gltf_file.h"
#include "engine/models/model_3d.h"

#include <bit>
#include <numeric>

namespace Engine {

namespace {

// ---- from glTF's right-handed axes, by negating x ----

Vec3 Mirrored(const float* numbers) { return {-numbers[0], numbers[1], numbers[2]}; }

Quaternion MirroredRotation(const float* numbers) {
    const float length = std::sqrt(std::inner_product(numbers, numbers + 4, numbers, 0.0f));
    if (length < 1e-3f) throw std::invalid_argument("a rotation has no length");
    return {numbers[0] / length, -numbers[1] / length, -numbers[2] / length, numbers[3] / length};
}

Transform MirroredMatrix(const float* numbers) {
    return {-Mirrored(numbers), Mirrored(numbers + 4), Mirrored(numbers + 8), Mirrored(numbers + 12)};
}

// ---- what the JSON says ----

std::vector<float> Checked(const std::vector<double>& numbers, std::size_t count) {
    const auto isSane = [](double number) { return std::abs(number) < 1e7; };
    if (numbers.size() != count || !std::ranges::all_of(numbers, isSane))
        throw std::invalid_argument("a place or a colour makes no sense");
    return {numbers.begin(), numbers.end()};
}

LocalPose PoseOf(const tinygltf::Node& node) {
    if (!node.matrix.empty()) {
        const Transform matrix = MirroredMatrix(Checked(node.matrix, 16).data());
        return {matrix.origin, Quaternion::Of(matrix), matrix.Scale()};
    }
    LocalPose pose;
    if (!node.translation.empty()) pose.translation = Mirrored(Checked(node.translation, 3).data());
    if (!node.rotation.empty()) pose.rotation = MirroredRotation(Checked(node.rotation, 4).data());
    if (!node.scale.empty()) pose.scale = Mirrored(Checked(node.scale, 3).data()) * Vec3{-1, 1, 1};
    return pose;
}

Json JsonOf(const tinygltf::Value& value) {
    if (value.IsBool()) return value.Get<bool>();
    if (value.IsNumber()) return value.GetNumberAsDouble();
    if (value.IsString()) return value.Get<std::string>();
    Json json;
    for (std::size_t i = 0; i < value.ArrayLen(); ++i) json.push_back(JsonOf(value.Get(static_cast<int>(i))));
    for (const std::string& key : value.Keys()) json[key] = JsonOf(value.Get(key));
    return json;
}

// The file's colours are linear, the engine's are as the screen shows them.
Color ShownColor(float red, float green, float blue, float alpha) {
    const auto shown = [](float linear) { return std::pow(std::clamp(linear, 0.0f, 1.0f), 1 / 2.2f); };
    return {shown(red), shown(green), shown(blue), std::clamp(alpha, 0.0f, 1.0f)};
}

Material MaterialOf(const tinygltf::Material& material) {
    const std::vector<float> color = Checked(material.pbrMetallicRoughness.baseColorFactor, 4);
    return {.shader = material.extensions.contains("KHR_materials_unlit") ? &shaders::unlit : &shaders::toy,
            .color = ShownColor(color[0], color[1], color[2], color[3]),
            .blend = material.alphaMode == "BLEND" ? Blend::Alpha : Blend::None,
            .isTwoSided = material.doubleSided};
}

class ModelReader {
public:
    explicit ModelReader(std::string_view bytes) : file(bytes) {}

    Model3D Read() {
        if (gltf.skins.size() > 1) throw std::invalid_argument("it has more than one skin");
        for (const tinygltf::Mesh& mesh : gltf.meshes) meshes.push_back(ReadMesh(mesh));
        ReadParts();
        for (const tinygltf::Skin& skin : gltf.skins) ReadSkin(skin);
        for (const tinygltf::Animation& animation : gltf.animations) model.clips.push_back(ReadClip(animation));
        return std::move(model);
    }

private:
    // ---- meshes ----

    std::vector<Submesh> ReadMesh(const tinygltf::Mesh& mesh) {
        std::vector<Submesh> submeshes;
        for (const tinygltf::Primitive& primitive : mesh.primitives) {
            if (primitive.mode != TINYGLTF_MODE_TRIANGLES) throw std::invalid_argument("a mesh is not of triangles");
            const Material material = primitive.material < 0
                                          ? Material{.shader = &shaders::toy, .blend = Blend::None}
                                          : MaterialOf(GltfFile::At(gltf.materials, primitive.material, "material"));
            std::vector<MeshVertex> vertices = ReadVertices(primitive, material.blend);
            std::vector<std::uint32_t> indices = ReadIndices(primitive, vertices.size());
            submeshes.push_back({std::make_shared<TriangleMesh>(std::move(vertices), std::move(indices)), material});
        }
        return submeshes;
    }

    std::vector<std::uint32_t> ReadIndices(const tinygltf::Primitive& primitive, std::size_t vertexCount) {
        std::vector<std::uint32_t> indices;
        if (primitive.indices < 0) {
            indices.resize(vertexCount);
            std::iota(indices.begin(), indices.end(), 0);
            return indices;
        }
        for (const float index : file.Numbers(primitive.indices, 1)) indices.push_back(static_cast<int>(index));
        return indices;
    }

    std::vector<MeshVertex> ReadVertices(const tinygltf::Primitive& primitive, Blend blend) {
        if (!primitive.attributes.contains("POSITION")) throw std::invalid_argument("a mesh has no positions");
        std::vector<MeshVertex> vertices;
        const auto read = [&](const char* attribute, int width, auto set) {
            const auto accessor = primitive.attributes.find(attribute);
            if (accessor == primitive.attributes.end()) return;
            const std::vector<float> numbers = file.Numbers(accessor->second, width);
            if (vertices.empty()) vertices.resize(numbers.size() / width);
            if (numbers.size() != vertices.size() * width)
                throw std::invalid_argument(std::string(attribute) + " has another number of vertices");
            for (std::size_t i = 0; i < vertices.size(); ++i) set(vertices[i], &numbers[i * width]);
        };
        read("POSITION", 3, [](MeshVertex& vertex, const float* at) { vertex.position = Mirrored(at); });
        read("NORMAL", 3, [](MeshVertex& vertex, const float* at) { vertex.normal = Mirrored(at); });
        read("TEXCOORD_0", 2, [](MeshVertex& vertex, const float* at) { vertex.uv = vertex.uv2 = {at[0], at[1]}; });
        read("TEXCOORD_1", 2, [](MeshVertex& vertex, const float* at) { vertex.uv2 = {at[0], at[1]}; });
        const auto colors = primitive.attributes.find("COLOR_0");
        const bool hasAlpha = colors != primitive.attributes.end() && file.WidthOf(colors->second) == 4;
        read("COLOR_0", hasAlpha ? 4 : 3, [&](MeshVertex& vertex, const float* at) {
            SetColor(vertex, ShownColor(at[0], at[1], at[2], hasAlpha ? at[3] : 1), blend);
        });
        read("JOINTS_0", 4, [&](MeshVertex& vertex, const float* at) {
            std::transform(at, at + 4, vertex.joints.begin(), [&](float joint) { return CheckedJoint(joint); });
        });
        read("WEIGHTS_0", 4, [](MeshVertex& vertex, const float* at) {
            std::transform(at, at + 4, vertex.weights.begin(), Rgba::Byte);
        });
        return vertices;
    }

    static void SetColor(MeshVertex& vertex, Color color, Blend blend) {
        const bool isSolid = blend == Blend::None;
        vertex.color = Rgba(isSolid ? color.WithAlpha(1) : color).Multiplied();
        vertex.emission = isSolid ? 1 - color.a : 0;
    }

    std::uint8_t CheckedJoint(float joint) const {
        const std::size_t count = gltf.skins.empty() ? 1 : std::min(gltf.skins[0].joints.size(), mostJoints);
        if (joint < 0 || joint >= count) throw std::invalid_argument("a vertex hangs on a joint that is not there");
        return static_cast<std::uint8_t>(joint);
    }

    // ---- the tree ----

    // What no root leads to hangs in a cycle.
    void ReadParts() {
        constexpr std::size_t mostNodes = 10'000;
        if (gltf.nodes.size() > mostNodes) throw std::invalid_argument("it has too many nodes");
        std::vector<bool> hasParent(gltf.nodes.size());
        for (const tinygltf::Node& node : gltf.nodes)
            for (const int child : node.children) {
                GltfFile::At(gltf.nodes, child, "node");
                if (hasParent[child]) throw std::invalid_argument("a node has two parents");
                hasParent[child] = true;
            }
        partOfNode.resize(gltf.nodes.size());
        for (int node = 0; node < std::ssize(gltf.nodes); ++node)
            if (!hasParent[node]) ReadBranch(node, Model3D::none, 0);
        if (model.parts.size() != gltf.nodes.size()) throw std::invalid_argument("a node is its own ancestor");
    }

    void ReadBranch(int index, int parent, int depth) {
        constexpr int deepest = 64;
        if (depth > deepest) throw std::invalid_argument("its nodes are nested too deeply");
        const tinygltf::Node& node = gltf.nodes[index];
        const int own = partOfNode[index] = static_cast<int>(model.parts.size());
        Model3D::Part part{node.name, parent, PoseOf(node), {}, node.skin >= 0, JsonOf(node.extras)};
        if (node.mesh >= 0) part.submeshes = GltfFile::At(meshes, node.mesh, "mesh");
        if (part.isSkinned) GltfFile::At(gltf.skins, node.skin, "skin");
        file.Spend(part.submeshes.size() * sizeof(Submesh));
        model.parts.push_back(std::move(part));
        for (const int child : node.children) ReadBranch(child, own, depth + 1);
    }

    void ReadSkin(const tinygltf::Skin& skin) {
        if (skin.joints.empty() || skin.joints.size() > mostJoints)
            throw std::invalid_argument("its skin has no joints, or too many");
        const std::vector<float> matrices = file.Numbers(skin.inverseBindMatrices, 16);
        if (matrices.size() < 16 * skin.joints.size()) throw std::invalid_argument("a joint has no bind matrix");
        for (const int node : skin.joints) {
            const Transform inverseBind = MirroredMatrix(&matrices[16 * model.joints.size()]);
            model.joints.push_back({GltfFile::At(partOfNode, node, "joint"), inverseBind});
        }
    }

    // ---- clips ----

    ModelClip ReadClip(const tinygltf::Animation& animation) {
        ModelClip clip{.name = animation.name, .tracks = {}};
        for (const tinygltf::AnimationChannel& channel : animation.channels) {
            clip.tracks.push_back(ReadTrack(channel, GltfFile::At(animation.samplers, channel.sampler, "sampler")));
            clip.seconds = std::max(clip.seconds, clip.tracks.back().times.back());
        }
        return clip;
    }

    ModelClip::Track ReadTrack(const tinygltf::AnimationChannel& channel, const tinygltf::AnimationSampler& sampler) {
        using Property = ModelClip::Track::Property;
        ModelClip::Track track{.joint = GltfFile::At(gltf.nodes, channel.target_node, "node").name,
                               .property = PropertyOf(channel.target_path),
                               .isStepped = sampler.interpolation == "STEP",
                               .times = file.Numbers(sampler.input, 1),
                               .values = {}};
        file.Spend(track.joint.size());
        const int width = track.property == Property::Rotation ? 4 : 3;
        const std::vector<float> numbers = file.Numbers(sampler.output, width);
        if (numbers.size() != track.times.size() * width || !std::ranges::is_sorted(track.times))
            throw std::invalid_argument("the keys of a clip do not fit their times");
        for (std::size_t i = 0; i < numbers.size(); i += width)
            track.values.push_back(KeyOf(&numbers[i], track.property));
        return track;
    }

    static ModelClip::Track::Property PropertyOf(const std::string& path) {
        using enum ModelClip::Track::Property;
        if (path == "translation") return Translation;
        if (path == "rotation") return Rotation;
        if (path == "scale") return Scale;
        throw std::invalid_argument("a clip changes something other than a joint's place");
    }

    static ModelClip::Track::Value KeyOf(const float* numbers, ModelClip::Track::Property property) {
        using enum ModelClip::Track::Property;
        if (property == Rotation) return std::bit_cast<ModelClip::Track::Value>(MirroredRotation(numbers));
        return {property == Translation ? -numbers[0] : numbers[0], numbers[1], numbers[2], 0};
    }

    GltfFile file;
    const tinygltf::Model& gltf = file.content;
    std::vector<std::vector<Submesh>> meshes;
    std::vector<int> partOfNode;
    Model3D model;
};

}  // namespace

Model3D ReadModel(std::string_view file) { return ModelReader(file).Read(); }

}  // namespace Engine
