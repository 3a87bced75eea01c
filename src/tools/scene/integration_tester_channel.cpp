/*
 * Does on the main thread what a driver asks for from its own: clearing stored data, reloading the
 * scene and publishing signals all pass through MainThreadDispatcher::Invoke, which waits and
 * hands exceptions back. The stage and the bus must be filled in before. The suite event works
 * differently: its handlers run on the thread that calls it, and a mutex guards their table.
 */
#include "tools/scene/integration_tester_channel.h"

#include "app/network/downloader_module.h"
#include "core/platform/platform.h"
#include "tools/development/stored_data.h"
#include "tools/scene/main_thread_dispatcher.h"

namespace Kelmo::TDD {

// Preferences, caches and the console belong to the main thread.
static void Wipe(const char* report, const std::function<void(const Platform&)>& wipe) {
    // Capturing by reference works because Invoke does not return while the action can still run.
    // A wipe that throws leaves no report.
    MainThreadDispatcher::Invoke([&] {
        wipe(IntegrationTesterChannel::stage->Shared<Platform>());
        if (report) Console::Write({ConsoleKind::Plain, report});
    });
}

void IntegrationTesterChannel::ResetCacheData() {
    ClearPreferences();
    ClearUserDatabase();
    ClearAssetCache();
}

void IntegrationTesterChannel::ClearPreferences() {
    Wipe("Preferences cleared", DeletePreferences);
}

void IntegrationTesterChannel::ClearUserDatabase() {
    Wipe("User database cleared", [](const Platform& platform) { DeleteUserDatabases(*platform.device); });
}

void IntegrationTesterChannel::ClearAssetCache() {
    Wipe("Directory Cache cleared",
         [](const Platform& platform) { DownloaderModule::ClearAssetCache(*platform.device); });
}

void IntegrationTesterChannel::RemoveDirectory(const std::string& relativeDir) {
    Wipe(nullptr, [&](const Platform& platform) {
        // A folder that does not exist is no error for remove_all. An empty relativeDir would name
        // the data folder itself.
        std::filesystem::remove_all(platform.device->facts.dataFolder.string() + "/" + relativeDir);
    });
}

void IntegrationTesterChannel::RestartApp() {
    MainThreadDispatcher::Invoke([] { stage->scenes.Load(ObjectGraph::main->Get<Node>("mainCanvas")->name); });
}

void IntegrationTesterChannel::PublishSignal(const std::string& signal, const Payload& source) {
    MainThreadDispatcher::Invoke([&] { Bus.Lock()->Publish(signal, source); });
}

void IntegrationTesterChannel::DelayPublishSignal(const std::string& signal, const Payload& source) {
    MainThreadDispatcher::Invoke([&] { Bus.Lock()->DelayedPublish(signal, source); });
}

IntegrationTesterChannel::SuiteCreatedEvent IntegrationTesterChannel::IntegrationSuiteCreatedEvent;

int IntegrationTesterChannel::SuiteCreatedEvent::Add(Handler handler) {
    static int added = 0;
    const std::scoped_lock lock(mutex);
    // Numbers start at 1 and are not used again, so an old number passed to Remove can't hit a
    // later handler.
    handlers[++added] = std::move(handler);
    return added;
}

void IntegrationTesterChannel::SuiteCreatedEvent::Remove(int handler) {
    const std::scoped_lock lock(mutex);
    handlers.erase(handler);
}

std::future<void> IntegrationTesterChannel::SuiteCreatedEvent::operator()() {
    std::unique_lock lock(mutex);
    // The handlers run from a copy and without the lock, so one of them may call Add or Remove
    // without locking the mutex twice.
    const auto now = handlers;
    lock.unlock();
    std::future<void> task;
    // The map goes by number: with handlers 1, 2 and 5, the caller gets the future of 5.
    for (const auto& [number, handler] : now) task = handler();
    return task;
}

}  // namespace Kelmo::TDD
