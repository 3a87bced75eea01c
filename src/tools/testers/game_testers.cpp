#include "account/login/login_manager.h"
#include "core/signals/login_signals.h"
#include "minigames/catapult/screen/proxy_screen.h"
#include "minigames/runner/screen/proxy_screen.h"
#include "tools/testers/case_data.h"
#include "tools/testers/testers.h"

namespace Kelmo::TDD {

class ux_ThreeWayQ : public BehaviourV2 {
    DESCRIBED

    void WhenLoginManagerIsReady() { LogInForTests(*graph); }

    Ref<ILoginManager> loginManager;  // which says that it is ready once it exists
    Ref<Runner::ThreeWayQProxyScreen> proxy;
    int levelIndex = 0;
};

DESCRIBE(ux_ThreeWayQ, inject<&T::loginManager>(), child<&T::proxy>("subject"), property<&T::levelIndex>(),
         on<&T::WhenLoginManagerIsReady>(LoginSignals::model_LoginManagerUpdated))

class ux_CatapultGame : public ComponentTesterV2 {
    DESCRIBED

    void ApplyModel(const Json& data) { Subject<Catapult::CatapultProxyScreen>().ApplyModel(data, nullptr); }
    void WhenLoginManagerIsReady() { LogInForTests(*graph); }

    Ref<ILoginManager> loginManager;
};

DESCRIBE(ux_CatapultGame, extends<ComponentTesterV2>(), inject<&T::loginManager>(), action<&T::ApplyModel>(),
         on<&T::WhenLoginManagerIsReady>(LoginSignals::model_LoginManagerUpdated))

TesterTable GameTesters() {
    return {"games", {
        {"ux_emptyTest", "size=0", AsBuilt},
        OwnClass("ux_CatapultGame", "catapult_question_screen"),
        OwnClass("ux_ThreeWayQ", "runner_screen"),
        {.name = "ThreeWayQProxyScreenTestingManager", .subject = "runner_test_screen", .component = "Graphic"},
    }, "scene_online_test"};
}

}  // namespace Kelmo::TDD
