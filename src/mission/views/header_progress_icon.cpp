#include "mission/views/header_progress_icon.h"
#include "core/utilities/extensions.h"
#include "engine/drawing/picture.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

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
    const float now = instant == on ? 1 : 0;  // of the one that is lit
    onIcon->scale = {now, now, 1};
    offIcon->scale = {1 - now, 1 - now, 1};
    if (instant) return;
    Sequence& change = Animate();
    on ? SwitchOn(change) : SwitchOff(change);
    tween = change.Delay(delay);
}

// ---- Animation

static Tween Grow(Node& icon, float scale, float seconds, Ease ease = ease::OutQuad) {
    return To<&Node::scale>(icon, {scale, scale, 1}, seconds, std::move(ease));
}

// It gathers strength halfway.
void HeaderProgressIcon::SwitchOn(Sequence& change) {
    change.Append(Grow(*onIcon, 0.7f, 0.25f))
        .Wait(0.2f)
        .Append(Grow(*onIcon, 1, 0.4f, ease::OutElastic))
        .Join(Grow(*offIcon, 0, 0.25f))
        .Call([this] { offIcon->SetActive(false); });
}

void HeaderProgressIcon::SwitchOff(Sequence& change) {
    change.Append(Grow(*onIcon, 0, 0.25f, ease::InBack)).Join(Grow(*offIcon, 1, 0.25f)).Call([this] {
        onIcon->SetActive(false);
    });
}

}  // namespace Kelmo::App::Mission
