// What a search has found, and what is told of a tap on it.
#pragma once

#include "navigation/route.h"
#include "navigation/route_to.h"
#include "net/data/data_spec.h"

namespace Kelmo {

class SearchResultTileModel : public Object {
    DESCRIBED
public:
    std::string content_type;  // "TrainerCategory", "TrainerGroup" or "Trainer"
    std::string type, href;
    std::string name, description, breadcrumb_title;  // with <em> round what was found
    std::string path, image_url, skin_code;
    std::string trainer_category_id, trainer_group_id, trainer_id;

    int search_request_id = 0, position_in_list = 0;  // from 1; the list sets both
};

class SearchResultListModel : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("SearchPage"); }

    std::string type, search_title, error_message, search_value_from_url;
    int search_request_id = 0;
    bool zero_results = false, search_in_all_groups_from_url = false;
    std::vector<Ref<SearchResultTileModel>> search_results;  // with zero results, suggestions
};

class SearchScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "SearchScreen";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route() { return RouteTo(Type, Make<SearchScreenModel>()); }

    std::string search_term;
    Ref<SearchResultListModel> search_results_list;
};

struct SearchAnalyticsModel {
    int search_request_id = 0, position_of_click = 0;
    std::string trainer_category_id, trainer_group_id, trainer_id;
};

}  // namespace Kelmo
