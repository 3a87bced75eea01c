#include "parent/account/privacy_models.h"
#include "navigation/route_to.h"

namespace Kelmo {

DESCRIBE(ParentHomePrivacyModel,
    singleton(), tells<&T::ProvideSpec>(),
    json<&T::delete_request_pending, &T::policy_href, &T::terms_and_conditions_href, &T::delete_data_href>())
DESCRIBE(ParentAccountOverviewModel, tells<&T::ProvideSpec>())
DESCRIBE(PrivacySettingsModel, tells<&T::ProvideSpec>())
DESCRIBE(DeleteAllDataModel, tells<&T::ProvideSpec>())
DESCRIBE(DeletedDataModel, tells<&T::ProvideSpec>())

Ref<Route> DeletedDataModel::Route() { return RouteTo(Type, Make<DeletedDataModel>()); }

}  // namespace Kelmo
