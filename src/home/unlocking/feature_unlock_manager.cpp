#include "home/unlocking/feature_unlock_manager.h"
#include "core/signals/mission_signals.h"
#include "core/signals/user_signals.h"
#include "core/utilities/extensions.h"
#include "engine/objects/json.h"

namespace Kelmo::App::FeatureUnlocking {

DESCRIBE(UnlockModel, json<&T::code, &T::state, &T::level>())
DESCRIBE(FeatureUnlockManager,
    singleton(), constructor<T, Ref<Bus>>(), inject<&T::dataManager>(),
    json<&T::feature_viewed, &T::features>(),
    on<&T::NewFeatureClicked>(FeatureUnlockSignals::cmd_NewFeatureClicked),
    on<&T::RefreshTabs>(MissionSignals::cmd_navigation_close),
    on<&T::Forget>(UserSignals::model_CurrentUserChanged),
    tells<&T::ProvideSpec>())
DESCRIBE(StudentMenuItemModel, json<&T::active, &T::audio_url, &T::name, &T::title>())
DESCRIBE(StudentMenuModel, json<&T::menu_items>())
DESCRIBE(FeatureHeaderModel, json<&T::main_menu>(), tells<&T::ProvideSpec>())

// In the order of their enumerations.
static constexpr std::string_view featureCodes[] = {
    "",            "avatars",     "digital-goodies", "kelmo-today-subject", "achievements",
    "leaderboard", "live-battle", "friends",         "splash-battle"};
static constexpr std::string_view lockStates[] = {"", "locked", "unlocked", "default", "has_unlocked_child"};

template <class Enum>
static Enum Decode(std::span<const std::string_view> names, const std::string& name) {
    const auto found = std::ranges::find(names, name);
    return found == names.end() ? Enum::Uninitialized : static_cast<Enum>(found - names.begin());
}

void FeatureUnlockManager::OnModelized(const Json&) {
    Forget();
    for (const Ref<UnlockModel>& entry : features) {
        entry->lockState = Decode<FeatureLockState>(lockStates, entry->state);
        const auto feature = Decode<UnlockableFeature>(featureCodes, entry->code);
        if (feature != UnlockableFeature::Uninitialized) byFeature[feature] = entry;
    }
}

Ref<UnlockModel> FeatureUnlockManager::GetFeatureUnlockModel(UnlockableFeature feature) const {
    return GetValueOrDefault(byFeature, feature);
}

void FeatureUnlockManager::NewFeatureClicked(const UnlockParameterModel& parameter) {
    if (!feature_viewed || !parameter.UnlockModel) return;
    const auto request = Make<POSTRequest>(feature_viewed);
    request->postParameters[FeatureUnlockPostKey] = parameter.UnlockModel->code;
    request->onSuccess = [then = parameter.OnSuccessCallback](const Json&) {
        if (then) then();
    };
    dataManager->POST(request);
}

void FeatureUnlockManager::RefreshTabs() {
    for (const std::string tab : {"activity", "shop", "friends"})
        bus->DelayedPublish(FeatureUnlockSignals::cmd_RefreshNavigationTabUI, tab);
}

}  // namespace Kelmo::App::FeatureUnlocking
