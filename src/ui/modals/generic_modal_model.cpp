#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

DESCRIBE(GenericModalModel,
    json<&T::header, &T::content, &T::image_url, &T::imageEnum, &T::buttons>(),
    json<&T::avatarItemModel, &T::enableBackButton, &T::coins, &T::audioUrl>(),
    tells<&T::ProvideSpec>())

Ref<Route> GenericModalModel::AsRoute(std::string variationKey) {
    const auto route = Make<Route>(Type);
    route->model = Ref<GenericModalModel>(*this);
    route->variationKey = std::move(variationKey);
    return route;
}

}  // namespace Kelmo
