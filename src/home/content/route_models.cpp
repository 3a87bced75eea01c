#include "home/content/route_models.h"

namespace Kelmo::App::Mission {

DESCRIBE(RoomListScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(ChooseProviderScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(AppReviewModalModel, tells<&T::ProvideSpec>())
DESCRIBE(MissionWorkflowModel, tells<&T::ProvideSpec>())
DESCRIBE(ProviderMessageScreenModel,
    tells<&T::ProvideSpec>(),
    json<&T::background_image_url, &T::provider_ident_image_url>(),
    json<&T::title, &T::description, &T::button_text, &T::command>())

template <class Model>
static Ref<Route> RouteTo() {
    const auto route = Make<Route>(std::string(Model::Type));
    route->model = Make<Model>();
    return route;
}

Ref<Route> RoomListScreenModel::Route() { return RouteTo<RoomListScreenModel>(); }
Ref<Route> ChooseProviderScreenModel::Route() { return RouteTo<ChooseProviderScreenModel>(); }
Ref<Route> AppReviewModalModel::Route() { return RouteTo<AppReviewModalModel>(); }

}  // namespace Kelmo::App::Mission
