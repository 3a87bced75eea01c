#include "ui/buttons/command_buttons.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(ImageButton, extends<ModelButton>())
DESCRIBE(SkinnableCommandButton, extends<ModelButton>())
DESCRIBE(IconButton, extends<ModelButton>(), property<&T::icon>())
DESCRIBE(ActionButtonIcon, extends<IconButton>())
DESCRIBE(LabelButton, extends<ModelButton>(), child<&T::text>())
DESCRIBE(LabelIconButton, extends<ModelButton>(), child<&T::labelText>())
DESCRIBE(OnPointerDownButton, extends<ModelButton>())
DESCRIBE(ButtonWithOptionalIcon, child<&T::text>(), property<&T::icon>())
DESCRIBE(CommandButton, property<&T::command, &T::extra_command, &T::audioClipName>())

void IconButton::ApplyModel(const Ref<ButtonModel>& shown) {
    icon->sprite = shown->image;
    ModelButton::ApplyModel(shown);
}

void ActionButtonIcon::ApplyModel(const Ref<ButtonModel>& shown) {
    if (shown->image) icon->sprite = shown->image;
    ModelButton::ApplyModel(shown);
}

void LabelButton::ApplyModel(const Ref<ButtonModel>& shown) {
    text->text = shown->text;
    ModelButton::ApplyModel(shown);
}

void LabelIconButton::ApplyModel(const Ref<ButtonModel>& shown) {
    labelText->text = shown->text;
    ModelButton::ApplyModel(shown);
}

void ButtonWithOptionalIcon::AfterAwake() {
    if (const Ref<IButton> button = node->Get<IButton>()) button->onClick.Add(*this, [this] { WhenClicked(); });
}

void ButtonWithOptionalIcon::ApplyModel(const Ref<ButtonWithOptionalIconModel>& shown) {
    model = shown;
    text->text = model->text;
    icon->sprite = model->icon;
    icon->node->SetActive(model->icon != nullptr);
}

void ButtonWithOptionalIcon::WhenClicked() {
    if (model && model->IsValid()) bus->Publish(model->command, model->source);
}

void CommandButton::AfterAwake() {
    if (const Ref<IButton> button = node->Get<IButton>()) button->onClick.Add(*this, [this] { WhenClicked(); });
}

void CommandButton::WhenClicked() {
    if (!audioClipName.empty()) bus->Publish(AudioSignals::cmd_Sfx_Play, audioClipName);
    for (const std::string& one : {command, extra_command})
        if (!one.empty()) bus->Publish(one);
}

}  // namespace Kelmo
