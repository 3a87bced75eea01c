// The build grid: whether it is open, what lies on it, and the element that a finished pattern turns into.
// Its view is the scene's GridManager.
#pragma once

#include "junior/building/pattern_controller.h"
#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

class GridCellDropTarget : public Component {
    DESCRIBED
public:
    Cell GridPos;
};

// Whoever presents a match calls both actions, in this order.
struct PatternMatchEvent {
    GridEntries entries;
    std::function<void()> immediateAction;  // closes the grid
    std::function<void()> finalAction;      // takes the blocks off it and creates the element
    Ref<AudioClip> audioClip;               // says what has been built; may be null
};

class GridController : public Service {
public:
    using Service::Service;

    static constexpr float GridCellSize = 132;
    Cell GridMaxBounds() const;  // how many cells there are
    Cell GridMinBounds() const;  // and how many of them are shown

    void EnableGridAndBuildMode();
    void OpenGrid();  // even one that is disabled, and without the camera
    void CloseGrid();
    bool IsGridOpen = false;
    bool IsGridDisabled = false;

    bool TryAddBlock(const GridBlockEntry&);  // not on a cell that is taken
    void RemoveBlock(const GridBlockEntry&);
    void RemoveBlockEntries(const GridEntries&);
    void ResetGrid();
    void LoopThroughEntries(const std::function<void(const GridBlockEntry&)>& action) const;

    // With what the backpack holds, which includes the blocks on the grid.
    bool CanPatternBeMade(const Pattern&) const;
    bool CanMakeSinglePattern() const;

    void CreateElement(const ElementTemplate*);  // appears over the main character and drops to the ground

    // From the view, while there is one.
    Ref<Node> GridTransform;
    std::function<Ref<GridCellDropTarget>(const Node& dragged)> CheckClosestCell;

    Event<> OnBackpackTapped;
    Event<> OnGridOpened, OnGridClosed;  // the grid counts as closed during both
    Event<const GridBlockEntry&> OnBlockAdded, OnBlockRemoved;
    Event<const PatternMatchEvent&> OnPatternMatch;
    Event<ElementBehaviourManager&> OnElementCreated;

private:
    void TryMakePattern();
    Vec3 SpawnPoint() const;
    void MakeRoomFor(const ElementBehaviourManager&) const;
    void FinishCreation(const Ref<ElementBehaviourManager>&);

    GridEntries entries;  // in the order in which they were laid
    Ref<Sequence> createElementSequence;
};

}  // namespace Kelmo::Junior
