#include "net/device/cryptography_manager.h"

#include "engine/crypto/crypto.h"
#include "testing/temp_folder.h"
#include "testing/test_app.h"

namespace Kelmo {
namespace {

struct CryptographyTest : testing::Test {
    CryptographyTest() { resources->AddFolder(SOURCE_FOLDER "/assets/configuration"); }

    CryptographyManager With(const std::string& keys) {
        return {Make<Engine::Keystore>(keys), preferences, Make<BuildSettings>(resources)};
    }

    const Engine::TempFolder folder;
    const Ref<Resources> resources = Make<Resources>();
    const Ref<Preferences> preferences = Make<Preferences>(folder.path + "/preferences");
};

TEST_F(CryptographyTest, TokensComeBackOnTheSameDeviceOnly) {
    const std::string encrypted = With(folder.path + "/keys").EncryptString("a token of 25 characters!");
    EXPECT_EQ(Engine::FromBase64(encrypted)->size(), 48u);
    EXPECT_NE(With(folder.path + "/keys").EncryptString("a token of 25 characters!"), encrypted);
    EXPECT_EQ(With(folder.path + "/keys").DecryptString(encrypted), "a token of 25 characters!");

    EXPECT_THROW(With(folder.path + "/keys").EncryptString(""), EncryptionException);
    for (const std::string& damaged :
         {std::string(), std::string("no Base64"), encrypted.substr(0, 24), encrypted.substr(4)})
        EXPECT_THROW(With(folder.path + "/keys").DecryptString(damaged), DecryptionException) << damaged;
}

TEST_F(CryptographyTest, ADeviceWithoutKeystoreUsesTheBackupKeyForGood) {
    const std::string encrypted = With("/proc/no-keys-here").EncryptString("token");
    EXPECT_EQ(preferences->Int("backup_key"), 1);
    EXPECT_EQ(With(folder.path + "/keys").DecryptString(encrypted), "token");
    EXPECT_FALSE(std::filesystem::exists(folder.path + "/keys"));
}

}  // namespace
}  // namespace Kelmo
