// The bubble at the gem counter: tells, also aloud, how gems are earned and how far the child is with the next one.
#pragma once

#include "core/builders/laizy_component.h"
#include "engine/canvas/groups.h"
#include "home/gems/gem_section.h"
#include "home/player/player_data_model.h"
#include "net/storage/player_pref_manager.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo::UI {

namespace TooltipSignals {
inline constexpr Command<> cmd_Open_Tooltip{"cmd://tooltip/open"};
inline constexpr Command<> cmd_Close_Tooltip{"cmd://tooltip/close"};
}  // namespace TooltipSignals

class Tooltip : public BehaviourV2 {
    DESCRIBED
public:
    void SetArrowTransform(const Ref<Node>& pointedAt) { target = pointedAt; }
    void ApplyModel(const Ref<TooltipModel>&);
    void CloseTooltip();

private:
    void AfterAwake() override;
    void OnResized() override;
    void OnUpdate(float seconds) override;
    void OnDisabled() override;

    void SetArrowPosition();
    void ShowTexts();
    void ShowGems();
    void ShowButton();
    void Reveal();
    void AnimationComplete();
    Routine Speak();
    Sequence& MoveEdge(float bottom, float delay);

    Ref<PlayerDataModel> player;
    Ref<PlayerPrefManager> preferences;
    Ref<Text> header, content;
    LaizyComponent ctaButton, calendarItem;
    Ref<Picture> veil;
    Ref<App::Mission::GemSection> gemSection;
    Ref<RectMask> rectMask2D;  // its padding hides the bubble
    Ref<Node> arrowTransform, bubble, target;

    Ref<TooltipModel> model;
    Ref<KelmoButtonContent> button;
    bool hasOpenedByItself = false;
    bool showVeilAndCta = false;  // when it does so for the first time
    Ref<RoutineJob> audio;
    Ref<Sequence> maskAnimation, veilAnimation;
};

}  // namespace Kelmo::UI
