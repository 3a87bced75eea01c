#include "mission/views/header_progress_icon.h"
#include "core/utilities/extensions.h"
#include "engine/drawing/picture.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/containers/section.h"

namespace Kelmo::App::Mission {

DESCRIBE(HeaderProgressIconType, extends<NamedDataObject>(), json<&T::itemTemplate>())
DESCRIBE(HeaderProgressIconSet, json<&T::data>())
DESCRIBE(HeaderProgressIcon, inject<&T::skinSet>(), property<&T::iconSet>())

void HeaderProgressIcon::OnDisabled() { SafeKill(tween, true); }

void HeaderProgressIcon::ApplyModel(const HeaderProgressIconModel& model) {
    SafeKill(tween);
    for (const Ref<Node>& old : {offIcon, onIcon})
        if (old) old->DestroyNow();
    offIcon = Build(model.offIcon);
    const Ref<Picture> picture = offIcon->Get<Picture>();
    if (picture) picture->color = skinSet->NameToSkin(model.skin_code)->track;
    onIcon = Build(model.onIcon);
    ApplyModel(model.on, true, 0);
}

Ref<Node> HeaderProgressIcon::Build(const std::string& icon) {
    return node->stage.templates.Instantiate(iconSet->Get(icon)->itemTemplate, *node);
}

void HeaderProgressIcon::ApplyModel(bool on, bool instant, float delay) {
    isOn = on;
    SafeKill(tween, true);
    onIcon->SetActive(on || !instant);
    offIcon->SetActive(!on || !instant);
    const float startOfOn = (instant ? on : !on) ? 1 : 0, startOfOff = 1 - startOfOn;
    onIcon->scale = {startOfOn, startOfOn, 1};
    offIcon->scale = {startOfOff, startOfOff, 1};
    if (instant) return;
    Sequence& change = Animate();
    on ? SwitchOn(change) : SwitchOff(change);
    tween = change.Delay(delay);
}

// ---- Animation

// It gathers strength halfway.
void HeaderProgressIcon::SwitchOn(Sequence& change) {
    change.Append(ScaleTo(*onIcon, 0.7f, 0.25f))
        .Wait(0.2f)
        .Append(ScaleTo(*onIcon, 1, 0.4f, ease::OutElastic))
        .Join(ScaleTo(*offIcon, 0, 0.25f))
        .Call([this] { offIcon->SetActive(false); });
}

void HeaderProgressIcon::SwitchOff(Sequence& change) {
    change.Append(ScaleTo(*onIcon, 0, 0.25f, ease::InBack)).Join(ScaleTo(*offIcon, 1, 0.25f)).Call([this] {
        onIcon->SetActive(false);
    });
}

}  // namespace Kelmo::App::Mission
