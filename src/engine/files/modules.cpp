#include "engine/files/modules.h"

#include <dlfcn.h>

#include <filesystem>
#include <stdexcept>

namespace Engine {

void* FindSymbol(const std::string& module, const char* name) {
    const auto file = std::filesystem::read_symlink("/proc/self/exe").replace_filename(module + ".so");
    void* const loaded = dlopen(file.c_str(), RTLD_NOW);
    void* const symbol = loaded ? dlsym(loaded, name) : nullptr;
    if (!symbol) throw std::runtime_error(dlerror());
    return symbol;
}

}  // namespace Engine
