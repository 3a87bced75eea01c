#include "core/config/device_detection.h"
#include "core/config/kelmo_configuration.h"
#include "core/config/kelmo_orvanta_locale.h"
#include "core/config/locale_configuration_tool.h"
#include "core/config/url_configuration.h"
#include "engine/device/desktop.h"
#include "engine/files/files.h"
#include "testing/temp_folder.h"
#include "testing/test_app.h"

namespace Kelmo {
namespace {

struct ConfigTest : testing::Test {
    ConfigTest() {
        resources->AddFolder(SOURCE_FOLDER "/assets/configuration");
        resources->AddFolder(folder.path);
        app.graph.Provide(resources);
        app.graph.Provide(preferences);
        app.graph.Provide(device);
    }

    Ref<KelmoConfiguration> WithOverride(const Json& document) {
        Engine::WriteFile(folder.path + "/LocaleConfigurationOverride.json", document.dump());
        return Make<KelmoConfiguration>(resources, preferences, device, app.graph.Get<BuildSettings>());
    }

    TestApp app;
    const Engine::TempFolder folder;
    const Ref<Resources> resources = Make<Resources>();
    const Ref<Preferences> preferences = Make<Preferences>(folder.path + "/preferences");
    const Ref<Device> device = Engine::MakeDesktop({.dataFolder = folder.path});
};

TEST_F(ConfigTest, TheDeviceKeepsItsId) {
    const std::string id = app.graph.Get<KelmoConfiguration>()->DeviceId();
    EXPECT_EQ(id.size(), 36u);
    EXPECT_EQ(preferences->Text("DeviceId"), id);
    EXPECT_EQ(WithOverride(Json::object())->DeviceId(), id);

    preferences->Set("DeviceId", "00112233-4455-6677-8899-aabbccddeeff");
    EXPECT_EQ(WithOverride(Json::object())->DeviceId_b64(), "MyIRAFVE");
}

TEST_F(ConfigTest, TheUserAgentNamesAppAndDevice) {
    device->facts.system = "Linux";
    device->facts.model = "PC";
    const auto config = app.graph.Get<KelmoConfiguration>();
    EXPECT_EQ(config->UserAgent(), "Orvanta phone 4.0.15/4283; OS: Linux; Device: PC");
    config->SetTablet(true);
    EXPECT_EQ(config->UserAgent(), "Orvanta tablet 4.0.15/4283; OS: Linux; Device: PC");

    const BaseConfiguration_Impl base(true, *resources, *preferences, device, app.graph.Get<BuildSettings>());
    EXPECT_EQ(base.UserAgent(), "Orvanta tablet 1.0/1628; OS: Linux; Device: PC");
}

TEST_F(ConfigTest, ABuildCanBeLedToOtherServers) {
    const Json document{
        {"IS_STAGING", true}, {"REMOTE_LOGGING_ENABLED", true}, {"TEST_SERVER_URL", "ws://10.0.0.2:8099"}};
    const auto config = WithOverride(document);
    EXPECT_TRUE(config->IsStaging());
    EXPECT_TRUE(config->RemoteLoggingEnabled());
    EXPECT_EQ(config->WS_TestServerUrl(), "ws://10.0.0.2:8099");
    EXPECT_EQ(config->HTTP_TestServerUrl(), "http://10.0.0.2:8099");

    for (const char* missing : {"IS_STAGING", "REMOTE_LOGGING_ENABLED", "TEST_SERVER_URL"}) {
        Json part = document;
        part.erase(missing);
        EXPECT_FALSE(WithOverride(part)->RemoteLoggingEnabled()) << missing;
    }
}

TEST_F(ConfigTest, TheDevelopersToolSaysNoMoreThanItsKindNeeds) {
    LocaleConfiguration tool;
    using enum LocaleConfiguration::Types;
    const std::string always = "TEST_SERVER_URL SKIP_PAUSE_BEHAVIOUR SKIP_UPDATE_SCREEN ";
    for (const auto& [type, members] : std::map<LocaleConfiguration::Types, std::string>{
             {Developer, always + "URL_LOGIN URL_API URL_WSS CLIENT_ID CLIENT_SECRET "},
             {LocalStaging, always + "URL_LOGIN URL_API IS_STAGING "},
             {Staging, always + "IS_STAGING "},
             {Live, always}}) {
        tool.SetType(type);
        std::string names;
        const Json document = tool.GetLocalConfiguration();
        for (const auto& [name, value] : document.items()) names += name + " ";
        EXPECT_EQ(names, members);
    }
}

TEST_F(ConfigTest, AnotherServerStandsInForAllOfThem) {
    const std::string address = "http://10.0.0.2:8000";
    UseServer(address, *resources);
    const Json override = resources->Document("LocaleConfigurationOverride").value();
    for (const char* name : {"URL_LOGIN", "URL_API", "URL_WSS"}) EXPECT_FALSE(override.contains(name)) << name;
    EXPECT_EQ(app.graph.Get<BuildSettings>()->webLoginHost, address);
    for (const std::string name : {"nl", "pl", "de"}) {  // which decides in whose school a new guest is
        const KelmoOrvantaLocale locale(*resources, "locale-" + name, app.graph.Get<BuildSettings>());
        for (const std::string& url : {locale.URL_LOGIN(), locale.URL_API(), locale.URL_EXCEPTION()})
            EXPECT_EQ(url, address + "/" + name);
        EXPECT_EQ(locale.URL_WSS(), "ws://10.0.0.2:8000/" + name);
        EXPECT_EQ(locale.networkCheckURL, address + "/" + name + "/check");
        EXPECT_EQ(locale.languageAsset, name);
    }
}

TEST(DataFolderTest, EachServerHasItsOwn) {
    std::set<std::filesystem::path> folders;
    for (const char* server : {"", "http://a", "https://a", "http://a:81", "http://a/b", "http://a/../../.."}) {
        const std::filesystem::path folder = DataFolderFor(server, "/data").lexically_normal();
        EXPECT_TRUE(folder.string().starts_with("/data")) << folder;
        EXPECT_TRUE(folders.insert(folder).second) << folder;
    }
    EXPECT_EQ(DataFolderFor("http://a/", "/data"), DataFolderFor("http://a", "/data"));
}

TEST_F(ConfigTest, EachLanguageHasItsServersAndHash) {
    const auto settings = app.graph.Get<BuildSettings>();
    for (const std::string name : {"nl", "pl", "de"}) {
        KelmoOrvantaLocale locale(*resources, "locale-" + name, settings);
        EXPECT_TRUE(locale.URL_API().ends_with("/" + name));
        EXPECT_TRUE(locale.cultureString.starts_with(name + "-"));
    }
    Engine::WriteFile(folder.path + "/own.json",
                      R"({"clientSecret": "secret", "urlStagingPaths": {"urlAPI": "staging"}})");
    KelmoOrvantaLocale locale(*resources, "own", settings);
    EXPECT_EQ(locale.ComputeHash("12ab"), "IQOUbaK9");
    EXPECT_EQ(locale.URL_API(), "");
    locale.isStaging = true;
    EXPECT_EQ(locale.URL_API(), "staging");
    EXPECT_FALSE(app.graph.Get<KelmoURLConfiguration>()->home.empty());
}

TEST(DeviceDetectionTest, TabletsAreLargeAndNotTooLong) {
    const std::pair<Engine::Display, bool> cases[] = {
        {{.width = 1200, .height = 1920, .diagonal = 9.4f}, true},
        {{.width = 1920, .height = 1200, .diagonal = 9.4f}, true},
        {{.width = 1080, .height = 2400, .diagonal = 6.9f}, false},
        {{.width = 1536, .height = 2048, .diagonal = 6.4f}, false},
        {{.width = 0, .height = 0, .diagonal = 0}, false},
    };
    for (const auto& [display, isTablet] : cases)
        EXPECT_EQ(DeviceDetection::isTablet(display), isTablet) << display.diagonal;
}

}  // namespace
}  // namespace Kelmo
