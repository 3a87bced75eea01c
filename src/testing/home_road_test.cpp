// What a child finds after it has logged in, and how it comes to a mission from there.
#include "home/content/quiz_model.h"
#include "testing/real_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class LoadedMission : public Object {
    DESCRIBED
public:
    void OnLoad(const Ref<App::Mission::QuizModel>& level) { quiz = level; }
    Ref<App::Mission::QuizModel> quiz;
};
DESCRIBE(LoadedMission, on<&T::OnLoad>("cmd://mission/load"))

void FindAMission(const std::string& name, const RealAppOptions& options) {
    Outside outside;
    RealApp app(outside, options);
    const auto ear = Make<LoadedMission>();
    app.LogIn("noor", "kikker");
    app.Until([&] { return app.Sees("Rekenen"); }, 900);
    app.Get<Bus>()->Register(*ear);
    app.Step(60);
    app.SavePicture(name + "-home");

    app.Tap("Rekenen");
    app.Step(120);
    app.SavePicture(name + "-subject");
    app.Tap("rows.De tafels");
    app.Until([&] { return app.Sees("missions_list_screen.CTA"); }, 200);
    app.Step(60);
    app.SavePicture(name + "-mission");
    app.Tap("missions_list_screen.CTA");
    app.Until([&] { return bool(ear->quiz); }, 60);
    EXPECT_EQ(ear->quiz->level, "1");
}

TEST(HomeRoadTest, AChildLogsOutOnItsOwnPage) {
    Outside outside;
    RealApp app(outside);
    app.LogIn("noor", "kikker");
    app.Until([&] { return app.Sees("profile"); }, 900);
    app.Step(60);
    app.Tap("profile");
    app.Until([&] { return app.Sees("logout"); }, 200);
    app.Step(60);
    app.SavePicture("profile");
    app.Tap("logout");
    app.Until([&] { return !app.Sees("student_navigation_screen"); }, 300);
}

TEST(HomeRoadTest, AChildFindsAMission) {
    FindAMission("phone", {});
    FindAMission("tablet", {.isTablet = true, .window = {1920, 1920}});
}

}  // namespace
}  // namespace Kelmo
