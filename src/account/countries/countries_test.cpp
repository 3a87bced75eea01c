#include "core/i18n/locale_manager.h"
#include "engine/text/text.h"
#include "testing/real_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(CountriesTest, ANewcomerSaysFirstWhereTheyLive) {
    Outside outside;
    RealApp app(outside, {.language = "", .hasWebPage = false});
    app.Until([&] { return app.Sees("country_selection_screen"); }, 600);
    app.Step(60);
    app.SavePicture("login-country");
    const auto textOf = [&](const char* name) { return app.Find(name)->Get<Text>()->text; };
    EXPECT_EQ(textOf("headerText"), "Waar woon je?");
    EXPECT_EQ(textOf("country_tile.countryName"), "Nederland") << "the device's own comes first";
    EXPECT_FALSE(app.Sees("country_selection_screen.backButton"));

    const Ref<Preferences> preferences = app.Get<Preferences>();
    preferences->Set("guest_name", std::string("Ola"));
    app.Tap("country_tile");
    app.Step(40);
    EXPECT_TRUE(preferences->Has("guest_name"));
    const Ref<Node> poland = app.Find("tiles")->Children().back();
    poland->name = "poland";
    app.Tap("poland");
    app.Step(40);
    EXPECT_FALSE(preferences->Has("guest_name"));
    EXPECT_EQ(textOf("headerText"), "Gdzie mieszkasz?");
    app.SavePicture("login-country-poland");

    app.Tap("okButton");
    app.Until([&] { return app.Sees("landing_login_screen"); }, 120);
    EXPECT_EQ(app.Get<ILocaleManager>()->Locale(), KelmoLocale::pl_PL);

    // Nobody has to stay where they came by mistake.
    app.Step(60);
    app.Tap("landing_login_screen.country");
    app.Until([&] { return app.Sees("country_selection_screen.backButton"); }, 120);
    app.Step(60);
    EXPECT_EQ(textOf("headerText"), "Gdzie teraz mieszkasz?");
    EXPECT_EQ(textOf("country_tile.countryName"), "Polska");
    app.Tap("country_selection_screen.backButton");
    app.Until([&] { return app.Sees("landing_login_screen"); }, 120);
}

}  // namespace
}  // namespace Kelmo
