#include "home/search/search_models.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(SearchResultTileModel,
    json<&T::content_type, &T::type, &T::href, &T::name, &T::description, &T::breadcrumb_title, &T::path>(),
    json<&T::image_url, &T::skin_code, &T::trainer_category_id, &T::trainer_group_id, &T::trainer_id>())
DESCRIBE(SearchResultListModel,
    json<&T::type, &T::search_title, &T::error_message, &T::search_value_from_url, &T::search_request_id>(),
    json<&T::zero_results, &T::search_in_all_groups_from_url, &T::search_results>(),
    tells<&T::ProvideSpec>())
DESCRIBE(SearchScreenModel, json<&T::search_term, &T::search_results_list>(), tells<&T::ProvideSpec>())

}  // namespace Kelmo
