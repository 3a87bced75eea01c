#include "ui/widgets/header.h"
#include "core/audio/audio_signals.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(HeaderButtonType, extends<NamedDataObject>(), json<&T::command, &T::audioClipName, &T::image>())
DESCRIBE(HeaderButtonSet, json<&T::data>())
DESCRIBE(Header,
    inject<&T::imageSet>(),
    child<&T::title>("Title"),
    property<&T::headerButtonSet, &T::leftButton, &T::rightButton, &T::rightButtonImage>())

void Header::AfterAwake() {
    if (leftButton) leftButton->Get<IButton>()->onClick.Add(*this, [this] { OnLeftButtonClick(); });
    if (rightButton) rightButton->Get<IButton>()->onClick.Add(*this, [this] { OnRightButtonClick(); });
}

void Header::ApplyModel(const HeaderModel& shown) {
    model = shown;
    title->text = model.title;
    if (leftButton) leftButton->SetActive(!model.leftButtonType.empty());
    const bool hasRight = !model.rightButtonType.empty();
    (rightButton ? rightButton.Get() : rightButtonImage->node)->SetActive(hasRight);
    if (hasRight) rightButtonImage->sprite = (*imageSet)[headerButtonSet->Get(model.rightButtonType)->image];
    if (model.skin) rightButtonImage->color = title->color = model.skin->button_text;
}

void Header::Press(const std::string& buttonType) {
    if (buttonType.empty()) return;
    const Ref<HeaderButtonType> type = headerButtonSet->Get(buttonType);
    bus->Publish(AudioSignals::cmd_Sfx_Play, type->audioClipName);
    bus->Publish(type->command);
}

}  // namespace Kelmo
