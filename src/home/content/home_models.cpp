#include "home/content/home_models.h"
#include "core/signals/home_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/navigation_tabs_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(Extras, json<&T::show_snow, &T::atlas_image_path, &T::atlas_json_path>())
DESCRIBE(StudentHomeModelV3,
    singleton(), inject<&T::bus>(),
    json<&T::type, &T::active_href_type, &T::extras, &T::subjects, &T::featured_trainers, &T::weekend_streak>(),
    json<&T::week_goal, &T::live_battle, &T::splash_battle, &T::banners, &T::tabs>(),
    json<&T::search, &T::search_click, &T::learning_games>(),
    tells<&T::ProvideSpec>())
DESCRIBE(LibraryModel, extends<StudentHomeModelV3>(), tells<&T::ProvideSpec>())
DESCRIBE(ThemedHomeModel, extends<StudentHomeModelV3>(), json<&T::themes_list>(), tells<&T::ProvideSpec>())
using TitledRouteModel = MandatoryGoalModel::TitledRouteModel;
DESCRIBE(TitledRouteModel, extends<RouteModel>(), json<&T::title>())
DESCRIBE(MandatoryGoalModel,
    extends<StudentHomeModelV3>(),
    json<&T::title, &T::mandatory_content, &T::mandatory_time_reached>(),
    json<&T::skip_goal, &T::skip_goal_mandatory_time_reached>(),
    tells<&T::ProvideSpec>())
DESCRIBE(LexoraStandaloneHomeModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::no_lexora_provider, &T::lexora_tabs, &T::tabs>(),
    on<&T::Leave>(LoginSignals::cmd_Logout),
    tells<&T::ProvideSpec>())

bool StudentHomeModelV3::IsHome(const Json& reply) {
    constexpr std::string_view homes[] = {Type, ThemedHomeModel::Type, MandatoryGoalModel::Type,
                                          LexoraStandaloneHomeModel::Type};
    const bool isKnown = std::ranges::find(homes, ValueAt<std::string>(reply, "type")) != std::end(homes);
    return isKnown || ValueAt<Json>(reply, "tabs").is_object();  // a newer kind of home
}

Ref<StudentHomeModelV3> StudentHomeModelV3::FromReply(IModelizer& modelizer, const Json& reply) {
    const auto type = ValueAt<std::string>(reply, "type");
    if (type == MandatoryGoalModel::Type) return modelizer.Modelize<MandatoryGoalModel>(reply);
    if (type == ThemedHomeModel::Type) return modelizer.Modelize<ThemedHomeModel>(reply);
    return modelizer.Modelize<StudentHomeModelV3>(reply);
}

void StudentHomeModelV3::OnAllModelized() {
    bus->Publish(NavigationTabsSignals::mdl_student_home_model, Ref<StudentHomeModelV3>(*this));
    if (search) bus->Publish(HomeSignals::cmd_search_display_searchbar);
}

Ref<RouteModel> StudentHomeModelV3::GameOf(std::string_view href_type) const {
    for (const Ref<RouteModel>& game : learning_games)
        if (game->href_type == href_type) return game;
    return nullptr;
}

}  // namespace Kelmo::App::Mission
