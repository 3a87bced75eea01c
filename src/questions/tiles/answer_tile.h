// The tile of an answer: it tells whether the child has picked it, and what became of that.
#pragma once

#include "engine/animation/particle_system.h"
#include "questions/tiles/answer_button_text.h"
#include "ui/buttons/bevel_animator.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

class AnswerTile : public BehaviourV2 {
    DESCRIBED
public:
    void Reset();
    void ShowAsOneOfSeveral() { pickMark->SetActive(true); }  // with a hole that fills once it is picked
    void ShowPicked(bool);
    void ShowPointerOver(bool);  // its words grow a little
    void ShowUnused(float seconds);  // it lies flat
    void ShowRight();
    void ShowWrong();
    void ShowMissed();   // right, but not picked
    void ShowNeutral();  // nobody tells whether it is right
    void ShowHeard(bool on) { light->SetActive(on); }  // it is being read aloud

    const Ref<AnswerButtonText>& Words() const { return text; }

private:
    void ShowMark(Node&);
    void AfterAwake() override;
    void OnDisabled() override { StopAnimations(); }
    const Ref<SkinModel>& OwnSkin() const { return Find(skins, segmentation->GetCurrentSegmentation())->skin; }
    void Raise(float seconds);
    void Judge(const char* skin, float seconds);
    void Scale(Tween);
    void AnimateSparkle();
    void StopAnimations();

    Ref<ISegmentationProvider> segmentation;
    std::vector<ColorSegment> skins;  // for as long as nobody has told what it is: one for each age
    Ref<AnswerButtonText> text;
    Ref<ParticleSystem> sparkles;
    Ref<Node> rightMark, wrongMark;
    Ref<Node> pickMark, pickPlug;  // in their place until then
    Ref<Node> halo, light;  // behind the tile; there may be none

    Ref<BevelAnimator> bevelAnimator;
    Ref<BevelSkinner> bevelSkinner;
    Ref<Sequence> scaling;
};

}  // namespace Kelmo
