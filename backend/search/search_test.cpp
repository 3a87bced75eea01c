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

TEST_F(PlayTest, ASearchInVainRepeatsWhatWasAskedAndSuggestsMissions) {
    const Json nothing = Get("/v3/search/own/d%C3%AFno%20%7B0%7D");
    EXPECT_EQ(nothing["zero_results"], true);
    EXPECT_NE(nothing["error_message"].get<std::string>().find("‘dïno {0}’"), std::string::npos);
    EXPECT_FALSE(nothing["search_results"].empty());
}

}  // namespace Backend
