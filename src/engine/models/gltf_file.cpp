#include "engine/models/gltf_file.h"
#include "engine/objects/parse_json.h"

#include <cmath>
#include <cstring>
#include <limits>

namespace Engine {

// ---- the file ----

template <class Number>
static Number NumberAt(const void* bytes) {
    Number number;
    std::memcpy(&number, bytes, sizeof number);
    return number;
}

// What tinygltf would not survive: it recurses into any nesting, and believes the length of the second chunk.
static void CheckChunks(std::string_view bytes) {
    constexpr std::size_t largest = 32 << 20, header = 12, chunkHeader = 8;
    if (bytes.size() > largest) throw std::invalid_argument("it is too large");
    if (!bytes.starts_with("glTF")) throw std::invalid_argument("it is no binary glTF");
    std::string_view rest = bytes.substr(std::min(header, bytes.size()));
    for (bool isJson = true; isJson || !rest.empty(); isJson = false) {
        if (rest.size() < chunkHeader || NumberAt<std::uint32_t>(rest.data()) > rest.size() - chunkHeader)
            throw std::invalid_argument("it is cut short");
        const std::string_view chunk = rest.substr(chunkHeader, NumberAt<std::uint32_t>(rest.data()));
        if (isJson && IsJsonTooDeep(chunk)) throw std::invalid_argument("it is nested too deeply");
        rest.remove_prefix(chunkHeader + chunk.size());
    }
}

GltfFile::GltfFile(std::string_view bytes) {
    CheckChunks(bytes);
    tinygltf::TinyGLTF loader;
    loader.SetFsCallbacks({});  // it must not name other files
    loader.SetImageLoader([](auto...) { return true; }, nullptr);
    std::string fault, warning;
    try {
        const auto* const data = reinterpret_cast<const unsigned char*>(bytes.data());
        if (loader.LoadBinaryFromMemory(&content, &fault, &warning, data, static_cast<unsigned>(bytes.size()))) return;
    } catch (const std::exception& error) {
        fault = error.what();
    }
    throw std::invalid_argument("it is no proper glTF: " + fault.substr(0, fault.find('\n')));
}

// ---- its numbers ----

void GltfFile::Spend(std::size_t numbers) {
    if (numbers > numbersLeft) throw std::invalid_argument("it has too many numbers");
    numbersLeft -= numbers;
}

template <class Whole>
static float WholeNumberAt(const unsigned char* bytes, bool isNormalized) {
    const auto number = static_cast<float>(NumberAt<Whole>(bytes));
    return isNormalized ? std::max(number / static_cast<float>(std::numeric_limits<Whole>::max()), -1.0f) : number;
}

static float ComponentAt(const unsigned char* bytes, const tinygltf::Accessor& accessor) {
    switch (accessor.componentType) {
        case TINYGLTF_COMPONENT_TYPE_BYTE: return WholeNumberAt<std::int8_t>(bytes, accessor.normalized);
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE: return WholeNumberAt<std::uint8_t>(bytes, accessor.normalized);
        case TINYGLTF_COMPONENT_TYPE_SHORT: return WholeNumberAt<std::int16_t>(bytes, accessor.normalized);
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT: return WholeNumberAt<std::uint16_t>(bytes, accessor.normalized);
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT: return WholeNumberAt<std::uint32_t>(bytes, false);
        case TINYGLTF_COMPONENT_TYPE_FLOAT: return NumberAt<float>(bytes);
    }
    throw std::invalid_argument("an accessor has numbers of an unknown kind");
}

int GltfFile::WidthOf(int accessor) const {
    return tinygltf::GetNumComponentsInType(At(content.accessors, accessor, "accessor").type);
}

std::vector<float> GltfFile::Numbers(int index, int width) {
    const std::string name = "accessor " + std::to_string(index);
    const tinygltf::Accessor& accessor = At(content.accessors, index, "accessor");
    const int size = tinygltf::GetComponentSizeInBytes(accessor.componentType);
    if (WidthOf(index) != width || size <= 0 || accessor.sparse.isSparse)
        throw std::invalid_argument(name + " is of the wrong type");

    const tinygltf::BufferView& view = At(content.bufferViews, accessor.bufferView, "buffer view");
    const std::vector<unsigned char>& bytes = At(content.buffers, view.buffer, "buffer").data;
    const std::size_t itemSize = std::size_t(size) * width, stride = std::max(view.byteStride, itemSize);
    const auto longest = std::max({view.byteOffset, view.byteLength, accessor.byteOffset, accessor.count, stride});
    if (longest > bytes.size() || accessor.count == 0 || view.byteOffset + view.byteLength > bytes.size() ||
        accessor.byteOffset + (accessor.count - 1) * stride + itemSize > view.byteLength)
        throw std::invalid_argument(name + " reaches beyond its buffer");

    Spend(accessor.count * width);
    constexpr float largest = 1e7;  // also of an index, which is still exact as a float then
    std::vector<float> numbers(accessor.count * width);
    const unsigned char* const first = &bytes[view.byteOffset + accessor.byteOffset];
    for (std::size_t i = 0; float& number : numbers) {
        number = ComponentAt(first + i / width * stride + i % width * size, accessor);
        if (!(std::abs(number) <= largest)) throw std::invalid_argument(name + " has an absurd number");
        ++i;
    }
    return numbers;
}

}  // namespace Engine
