// Guides a child who cannot read through the tutorial, the home world and Mivo's house: after a pause a hand points at
// what is next. It also keeps the backpack away until there is a use for it, and brings Mivo in on the first visit at
// home.
#pragma once

#include "junior/island/area_manager.h"

namespace Kelmo::Junior {

class TutorialWorldManager : public JuniorComponent {
    DESCRIBED
public:
    void SetAreaManager(AreaManager&);  // the rooms of Mivo's house have none

private:
    void OnEnabled() override;
    void OnStarted() override { CreateHand(); }
    void CheckWorldState();

    void CreateHand();
    void DeletePointer();
    void RequestGuide(ElementBehaviourManager&);
    void AssignHandGuideWithDelay(const Ref<ElementBehaviourManager>& target);
    void GuideToNewcomer(const Ref<ElementBehaviourManager>&);
    void PointAt(Ref<ElementBehaviourManager> target);
    void GuideAfter(float delay, std::function<void()>);
    void StopHandGuide();  // one that is there already stays
    void HandleGrab(const ElementBehaviour&);
    void GuideToThrow(const Ref<ElementBehaviourManager>& thing, float delay);
    void ShowHowToThrow(const Ref<ElementBehaviourManager>& thing);

    void ToggleBackpackStateBasedOnAreas();
    void HandleLatestSignpostSpawn(Area&);
    void HandleOnInteractedWithLatestSignpost();
    void HandleAreaCompleted();
    void HandleWorldCompleted();

    void HideMivo(ElementBehaviourManager&);
    void IntroduceMivo();
    void PlaceMivoBeyondPortal();

    Ref<AreaManager> areaManager;
    Ref<ElementBehaviourManager> handPointer, latestPortal;
    Ref<Sequence> sequence;  // until the hand comes
    Ref<ElementBehaviourManager> mivo;
    bool hasPickedUp = false, mivoIntroduced = false;
};

}  // namespace Kelmo::Junior
