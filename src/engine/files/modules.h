// Large libraries that are seldom needed lie in modules beside the program, so that they cost nothing at its start.
#pragma once

#include <string>

namespace Engine {

// Loads the module when it is first asked for, for good. Any thread may ask. Throws std::runtime_error.
void* FindSymbol(const std::string& module, const char* name);

template <class Function>
Function* FindInModule(const std::string& module, const char* name) {
    return reinterpret_cast<Function*>(FindSymbol(module, name));
}

}  // namespace Engine
