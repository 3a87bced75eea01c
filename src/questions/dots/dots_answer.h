// Half of a pair: a tile with a peg on the side that faces the other halves. A wire belongs to the one it begins at.
#pragma once

#include "core/behaviour_v2.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/animation/particle_system.h"
#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "engine/text/text.h"
#include "questions/dots/constrained_wire.h"
#include "questions/memory/memory_model.h"

namespace Kelmo::App::Mission {

class ConnectTheDotsAnswer : public BehaviourV2, public ClickHandler, public DragHandler, public HoverHandler {
    DESCRIBED
public:
    void ApplyModel(const Ref<MemoryItemModel>&, bool isInRow);
    MemoryItemModel& Model() const { return *model; }
    bool HasWords() const { return label->node->IsSwitchedOn(); }
    float GetFontSize() const { return label->Layout().size; }  // in which the words fit, as of the last layout
    void SetFontSize(float size) { label->style.size = size; }
    bool IsLeft() const { return model->pairOrder == 0; }  // or above
    bool IsCorrectlyAnswered() const { return model->isCorrectlyAnswered(); }

    Ref<Node> Dot() const { return *lineAnchor->node; }
    void SetWireReference(const Ref<ConstrainedWire>& held) { wire = held; }
    void DropWire();

    void AnimateDropzone() { FadeDropzone(true); }
    void ResetDropzone() { FadeDropzone(false); }
    void SetActive();  // free to be joined
    void SetCorrect();
    void SetIncorrect();
    void SetCorrected();
    void DisableTapsWhenCheckingAnswers(bool isChecking) { isCheckingAnswer = isChecking; }

private:
    void OnClick(Pointer&) override;
    void OnBeginDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override;
    void OnPointerEnter(Pointer&) override;
    void OnPointerExit(Pointer&) override;
    bool IsLocked() const { return isCheckingAnswer || IsCorrectlyAnswered(); }
    void Send(const Command<Ref<ConnectTheDotsAnswer>>&);  // and speaks

    void Face(Vec2 direction);
    void FadeDropzone(bool isLit);
    void ShowState(EKelmoColor, const Ref<Node>& mark, Color outline);

    Ref<KelmoColors> colors;
    Ref<Node> tile, peg, imageContainer, rightMark, wrongMark;
    Ref<Picture> image, lineAnchor, dropZone, light;
    Ref<Text> label;
    Ref<ParticleSystem> sparkle;
    Ref<AudioClip> draggingSound;

    Ref<MemoryItemModel> model;
    Ref<ConstrainedWire> wire;
    Ref<Sequence> fade;
    bool isCheckingAnswer = false;
    bool isDrawing = false;  // a drag that began while it was locked draws nothing
};

}  // namespace Kelmo::App::Mission
