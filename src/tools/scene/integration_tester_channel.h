// The way in for a driver that tests the app from a thread of its own. It needs a MainThreadDispatcher on the stage, as
// the test scenes and RealApp have it.
#pragma once

#include "account/login/login_manager.h"
#include "core/bus.h"
#include "core/i18n/locale_manager.h"
#include "engine/scene/stage.h"
#include "home/profile/child_profile_manager.h"
#include "navigation/screen_route_proxy.h"
#include "net/hud/screen_hud.h"

#include <atomic>
#include <future>
#include <map>
#include <mutex>

namespace Kelmo::TDD {

class IntegrationTesterChannel {
public:
    // The running scene keeps its database open: RestartApp has to follow.
    static void ResetCacheData();
    static void ClearPreferences();
    static void ClearUserDatabase();
    static void ClearAssetCache();
    static void RemoveDirectory(const std::string& relativeDir);  // within the app's data
    static void RestartApp();

    // Both return once the main thread has done it.
    static void PublishSignal(const std::string& signal, const Payload& source = {});
    static void DelayPublishSignal(const std::string& signal, const Payload& source = {});

    class SuiteCreatedEvent {
    public:
        using Handler = std::function<std::future<void>()>;

        int Add(Handler);  // returns what Remove takes
        void Remove(int handler);
        std::future<void> operator()();

    private:
        std::mutex mutex;
        std::map<int, Handler> handlers;
    };
    static SuiteCreatedEvent IntegrationSuiteCreatedEvent;
    // That of the last handler; without any it is not valid().
    static std::future<void> GetTestSuiteTask() { return IntegrationSuiteCreatedEvent(); }

    // Filled by the driver, on the main thread. The channel itself needs the first two.
    static inline Stage* stage = nullptr;
    static inline Weak<Kelmo::Bus> Bus;
    static inline Weak<Kelmo::ScreenRouteProxy> ScreenRouteProxy;
    static inline Weak<ILoginManager> loginManager;
    static inline Weak<ILocaleManager> localeManager;
    static inline Weak<ChildProfileManager> childProfileManager;
    static inline Weak<ScreenHUD> screenHUD;
    static inline std::atomic<bool> TestRunComplete = false;
};

}  // namespace Kelmo::TDD
