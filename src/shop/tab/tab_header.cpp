#include "shop/tab/tab_header.h"
#include "engine/scene/setting.h"
#include "ui/buttons/bevel_toggle.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo {

DESCRIBE(TabHeader,
    inject<&T::imageSet, &T::segmentationProvider>(),
    property<&T::onTextColors, &T::offTextColors>(),
    child<&T::text>("label"), child<&T::icon>())

void TabHeader::AfterAwake() {
    toggle = node->Get<KelmoToggle>();
    toggle->Bevel()->onValueChanged.Add(*this, [this](bool on) { WhenValueChanged(on); });
}

void TabHeader::ApplyModel(const TabHeaderModel& model) {
    text->text = model.txt;
    icon->sprite = (*imageSet)[model.icon];
    command = model.cmd;
    if (model.toggleGroup) toggle->SetToggleGroup(model.toggleGroup);
    SetSegmentSkins(toggle->IsOn());
}

void TabHeader::SetToggleState(bool on) {
    if (toggle->IsOn() == on) return WhenValueChanged(on);
    toggle->SetIsOn(on);
}

void TabHeader::WhenValueChanged(bool on) {
    SetSegmentSkins(on);
    if (on) bus->Publish(command);
}

void TabHeader::SetSegmentSkins(bool on) {
    const Ref<BevelSkinner> skinner = node->Get<BevelSkinner>();
    segmentationProvider->ApplySegmentToBevelSkinner(*skinner, on ? onTextColors : offTextColors);
    text->color = skinner->Skin()->button_text;
}

}  // namespace Kelmo
