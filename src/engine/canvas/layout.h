// Rows, columns and grids: they place those children of their node that take part in the layout.
#pragma once

#include "engine/scene/node.h"

namespace Engine {

struct Wishes;

class LayoutGroup : public Component {
    DESCRIBED
public:
    Edges padding;
    Alignment alignment = Alignment::TopLeft;  // of children that leave room free

protected:
    float RoomInside(Axis) const;
    float StartOf(Axis, float length) const;  // where content of this length begins

private:
    void Join() final { node->ForgetPlaces(); }
};

// Each child gets its preferred length; when that is too much, they shrink together down to their
// minimum. What is left over goes to those that are flexible.
class RowOrColumn : public LayoutGroup {
    DESCRIBED
public:
    float spacing = 0;
    Vec2 expand;  // the least flexible share of every child: 0 leaves it at its preferred length

protected:
    RowOrColumn(Axis along, Vec2 expand) : expand(expand), along(along) {}

    float MinimumLength(Axis) const override;
    float PreferredLength(Axis) const override;
    void PlaceChildren(Axis) override;

private:
    Wishes WishesOfChildren(Axis) const;
    void PlaceOneAfterTheOther();
    void PlaceSideBySide(Axis);

    const Axis along;
};

class Row : public RowOrColumn {
    DESCRIBED
public:
    Row() : RowOrColumn(&Vec2::x, {0, 1}) {}
};

class Column : public RowOrColumn {
    DESCRIBED
public:
    Column() : RowOrColumn(&Vec2::y, {1, 0}) {}
};

// Cells of one size, row by row from the upper left.
class Grid : public LayoutGroup {
    DESCRIBED
public:
    Vec2 cell{100, 100};
    Vec2 spacing;
    int columns = 0;              // 0: as many as fit
    float tallest = 0;            // cells grow up to this height with their node
    bool centresLastRow = false;  // when it is not full

    int ColumnsThatFit() const;  // those that are given, or by its width

protected:
    float MinimumLength(Axis) const override;
    float PreferredLength(Axis) const override;
    void PlaceChildren(Axis) override;

private:
    int Count() const;
    float LengthOf(Axis, int cells) const;
    float CellHeight(int rows) const;
};

}  // namespace Engine
