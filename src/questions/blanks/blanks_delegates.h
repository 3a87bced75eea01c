// What chips and their places look like when they are the words of a sentence.
#pragma once

#include "engine/animation/animator.h"
#include "engine/drawing/picture.h"
#include "questions/drag/drop_item.h"
#include "ui/effects/round_bevel_effect.h"
#include "ui/skins/segment_colors.h"

namespace Kelmo::App::Mission {

class FillInBlanksDragItemDelegate : public BehaviourV2, public IDragItemDelegate {
    DESCRIBED
public:
    void ApplyModel(const DragItemModel&) override;  // as wide as its word
    void ApplyModel(const DragItemModel&, float width, float height) override;
    void UpdateState(AnsweredState) override;
    void Appear() override { animator->SetBool("HasAppeared", true); }
    void OnValidDrop() override;

private:
    void AfterAwake() override { animator = node->Get<Animator>(); }
    void Paint(Color face, Color ink);
    Color OwnOf(const std::vector<ColorSegment>&) const;  // of the child's age

    Ref<Text> text;
    Ref<Picture> image;
    Ref<RoundBevelEffect> edge;
    Ref<Node> rightMark, wrongMark;
    Ref<ISegmentationProvider> segmentation;
    Color neutralColor, incorrectColor, correctColor, correctedColor;
    std::vector<ColorSegment> placedColors, inkColors;
    Ref<Animator> animator;
    bool isJudged = false;
};

class FillInBlanksDropItemDelegate : public BehaviourV2, public IDropItemDelegate {
    DESCRIBED
public:
    void ApplyModel(const Ref<DropItemModel>&, int index) override;
    void SetReceiving() override { Paint(recieving, recievingRim); }
    void StopReceiving() override;

private:
    void Paint(Color ground, Color rim);

    Ref<Picture> background;  // of a gap
    Ref<Node> underline;
    Ref<Text> text;
    Ref<ISegmentationProvider> segmentation;
    Ref<KelmoColors> kelmoColors;
    Color recieving, recievingRim;
    SegmentedKelmoColor notRecieving, notRecievingRim;
};

}  // namespace Kelmo::App::Mission
