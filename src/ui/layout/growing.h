// What grows with the room that there is.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/canvas/layout.h"
#include "engine/objects/event.h"

namespace Kelmo {

// Shows its node up to a third larger on an upright tablet, so that it is as high as a page on a phone.
class LargerWhenUpright : public BehaviourV2 {
    DESCRIBED
public:
    Event<> grown;  // or shrunk again: what is inside has another width

private:
    void OnEnabled() override { Grow(); }
    void OnResized() override { Grow(); }
    void Grow();
};

// Shows pages that are made for upright phones a third larger on all other screens, which have more units.
class LargerPage : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override { Grow(); }
    void FitNode(Axis) override { Grow(); }
    void Grow();

    bool isTablet = false;
};

// Holds the header above a question, as large as on any page; but on a phone on its side it gets so low that four
// answers fit below it. The question begins under it.
class AboveQuestion : public BehaviourV2 {
    DESCRIBED
public:
    void FitHeader(float height);

private:
    void AfterAwake() override { FitHeader(height); }
    void OnResized() override { FitHeader(height); }

    Ref<Node> question;
    float height = 0;  // of the header
    bool isTablet = false;
};

// Keeps its node below the header of a mission. Its template leaves the usual room; wide tablets have a lower header.
class BelowMissionHeader : public Component {
    DESCRIBED
public:
    static float Height(const Node&);

private:
    void FitNode(Axis) override;

    float room = 190;
};

// Stretches the cells of the grid on its node until its rows are as wide as the node.
class StretchedCells : public Component {
    DESCRIBED
public:
    int mostColumns = 100;
    int Columns() const;  // at its present width

private:
    void OnCreated() override;
    void FitNode(Axis) override;

    int columns = 0;   // 0: as many as fit
    float height = 0;  // of the cells; 0: they keep their shape
    Vec2 least;
};

// The columns of the grid on its node draw apart until they reach from edge to edge.
class SpreadColumns : public Component {
    DESCRIBED
    void OnCreated() override;
    void FitNode(Axis) override;

    float spacing = 0;
};

// A row in the middle of its node, for things that have a width of their own. They grow as wholes until they fill it;
// on a WideScreen, until each is as wide as a column.
class GrowingRow : public Row {
    DESCRIBED
    float PreferredLength(Axis) const override;
    void PlaceChildren(Axis) override;
    float Scale() const;
};

// Where the parent is low and wide, as on a phone on its side, two children stand beside each other: the row on its
// node takes the place of the column.
class RowWhereLow : public Component {
    DESCRIBED
    void OnResized() override;
};

}  // namespace Kelmo
