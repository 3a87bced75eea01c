// How far a child is with the gems of the week, and what the parts of their section tell each other.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::App::Mission {

namespace GemSectionSignals {
inline constexpr Command<> cmd_InvokePostAnimation{"cmd://gemsection/invoke_post_animation"};  // a gem is full
inline constexpr Command<> cmd_FinishAnimation{"cmd://gemsection/finish_animation"};
}  // namespace GemSectionSignals

struct GemSectionModel {
    static constexpr int lastOfWeek = 2;

    float startPercentage = 0, endPercentage = 0;  // of the gem that is being earned, before and after the mission
    int questionsLeft = 0;                         // until it is full, after the mission; 0 if that isn't said
    int gemIndex = 0;                              // which one that is
    int days_left_to_earn_new_gems = 0;
    bool isTooltip = false;  // without calendar and message

    bool IsFull() const { return startPercentage >= 1; }
    bool HasMessage() const { return endPercentage >= 1 && !isTooltip; }  // or a calendar
    bool BecomesFull() const { return HasMessage() && !IsFull(); }
    bool WaitsForNewWeek() const { return IsFull() && gemIndex == lastOfWeek && days_left_to_earn_new_gems > 0; }
};

}  // namespace Kelmo::App::Mission
