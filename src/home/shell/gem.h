// A gem that has been earned: it comes out of the counter and flies into a tab.
#pragma once

#include "core/utilities/kelmo_colors.h"
#include "home/shell/navigation_button_tab.h"

namespace Kelmo::UI {

class Gem : public BehaviourV2 {
    DESCRIBED
public:
    void AnimateToTab(const Node& start, const Ref<NavigationButtonTab>& tab, const Ref<Text>& counter);

private:
    void OnDisabled() override;
    void Arrive();
    void CalmCounter();

    Ref<KelmoColors> colors;
    Ref<SkinModel> skinModel;  // of the tab while it arrives
    EKelmoColor newGemColor = EKelmoColor::KelmoJRNeon, whiteGemColor = EKelmoColor::KelmoJRVeryDark;  // of the counter

    Ref<NavigationButtonTab> target;
    Ref<Text> gemText;
    Ease firstBounce = ease::OutBack;
    Ref<Sequence> flight;
};

}  // namespace Kelmo::UI
