// Somebody on the corner of a picture: never on what it shows, smaller where that leaves little room, and away where it
// leaves none.
#pragma once

#include "core/engine.h"
#include "engine/drawing/picture.h"

namespace Kelmo {

class BesidePicture : public Component {
    DESCRIBED
private:
    void OnCreated() override { widest = -node->Offsets().min.x; }
    void OnUpdate(float) override;
    float RoomBeside() const;

    Ref<Picture> picture;  // Inside its own node
    float widest = 0;      // from the picture's edge inwards
};

}  // namespace Kelmo
