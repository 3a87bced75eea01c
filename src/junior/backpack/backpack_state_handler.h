// The backpack in the corner of a world: empty, full and pulsing, or open. It says how far the child is.
#pragma once

#include "engine/drawing/picture.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

class BackpackStateHandler : public JuniorComponent {
    DESCRIBED
public:
    void ToggleBackpackState(bool shown) { node->SetActive(shown); }

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void OnGridOpened();
    void UpdateBackpackVisual();
    void UpdateBackpackVisualAndAudio();
    bool CanMakeNewestPattern() const;
    Routine CallTheChild();
    void AnimateBackpack();
    void StopBackpackAnimation();
    Routine TellHowToBuild();
    void PlayBackpackLine();
    void PlayNextOf(const std::string& selector, const Component* target = nullptr);
    void ResetAudioClipSelectors();

    Ref<Picture> backpackVisual;
    Ref<Sprite> backpackEmptySprite, backpackFullSprite, backpackOpenSprite;
    Ref<Sequence> backpackTween;
    Ref<RoutineJob> call;
    bool isBackpackFull = false;
    bool canMakeNewestPattern = false;
};

}  // namespace Kelmo::Junior
