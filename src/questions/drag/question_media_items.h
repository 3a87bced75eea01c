// What chips and their places look like when they are cards with a picture or a word.
#pragma once

#include "engine/animation/animator.h"
#include "questions/drag/drop_item.h"
#include "questions/tiles/card_face.h"
#include "ui/skins/segmentation.h"

namespace Kelmo::App::Mission {

class QuestionMediaDragItem : public BehaviourV2, public IDragItemDelegate {
    DESCRIBED
public:
    void ApplyModel(const DragItemModel&) override;
    void ApplyModel(const DragItemModel&, float width, float height) override;
    void UpdateState(AnsweredState) override;
    void Appear() override { animator->SetBool("HasAppeared", true); }
    void OnValidDrop() override;
    void OnBeginDrag() override { pressAnimator->SetTrigger("PointerDown"); }
    void OnEndDrag() override { pressAnimator->SetTrigger("PointerCancel"); }

private:
    void Dress(std::span<const ColorSegment> skins);

    Ref<ISegmentationProvider> segmentation;
    std::vector<ColorSegment> looseSkins, placedSkins;
    Ref<CardFace> imageAnswer;
    Ref<Animator> animator, pressAnimator;
    Ref<Picture> border;
    Ref<Node> rightMark, wrongMark;
    Color correctColor, wrongColor;
};

class QuestionMediaDropItem : public BehaviourV2, public IDropItemDelegate {
    DESCRIBED
public:
    void ApplyModel(const Ref<DropItemModel>&, int index) override;
    void SetReceiving() override { activeTargetImage->SetActive(true); }
    void StopReceiving() override { activeTargetImage->SetActive(false); }

private:
    Ref<CardFace> imageAnswer;
    Ref<Node> activeTargetImage;  // the light in the gap
};

}  // namespace Kelmo::App::Mission
