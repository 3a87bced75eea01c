#include "home/shell/navigation_button_tab.h"
#include "core/signals/segmentation_signals.h"
#include "core/signals/user_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/effects/round_bevel_effect.h"

namespace Kelmo {

DESCRIBE(NavigationButtonTab,
    inject<&T::segmentation, &T::babel>(),
    property<&T::segments, &T::toggle, &T::key, &T::icon, &T::face, &T::avatar, &T::label>(),
    on<&T::ApplyCorrectSkin>(UserSignals::cmd_GradeChanged, SegmentationSignals::cmd_Switch))

void NavigationButtonTab::AfterAwake() {
    toggle->Bevel()->DisableOffToggleInteraction = true;
    toggle->Bevel()->onValueChanged.Add(*this, [this](bool on) { OnToggleChange(on); });
}

void NavigationButtonTab::ApplyModel(const NavigationButtonTabModel& newModel, const Ref<TabItemModel>& item) {
    model = newModel;
    label->text = babel->GetText(item->title);
    icon->SetImage(model.image);
    icon->node->SetActive(!model.avatar);
    face->SetActive(bool(model.avatar));
    avatar->sprite = model.avatar;
    toggle->SetToggleGroup(model.toggleGroup);
    ApplyCorrectSkin();
}

void NavigationButtonTab::UnregisterToggleGroup() {
    if (model.toggleGroup) model.toggleGroup->UnRegister(*toggle);
}

void NavigationButtonTab::OnToggleChange(bool on) {
    Paint();
    if (model.callback) model.callback(on);
}

// ---- looks ----

void NavigationButtonTab::ApplyCorrectSkin() {
    const ColorSegment* const segment = Find(segments, segmentation->GetCurrentSegmentation());
    if (segment) ApplyNewSkin(segment->skin);
}

void NavigationButtonTab::ApplyNewSkin(const Ref<SkinModel>& newSkin) {
    skin = newSkin;
    Paint();
}

void NavigationButtonTab::Paint() {
    if (!skin) return;
    const bool isOpen = toggle->IsOn();
    key->node->SetActive(isOpen);
    key->color = skin->Primary();
    key->node->Get<RoundBevelEffect>()->SetBevelColor(skin->PrimaryDark());
    icon->Graphic()->color = isOpen ? Color() : skin->Dark();
    label->color = isOpen ? skin->Primary() : skin->Dark();
}

void NavigationButtonTab::ScaleTo(float scale) {
    SafeKill(buttonAnimation);
    buttonAnimation = Animate().Append(To<&Node::scale>(*node, {scale, scale, 1}, 0.2f, ease::OutBounce));
}

}  // namespace Kelmo
