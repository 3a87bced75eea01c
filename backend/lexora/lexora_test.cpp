#include "backend/backend_test.h"

namespace Backend {

TEST_F(BackendTest, AChildOfTheLanguageProgrammeBeginsOnceItsParentHasChosenAMethod) {
    const auto isWaiting = [this] {
        LogIn("guus", "boek");
        return Get("/v3/home")["no_lexora_provider"];
    };
    const auto chooser = [this] {
        LogIn("marit", "vuurtoren");
        std::string urls;
        const Json home = Get("/v3/parent/home");
        for (const Json& child : home["children"]) urls += child["dictavo_provider_chooser_url"];
        return urls;  // only one child has one
    };
    EXPECT_EQ(isWaiting(), true);
    const std::string page = chooser().substr(backend.Address().size());
    EXPECT_NE(Ask("GET", page).body.find("Vliegeren"), std::string::npos);
    EXPECT_EQ(Ask("POST", page, "provider=guess").body.find("Klaar!"), std::string::npos);
    EXPECT_NE(Ask("POST", page, page.substr(page.find("key=")) + "&provider=zidk").body.find("Klaar!"),
              std::string::npos);
    EXPECT_EQ(chooser(), "");
    EXPECT_EQ(isWaiting(), false);
}

}  // namespace Backend
