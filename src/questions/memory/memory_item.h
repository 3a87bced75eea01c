// One card. What there is to see of it, its body, leaves it for a layer above the others while it turns, and for the
// collection when its pair has been found.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/particle_system.h"
#include "questions/memory/memory_model.h"
#include "questions/tiles/card_face.h"

namespace Kelmo::App::Mission {

class MemoryItem : public BehaviourV2 {
    DESCRIBED
public:
    struct Places {
        Ref<Node> moveStage;         // where found pairs are shown
        Ref<Node> flipStage;         // where cards turn
        Ref<Node> collectionButton;  // where found pairs fly
    };

    void ApplyModel(const Ref<MemoryItemModel>&, const Places&);  // deals it
    void SetSize(float);
    void WhenClicked();
    void ShowResult(bool correct, bool positionLeft);
    void MoveStageCard() { content->MoveTo(*places.moveStage); }
    void Collect(Node& grid);
    void KillAnimation();  // what is under way ends soon

    const Ref<MemoryItemModel>& Model() const { return model; }
    const Ref<CardFace>& Face() const { return cardFace; }

private:
    void AfterAwake() override;
    void OnDisabled() override;
    void FlipToFront(Sequence& sequence) { Turn(sequence, true); }
    void FlipToBack(Sequence& sequence) { Turn(sequence, false); }
    void Turn(Sequence&, bool toFront);
    void TurnAboveOthers(Sequence&, bool toFront);
    void FlipStageCard() { content->MoveTo(*places.flipStage); }
    void ResetStageCard();
    void ShowSelectFeedback(Sequence&);
    Vec2 CalculateCardPos(bool isLeft) const;  // beside the other one of its pair
    void ShowBorder(Sequence&, Color);
    void StashResult();
    void ResetResult();
    void Stash();

    Ease bounceCurve = ease::OutBack;
    Color feedbackColor, correctColor, wrongColor, noColor;
    Ref<Node> content;  // the body
    Ref<Picture> feedBackBorderImage;
    Ref<CardFace> cardFace;
    LaizyComponent backImage;
    Ref<ParticleSystem> sparkles;

    Ref<MemoryItemModel> model;
    Places places;
    bool locked = false;         // takes no taps
    bool animationDone = false;  // it has been collected
    bool positionLeft = false, isCorrectlyAnswered = false;
    Ref<Sequence> cardStartSequence, cardClickedSequence, cardResetSequence, cardStashSequence;
};

}  // namespace Kelmo::App::Mission
