// The two buttons that lead back and on, for the templates of any screen.
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo {

struct ButtonSignals {
    static constexpr Command<> cmd_Next_Button{"cmd://buttons/next"};
};

// Both act on a tap on the IButton of their node.
class BackButton : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr std::string_view BACKWARD_AUDIO = "sfx://button/backward";
    void OnClick();

private:
    void AfterAwake() override;
};

class NextButton : public BehaviourV2 {
    DESCRIBED
public:
    void OnClick() { bus->Publish(ButtonSignals::cmd_Next_Button); }

private:
    void AfterAwake() override;
};

}  // namespace Kelmo
