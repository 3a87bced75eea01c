#include "minigames/feeder/screen/monster_feeder_toggle.h"

#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_model.h"

namespace Kelmo {

DESCRIBE(MonsterFeederToggle,
    inject<&T::kelmoColors>(),
    child<&T::text>("label"),
    property<&T::toggle, &T::offTextColorKelmo, &T::onTextColorKelmo>())

void MonsterFeederToggle::AfterAwake() {
    toggle->Button()->onValueChanged.Add(*this, [this](bool on) { WhenValueChanged(on); });
}

void MonsterFeederToggle::ApplyModel(const MonsterFeederToggleModel& model) {
    text->text = model.text;
    command = model.command;
    gameMode = model.gameMode;
    toggle->SetToggleGroup(model.toggleGroup);
    toggle->SetIsOn(false);
    UpdateButtonColor();
}

void MonsterFeederToggle::WhenValueChanged(bool on) {
    UpdateButtonColor();
    if (!on) return;
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(ButtonModel::FORWARD_AUDIO));
    bus->Publish(command, Ref<MonsterFeederToggle>(*this));
}

void MonsterFeederToggle::UpdateButtonColor() {
    text->color = (*kelmoColors)[toggle->IsOn() ? onTextColorKelmo : offTextColorKelmo];
}

}  // namespace Kelmo
