// Stands on the main canvas and tells when it has another size.
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/scene/component.h"

namespace Kelmo {

class CanvasSizeNotifier : public Component {
    DESCRIBED
public:
    Event<> OnCanvasResized;

private:
    void OnResized() override { OnCanvasResized(); }
};

}  // namespace Kelmo
