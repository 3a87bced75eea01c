// Makes one thing of the flat parts below it: nothing else is drawn between them. They follow each other by their
// `drawOrder`, and then as they do in the tree.
#pragma once

#include "engine/scene/component.h"

namespace Engine {

class SortingGroup : public Component {
    DESCRIBED
    void BeginDrawing(Painter&) override;
    void EndDrawing(Painter&) override;
};

}  // namespace Engine
