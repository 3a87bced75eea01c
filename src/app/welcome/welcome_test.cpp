#include "app/welcome/welcome_manager.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Doorman : public Object {
    DESCRIBED
public:
    void OnWelcome(const Ref<WelcomeModel>& welcome) {
        ++greetings;
        last = welcome;
    }
    int greetings = 0;
    Ref<WelcomeModel> last;
};
DESCRIBE(Doorman, on<&T::OnWelcome>(WelcomeModel::model_current))

TEST(WelcomeTest, ComesWithoutALoginAndAnewInEachLanguage) {
    OnlineApp app;
    app.graph.Provide<IModelizer>(Make<Modelizer>());
    app.bus->Publish("model://current/locale", KelmoLocale::nl_NL);
    const Ref<WelcomeManager> manager = app.graph.Get<WelcomeManager>();
    const auto doorman = Make<Doorman>();
    app.bus->Register(*doorman);
    app.Until([&] { return doorman->greetings == 1; }, 30);
    EXPECT_TRUE(doorman->last->active_locales.at("nl-NL"));

    app.bus->Publish("model://current/locale", KelmoLocale::pl_PL);
    app.Until([&] { return doorman->greetings == 2; }, 30);
}

}  // namespace
}  // namespace Kelmo
