// The gems of this week: answers fill one after the other, and the child hears when the next ones can be earned.
#pragma once

#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "home/gems/gem_calendar_section.h"
#include "home/gems/gem_state_component.h"
#include "ui/containers/section.h"

namespace Kelmo::App::Mission {

class GemSection : public BehaviourV2, public ISection {
    DESCRIBED
public:
    void ApplyModel(const GemSectionModel&);
    void EnteringDone(std::function<void()> finishedAnimationCallback) override;
    float Growth() const { return growth; }  // in its animation, when a gem becomes full

private:
    void ShowCalendar(bool on);
    void ShowMessage(bool on);
    void ShowAim();
    void SayAim();
    void ShareRow();
    float HeightWithMessage() const;
    void OnResized() override { SayAim(); }
    void InvokePostAnimation();
    void FinishAnimation();

    Ref<Babel> babel;
    Ref<Node> gems;  // the row of them
    std::vector<Ref<GemStateComponent>> gemStateComponents;
    Ref<GemCalendarSection> gemCalendarSection;
    Ref<Text> textElement;
    Ref<Text> aim;  // how many questions are left

    float height = 264;            // of the gems alone
    float todaysShare = 1 / 3.0f;  // of the row, for the gem that is being earned
    bool hasShortAim = false;
    GemSectionModel model;
    float growth = 0;
    std::function<void()> finishedAnimationCallback;
};

}  // namespace Kelmo::App::Mission
