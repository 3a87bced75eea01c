// One piece of a jigsaw: it flies to its place on the table, and then follows the finger together with all pieces that
// it has been joined to. Its node is a unit square, scaled to the size of the piece.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "engine/scene/pointer.h"
#include "questions/jigsaw/puzzle_groups.h"

namespace Kelmo::App::Mission {

namespace PuzzleSignals {
inline constexpr Command<> cmd_PieceShuffleEnd{"cmd://puzzle-game/piece-shuffle-end"};
}

class PuzzleItem : public BehaviourV2, public PressHandler, public DragHandler {
    DESCRIBED
public:
    void InitSiblings(int index, int stride, const PuzzlePieces&);  // while the picture is still whole
    void SetAnimatedDestination(Vec2);
    void CenterAll();
    void HighLight();

    bool IsGrouped() const { return groupId != 0; }
    bool IsLifted() const { return originalscale > 0 && node->scale.x > originalscale; }
    bool isPuzzleCompleted() const;

    Node* tableRect = nullptr;
    const PuzzlePieces* PiecesList = nullptr;       // all of them
    std::vector<PuzzleSlaveSibling> SlaveSiblings;  // left, right, below, above
    int groupId = 0;
    bool isInitializing = true;  // then it takes no touches
    std::function<void()> OnPuzzleCompleted;

private:
    static constexpr float ANIMATIONSPEED = 10;

    void OnStarted() override;
    void OnUpdate(float seconds) override;

    void OnPointerDown(Pointer&) override;
    void OnPointerUp(Pointer&) override { Lift(false); }
    void OnBeginDrag(Pointer&) override;
    void OnDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override;

    PuzzlePieces Group();  // itself, if it is alone
    void Lift(bool on);
    void RaiseGroup();
    void AnimateGroup();
    void PlaySound(std::string_view name);

    // All on the stage.
    Rect GetBounds();
    Vec2 ProcessPositionToInsideScreen(const Pointer&);
    void UpdateAllPositions(Vec2 position);
    void UpdateOtherPositions(Vec2 difference);

    bool Snap() { return IsGrouped() ? SnapGroup() : SnapItem(); }
    bool SnapItem();
    bool SnapGroup();

    Ref<Animator> animator;
    Vec2 destinationPosition;
    bool animate = false;
    float originalscale = 0;
};

int TouchCount(const Stage&);

}  // namespace Kelmo::App::Mission
