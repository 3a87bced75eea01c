// A binary glTF file, whose numbers can be asked for safely. Everything here throws std::invalid_argument at a fault.
#pragma once

#include <tiny_gltf.h>

#include <stdexcept>
#include <string_view>

namespace Engine {

class GltfFile {
public:
    explicit GltfFile(std::string_view bytes);

    // `width` numbers for each item of an accessor, one item after the other.
    std::vector<float> Numbers(int accessor, int width);
    int WidthOf(int accessor) const;

    // Counts what is made of the file. Many uses of one accessor could fill the memory from a small one.
    void Spend(std::size_t numbers);

    template <class Item>
    static const Item& At(const std::vector<Item>& items, int index, const char* what) {
        if (index < 0 || index >= std::ssize(items))
            throw std::invalid_argument(std::string("there is no ") + what + " " + std::to_string(index));
        return items[index];
    }

    tinygltf::Model content;

private:
    std::size_t numbersLeft = 16 << 20;
};

}  // namespace Engine
