// An answer that rises through the bath, swaying, until it is popped or has left at the top.
#pragma once

#include "engine/scene/pointer.h"
#include "questions/answers/bubble_content.h"
#include "questions/extreme/extreme_model.h"

namespace Kelmo::App::Mission {

// The bath as so many columns, and as many rows. Its middle is at (0, 0).
struct BubblePopperUnitManager {
    Vec2 canvasSize;
    int maxUnit = 1;

    Vec2 StartOf(int column) const;  // in the middle of the column, a row below the bottom
    int RowAt(float y) const;        // the top edge is row `maxUnit`
};

class Bubble : public BehaviourV2, public PressHandler {
    DESCRIBED
public:
    void ApplyModel(const Ref<BubbleModel>&, int column, const BubblePopperUnitManager&);
    void DestroyBubble() { node->Destroy(); }
    void StandAsRight();  // halfway up, where neither the question nor its explanation is
    bool IsAnswered() const { return isAnswered; }

    const Ref<BubbleModel>& Model() const { return model; }
    const Ref<BubbleContent>& Face() const { return content; }
    int Column() const { return column; }

private:
    void Dress();
    void InitializePhysics();
    void OnPhysicsStep(float seconds) override;
    void OnUpdate(float seconds) override;
    void OnPointerDown(Pointer&) override;
    void MoveTo(Vec2 place);
    void GiveUpColumn();

    Ref<BubbleContent> content;
    Ref<Animator> animator;
    Ref<Graphic> collider;
    std::vector<Ref<Node>> roundPieces, squarePieces;
    Ref<Node> rightMark, wrongMark;
    float mass = 1, sidewaysDrag = 0;
    float wiggleHertz = 2;

    Ref<BubbleModel> model;
    int column = 0;
    BubblePopperUnitManager units;
    Vec2 velocity;  // metres a second
    float wiggleForce = 0, oscStartPos = 0, age = 0;
    bool isAnswered = false;
};

}  // namespace Kelmo::App::Mission
