// For components that give their node children as they are prepared, which the rest of a template may then name.
#pragma once

namespace Engine {

struct ChildMaker {
    virtual void MakeChildren() = 0;  // also asked when a template is only checked
};

}  // namespace Engine
