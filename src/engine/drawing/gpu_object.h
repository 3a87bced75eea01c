// Owns a texture, a buffer or the like of OpenGL.
#pragma once

#include <utility>

namespace Engine {

class GpuObject {
public:
    GpuObject() = default;
    GpuObject(void (*generate)(int, unsigned*), void (*remove)(int, const unsigned*)) : remove(remove) {
        generate(1, &name);
    }
    GpuObject(GpuObject&& other) noexcept : name(std::exchange(other.name, 0)), remove(other.remove) {}
    GpuObject& operator=(GpuObject other) noexcept {
        std::swap(name, other.name);
        std::swap(remove, other.remove);
        return *this;
    }
    ~GpuObject() {
        if (name) remove(1, &name);
    }

    unsigned operator*() const { return name; }
    explicit operator bool() const { return name != 0; }

private:
    unsigned name = 0;
    void (*remove)(int, const unsigned*) = nullptr;
};

}  // namespace Engine
