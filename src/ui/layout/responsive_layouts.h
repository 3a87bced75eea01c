// Layouts that differ between phones and tablets.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/screen_contracts.h"
#include "engine/canvas/layout.h"

namespace Kelmo {

// The answers of a question, in as many columns as look well.
class ResponsiveGridLayoutGroup : public BehaviourV2 {
    DESCRIBED
public:
    void CalculateGrid(float width, int answers);
    void UpdateGridSize();

private:
    int ColumnsFor(int answers) const;
    float CellWidth(float room, int answers) const;

    bool isTablet = false, isLandscape = false;
    Ref<Grid> layoutGroup;  // that of its own node, unless told otherwise
    bool hasAudio = false;  // leaves room for a speaker below each answer
    Vec2 cellSize;
    int constraintCount = 0;
    float spacing = 48;
    float padding = 192;  // of the width, which the grid does not use
};

// Other lengths for its node on a tablet.
class ResponsiveLayoutElement : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;

    Vec2 minimum{-1, -1}, preferred{-1, -1}, flexible{-1, -1};
    Ref<IScreenTemplateChooser> screenChooser;
};

// Other gaps for the column on its node.
class ResponsiveVerticalLayoutGroup : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;

    Edges padding;
    float spacing = 0;
    Ref<IScreenTemplateChooser> screenChooser;
};

// Other cells for the grid on its node.
class GridLayoutSizer : public BehaviourV2 {
    DESCRIBED
    void OnStarted() override;

    bool isTablet = false;
    Vec2 phoneCellSize, tabletCellSize;
};

}  // namespace Kelmo
