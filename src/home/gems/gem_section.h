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

private:
    std::string Line() const;
    void ShareRow();
    void InvokePostAnimation();
    void FinishAnimation();

    Ref<Babel> babel;
    std::vector<Ref<GemStateComponent>> gemStateComponents;
    Ref<GemCalendarSection> gemCalendarSection;
    Ref<Text> line;  // how many questions are left, or when the next gem can be earned
    Ref<Node> won;   // says so

    float todaysShare = 1 / 3.0f;  // of the row, for the gem that is being earned
    GemSectionModel model;
    std::function<void()> finishedAnimationCallback;
};

}  // namespace Kelmo::App::Mission
