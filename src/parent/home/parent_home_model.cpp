#include "parent/home/parent_home_model.h"
#include "core/signals/workflow_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(ParentHomeChildModel,
    json<&T::id, &T::display_name, &T::avatar_url, &T::report_message, &T::overview_url>(),
    json<&T::href, &T::href_type, &T::type, &T::formatted_total_xp>(),
    json<&T::dictavo_provider_chooser_url, &T::current_onboarding_step, &T::should_set_password>())
DESCRIBE(ParentHomeMgMDiscountCodeModel, json<&T::title, &T::code, &T::share_message>())
DESCRIBE(ParentHomeMgMModel, json<&T::description, &T::instruction, &T::children_codes>())
DESCRIBE(ParentHomeModel,
    singleton(), tells<&T::ProvideSpec>(),
    json<&T::splash_battle_enabled, &T::nps, &T::children, &T::add_child_url>(),
    json<&T::promotions, &T::banners, &T::friendship_discount>(),
    json<&T::edit_child_profile, &T::notification_settings, &T::privacy>())

Ref<ButtonModel> ParentHomeChildModel::ButtonModel() const {
    const auto button = ButtonFor("", WorkflowSignals::cmd_TheApp_OpenInBrowser, overview_url);
    button->audioFX_clipName = Kelmo::ButtonModel::FORWARD_AUDIO;
    return button;
}

std::vector<Ref<ParentHomeChildModel>> ParentHomeModel::GetLexoraNoProviderChildren() const {
    std::vector<Ref<ParentHomeChildModel>> waiting = children;
    std::erase_if(waiting, [](const auto& child) { return child->dictavo_provider_chooser_url.empty(); });
    return waiting;
}

}  // namespace Kelmo
