#include "ui/widgets/back_and_next_buttons.h"
#include "core/audio/audio_signals.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(BackButton)
DESCRIBE(NextButton)

void BackButton::AfterAwake() { node->Get<IButton>()->onClick.Add(*this, [this] { OnClick(); }); }

void BackButton::OnClick() {
    bus->Publish(AudioSignals::cmd_Sfx_Play, BACKWARD_AUDIO);
    bus->Publish(ScreenStackSignals::cmd_Back);
}

void NextButton::AfterAwake() { node->Get<IButton>()->onClick.Add(*this, [this] { OnClick(); }); }

}  // namespace Kelmo
