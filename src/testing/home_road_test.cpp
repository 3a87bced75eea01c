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

void ShowHome(const std::string& name, const RealAppOptions& options) {
    Outside outside;
    RealApp app(outside, options);
    app.LogIn("noor", "kikker");
    app.Until([&] { return app.Sees("Rekenen"); }, 900);
    app.Step(60);
    app.SavePicture(name);
}

TEST(HomeRoadTest, PhoneAndTablet) {
    ShowHome("home", {});
    ShowHome("home-tablet", {.isTablet = true, .window = {1920, 1920}});
}

}  // namespace
}  // namespace Kelmo
