#include "engine/device/desktop.h"

#include "engine/device/keystore.h"
#include "engine/files/files.h"
#include "testing/temp_folder.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

struct DeviceTest : testing::Test {
    const TempFolder temporary;
    const std::filesystem::path folder = temporary.path;
};

TEST_F(DeviceTest, ADesktopKnowsItself) {
    const Ref<Device> phone = MakeDesktop({.dataFolder = folder});
    EXPECT_GT(phone->facts.megabytes, 256);
    EXPECT_NE(phone->facts.system, "");
    EXPECT_NE(phone->facts.model, "");
    EXPECT_GE(phone->facts.buildId.size(), 16u);
    EXPECT_FALSE(phone->facts.display.IsLandscape());

    const Ref<Device> tablet = MakeDesktop({.dataFolder = folder, .isTablet = true});
    EXPECT_GT(tablet->facts.display.height / tablet->facts.display.Dpi(), 6.5f);
    int turns = 0;
    tablet->turned.Add(*tablet, [&] { ++turns; });
    tablet->Turn(false);
    tablet->Turn(true);
    EXPECT_EQ(turns, 1);
    EXPECT_TRUE(tablet->facts.display.IsLandscape());

    const Ref<Device> lying = MakeDesktop({.dataFolder = folder, .isLandscape = true});
    lying->Turn(false);
    EXPECT_TRUE(lying->facts.display.IsLandscape()) << "as its user wants it";
}

TEST_F(DeviceTest, OnlyHarmlessAddressesLeaveTheApp) {
    const Ref<Device> device = MakeDesktop({.dataFolder = folder});
    for (const char* url :
         {"file:///etc/passwd", "javascript:alert(1)", "--help", "ssh://host", "", "ftp://a/https://b"})
        EXPECT_FALSE(device->OpenUrl(url)) << url;
}

TEST_F(DeviceTest, LinksAndPushesComeThroughTheInbox) {
    const Ref<Device> device = MakeDesktop({.dataFolder = folder});
    std::string opened;
    device->linkOpened.Add(*device, [&](const std::string& link) { opened += link; });
    WriteFile(folder / "inbox/1.link", "kelmo://kelmo/missions/12\n");
    WriteFile(folder / "inbox/1.push", "{}");
    for (int i = 0; i < 3; ++i) device->Update(1);
    EXPECT_EQ(opened, "kelmo://kelmo/missions/12");
    EXPECT_EQ(device->TakePushes(), std::vector<std::string>{"{}"});
    EXPECT_TRUE(device->TakePushes().empty());
}

TEST_F(DeviceTest, KeysStayTheSameAndPrivate) {
    const std::string key = Keystore(folder).Key("tokens", 32);
    EXPECT_EQ(key.size(), 32u);
    EXPECT_EQ(Keystore(folder).Key("tokens", 32), key);
    EXPECT_EQ(std::filesystem::status(folder).permissions(), std::filesystem::perms::owner_all);
    EXPECT_EQ(Keystore(folder).Aliases(), std::vector<std::string>{"tokens"});
    Keystore(folder).Delete("tokens");
    EXPECT_NE(Keystore(folder).Key("tokens", 32), key);
    EXPECT_EQ(Keystore("/proc/nowhere").Key("tokens", 32), "");
}

}  // namespace
}  // namespace Engine
