// Makes the squares as large as the room allows: above the numpad or beside it, wherever they are larger.
// Kelmo gets what is left.
#pragma once

#include "questions/mathgrid/grid_view.h"

namespace Kelmo::App::Mission {

class MathGridPage : public BehaviourV2 {
    DESCRIBED
    void MakeRoom(Vec2 taken);
    void BringNumpad() { MakeRoom({}); }
    void PlaceChildren(Axis) override;
    void PlaceAbovePad(float foot);
    void PlaceBesidePad(Vec2 room);
    Vec2 PaperSize(Vec2 most) const;

    Ref<GridView> grid;
    Ref<Node> paper, pad, mascot;
    Ref<Node> sheet;  // behind the numpad, from edge to edge

    Ref<Sequence> movement;
    float sunk = 0;  // 1 when a numpad below the squares is out of sight
};

}  // namespace Kelmo::App::Mission
