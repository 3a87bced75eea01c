#include "app/loader/social_sdk_init.h"
#include "core/platform/platform.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct LoggedNetwork : RefTarget, ISocialNetwork {
    void Initialise(std::function<void()> then) override { then(); }
    bool IsInitialised() const override { return true; }
    void ReportActivation() override { log += "activation "; }
    void LogEvent(const std::string& name, const TextMap&) override { log += name + " "; }
    std::string log;
};

TEST(SocialSdkInitTest, HearsThatTheAppHasBeenOpened) {
    TestApp app;
    const auto network = Make<LoggedNetwork>();
    app.stage.Shared<Platform>().socialNetwork = Ref<ISocialNetwork>(network);
    app.OpenText("loader:\n    SocialSdkInit");
    app.Step();
    EXPECT_EQ(network->log, "activation test_event_after_init test_event_with_params ");
}

}  // namespace
}  // namespace Kelmo
