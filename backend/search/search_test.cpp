#include "backend/backend_test.h"

namespace Backend {

TEST_F(PlayTest, SearchTellsMissionsFromSubjects) {
    std::map<std::string, std::string> places;
    const Json hits = Get("/v3/search/own/dieren")["search_results"];
    for (const Json& hit : hits)
        places[hit.value("content_type", "")] = hit.value("breadcrumb_title", "");
    ASSERT_EQ(places.size(), 2u);
    for (const auto& [type, place] : places) EXPECT_EQ(place.empty(), type != "Trainer") << type;
}

}  // namespace Backend
