// The build grid as the child sees it: its cells, how it comes and goes, and the show for a finished pattern.
#pragma once

#include "engine/canvas/groups.h"
#include "engine/drawing/picture.h"
#include "junior/building/grid_controller.h"

namespace Kelmo::Junior {

class GridManager : public JuniorComponent {
    DESCRIBED
public:
    // The middle part of a grid: its first cell, and the one beyond its last.
    static std::pair<Cell, Cell> VisibleWindow(Cell maxBounds, Cell minBounds);

    Ref<GridCellDropTarget> CheckClosestCell(const Node& dragged) const;  // of the free ones that it nearly touches

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

    void InitGridForInitialSize();
    void SetupGrid();
    void UpdateVisibleCells();
    void OnBlockAdded(const GridBlockEntry&);
    void OnBlockRemoved(const GridBlockEntry&);

    void EnableGrid();
    void DisableGrid();
    void TakeInput(bool on) { canvasGroup->interactable = canvasGroup->blocksTouches = on; }

    void OnPatternMatch(const PatternMatchEvent&);
    void ReadOut(const PatternMatchEvent&);
    float AddReading(const GridBlockEntry&, float at);
    void CreationAnimation(const PatternMatchEvent&);
    void FinishCreation(const PatternMatchEvent&);
    void TryRemovePatternEntries(const GridEntries&);

    Ref<Node> gridTransform;
    Ref<CanvasGroup> canvasGroup, animationHolder;
    Ref<Picture> gridBackground;

    Cell gridMaxBounds;
    std::map<Cell, Ref<GridCellDropTarget>> gridMap;
    std::vector<Ref<GridCellDropTarget>> availableCells;
    Ref<Sequence> sequence, patternMatchSequence;
};

}  // namespace Kelmo::Junior
