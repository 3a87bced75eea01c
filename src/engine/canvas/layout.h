// Rows and columns: they place the active children of their node one after the other.
#pragma once

#include "engine/scene/component.h"

namespace Engine {

class RowOrColumn : public Component {
    DESCRIBED
protected:
    explicit RowOrColumn(Axis along) : along(along) {}

    float PreferredLength(Axis) const override;
    void PlaceChildren(Axis) override;

private:
    const Axis along;
    float spacing = 0;
    Vec2 padding;
};

class Row : public RowOrColumn {
    DESCRIBED
public:
    Row() : RowOrColumn(&Vec2::x) {}
};

class Column : public RowOrColumn {
    DESCRIBED
public:
    Column() : RowOrColumn(&Vec2::y) {}
};

}  // namespace Engine
