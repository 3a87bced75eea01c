#include "ui/buttons/model_button.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(ModelButton, property<&T::audioClipName, &T::skinBuilder>())

void ModelButton::AfterAwake() {
    if (const Ref<IButton> button = node->Get<IButton>()) button->onClick.Add(*this, [this] { WhenClicked(); });
}

void ModelButton::ApplyModel(const Ref<ButtonModel>& shown) {
    model = shown;
    ApplySkin(IsRunning());
}

void ModelButton::ApplySkin(bool enabled) {
    if (skinBuilder) skinBuilder->ApplySkin(model ? model->skin : nullptr, enabled);
}

void ModelButton::WhenClicked() {
    const Ref<ButtonModel> tapped = model;  // the command may bring another one
    if (tapped && tapped->IsValid()) bus->Publish(tapped->command, tapped->source);
    const bool hasSound = tapped && !tapped->audioFX_clipName.empty();
    const std::string& sound = hasSound ? tapped->audioFX_clipName : audioClipName;
    if (!sound.empty()) bus->Publish(AudioSignals::cmd_Sfx_Play, sound);
}

}  // namespace Kelmo
