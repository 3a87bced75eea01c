#include "ui/skins/skin_builder.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(SkinBuilder, property<&T::skin, &T::parent_skinable, &T::direct_skinable>())

static void Apply(const Ref<SkinModel>& skin, bool enabled, const Ref<Node>& target) {
    if (const Ref<ISkinable> widget = target->Get<ISkinable>()) widget->ApplySkin(skin, enabled);
}

void SkinBuilder::OnStarted() {
    if (!isApplied) ApplySkin(skin, true);  // else its button has a model already, whose skin stays
}

void SkinBuilder::ApplySkin(const Ref<SkinModel>& model, bool enabled) {
    isApplied = true;
    const Ref<SkinModel> chosen = model ? model : skin;
    for (const Ref<Node>& parent : parent_skinable)
        if (parent && !parent->Children().empty()) Apply(chosen, enabled, parent->Children().front());
    for (const Ref<Node>& target : direct_skinable)
        if (target) Apply(chosen, enabled, target);
}

}  // namespace Kelmo
