#include "core/config/locale_configuration_tool.h"
#include "testing/running_system.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(RunningSystem, AChildLogsInWithMouseAndKeysAndTheLoginPageLeavesNoProcess) {
    const RunningSystem system;
    EXPECT_EQ(system.app.FirstLine(), "Kelmo is open");
    EXPECT_GT(system.app.Processes().size(), 1u);

    system.LogIn();
    system.Await("the end of the page", [&] { return system.app.Processes().size() == 1; });
    EXPECT_TRUE(system.IsAtHome());

    const auto folder = DataFolderFor(system.backend.FirstLine(), system.folder.path + "/kelmo");
    EXPECT_EQ(std::filesystem::status(folder).permissions(), std::filesystem::perms::owner_all)
        << "names and grades of children lie there";
}

TEST(RunningSystem, WhereTheDriverCannotDrawTheAppFindsAnotherWay) {
    const Engine::VirtualDisplay display(540, 960, "-extension GLX");
    const Engine::TempFolder folder;
    const Program app({"kelmo", "--game", "avatar"}, {"XDG_DATA_HOME=" + folder.path});
    EXPECT_EQ(app.FirstLine(), "Kelmo is open");
}

}  // namespace
}  // namespace Kelmo
