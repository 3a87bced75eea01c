// The app on a desktop, which stands in for a phone or a tablet. `./run --help` explains the options.
#include "app/hosted/host_calls.h"
#include "app/services/device_window.h"
#include "app/services/disable_msaa.h"
#include "app/services/landscape_manager.h"
#include "core/config/locale_configuration_tool.h"
#include "core/i18n/locale.h"
#include "core/platform/platform.h"
#include "engine/device/desktop.h"
#include "engine/device/process.h"
#include "engine/window/window.h"
#include "tools/development/development_settings.h"

#include <CLI/CLI.hpp>
#include <malloc.h>
#include <poll.h>
#include <unistd.h>

#include <future>
#include <iostream>

using namespace Kelmo;

struct Options {
    std::string language;
    bool isTablet = false;
    bool isLandscape = false;
    std::vector<float> size;
    std::string server;
    std::string port;  // of the server on this machine, where the usual one is taken
    std::string login = "web";
    bool isDevelopment = false;
    std::string game;

    bool SayWhichDevice() const { return isTablet || isLandscape || !size.empty() || !game.empty(); }
};

static void AddTo(CLI::App& parser, Options& options) {
    parser.set_help_flag();
    parser.add_option("--locale", options.language)->check(CLI::IsMember({"nl", "pl", "de"}));
    parser.add_flag("--tablet", options.isTablet);
    parser.add_flag("--landscape", options.isLandscape);
    parser.add_option("--size", options.size)->delimiter('x')->expected(2)->check(CLI::Range(100, 8000));
    parser.add_option("--game", options.game)->check(CLI::IsMember(HostCalls::Games()));
    parser.add_option("--server", options.server);
    parser.add_option("--port", options.port);
    parser.add_option("--login", options.login)->check(CLI::IsMember({"web", "app"}));
    parser.add_flag("--debug", options.isDevelopment);
}

static std::filesystem::path DataFolder(const Options& options) {
    const std::filesystem::path own = DataFolderFor(options.server, Engine::UserDataFolder("kelmo"));
    std::error_code ignored;
    std::filesystem::create_directories(own, ignored);
    std::filesystem::permissions(own, std::filesystem::perms::owner_all, ignored);  // it tells of children
    if (access(own.c_str(), W_OK) == 0) return own;
    std::string passing = std::filesystem::temp_directory_path() / "kelmo-XXXXXX";  // the disk is read-only
    if (!mkdtemp(passing.data())) throw std::runtime_error("there is no place to write to");
    return passing;
}

static Ref<Device> MakeDevice(const Options& options) {
    return Engine::MakeDesktop({.dataFolder = DataFolder(options),
                                .isTablet = options.isTablet,
                                .isLandscape = options.isLandscape,
                                .needsNoNetwork = options.server.empty()});
}

static Platform MakePlatform(const Options& options, const Ref<Device>& device) {
    const std::filesystem::path data = device->facts.dataFolder;
    Platform platform{
        .device = device,
        .http = Engine::MakeHttp(),
        .resources = Make<Resources>(),
        .preferences = Make<Preferences>(data / "preferences"),
        .isInWindow = true,
    };
    if (options.login == "web" && options.game.empty())
        platform.webView = Engine::StartWebView({.scheme = "kelmo", .dataFolder = data / "login"});
    platform.resources->AddFolder(SOURCE_FOLDER "/assets/configuration");
    platform.resources->AddFolder(SOURCE_FOLDER "/assets/translations");
    if (!options.port.empty()) UseServer("http://127.0.0.1:" + options.port, *platform.resources);
    if (!options.server.empty()) UseServer(options.server, *platform.resources);
    if (options.isDevelopment) EnableDevelopment(*platform.resources);
    if (!options.language.empty())
        platform.preferences->Set("locale", KelmoLocale::FromLanguage(options.language).Id);
    LandscapeManager::Remember(*platform.preferences, options.isLandscape);
    return platform;
}

// What nobody has said follows from the room on the desktop.
static Options Completed(Options options, Vec2 room) {
    if (!options.size.empty()) options.isLandscape = options.size[0] > options.size[1];
    if (options.SayWhichDevice()) return options;
    options.isTablet = DeviceWindow::IsForTablet(room);
    options.isLandscape = room.x > room.y;
    return options;
}

// A device that was asked for keeps its shape.
static Vec2 WindowSize(const Options& asked, const Engine::Display& display, Vec2 room) {
    if (!asked.size.empty()) return {asked.size[0], asked.size[1]};
    if (!asked.SayWhichDevice()) return room;
    const Vec2 pixels{static_cast<float>(display.width), static_cast<float>(display.height)};
    const Vec2 share = room / pixels;
    return pixels * std::min(share.x, share.y);
}

static Vec2 SmallestCanvas(const Engine::Display& display, bool isTablet) {
    if (isTablet) return {1920, 1920};
    return display.IsLandscape() ? Vec2{2560, 1440} : Vec2{1080, 1920};
}

// Never waits for a line.
static void ListenToHost(HostCalls& host) {
    char text[4096];
    pollfd input{.fd = STDIN_FILENO, .events = POLLIN};
    const ssize_t length = poll(&input, 1, 0) > 0 ? read(STDIN_FILENO, text, sizeof text) : 0;
    if (length > 0) host.Take({text, static_cast<std::size_t>(length)});
    if (const std::string fault = host.Deliver(); !fault.empty()) std::cerr << "kelmo: " << fault << std::endl;
}

// What closed pages leave between others goes back to the system only on request. It takes about a millisecond.
static void GiveMemoryBack(float seconds) {
    constexpr float interval = 10;
    static float waited = 0;
    waited += seconds;
    if (waited < interval) return;
    waited = 0;
    malloc_trim(0);
}

static void WhenOpen(const std::optional<HostCalls>& host) {
    std::cout << "Kelmo is open" << std::endl;
    if (host)
        for (const std::string_view call : host->Operations()) std::cout << "It takes " << call << std::endl;
    // Or the memory of decoded pictures would never go back to the system, nor that of pages that are closed.
    for (const int threshold : {M_MMAP_THRESHOLD, M_TRIM_THRESHOLD}) mallopt(threshold, 128 * 1024);
}

static void PrepareFirstScene(Stage& stage, const Options& options, const Ref<Device>& device) {
    stage.screen.reference = SmallestCanvas(device->facts.display, options.isTablet);
    AddFiles(stage, SOURCE_FOLDER);
    stage.Shared<Platform>() = MakePlatform(options, device);
    if (!options.game.empty()) return;
    stage.scenes.Load("scene_app_loader");
    stage.Step(0);
    stage.LayOut();  // for the scene, which has come at the end of that step
    Engine::Painter first;  // which sets the workers decoding its pictures
    first.Begin(stage.screen);
    stage.Draw(first);
}

static void Run(const Options& given) {
    Engine::LetEndedProcessesGo();
    const auto display = Engine::OpenDisplay();
    const Vec2 room = Engine::DesktopRoom();
    const Options options = Completed(given, room);
    const Ref<Device> device = MakeDevice(options);
    const Vec2 size = WindowSize(given, device->facts.display, room);
    Stage stage(size);

    // The graphics driver takes long to start. Only for that while does the stage belong to another thread.
    auto prepared = std::async(std::launch::async, [&] { PrepareFirstScene(stage, options, device); });
    constexpr Engine::Rgba sky{0xA7, 0xDA, 0xFE, 0xFF};
    Engine::Surface surface("Kelmo", size);
    surface.SetIcon(SOURCE_FOLDER "/assets/icon.png");
    surface.SetGround(sky);
    if (!given.SayWhichDevice())
        surface.Fill();
    else if (options.size.empty())
        surface.Fit();
    prepared.get();

    const Platform platform = stage.Shared<Platform>();
    std::optional<HostCalls> host;
    if (!options.game.empty()) {
        host.emplace(stage, options.game);
        stage.Step(0);
    }
    Engine::Window window(stage, std::move(surface));
    Engine::DeviceFacts& facts = platform.device->facts;
    facts.gpu = window.Graphics().Gpu();
    facts.graphicsApi = window.Graphics().Api();
    Kelmo::DisableMsaaOnPowerVRDevices::DisableMsaaOnPowerVR(facts);
    if (platform.webView) platform.webView->MoveInto(window.X11Window());
    const auto deviceWindow = Make<DeviceWindow>(stage, [&](Vec2 size) { window.Resize(size); });
    deviceWindow->isAnyDevice = !given.SayWhichDevice();
    window.beforeFrame = [&](float seconds) {
        deviceWindow->Follow();
        platform.device->Update(seconds);
        platform.http->Deliver();
        if (host) ListenToHost(*host);
        if (platform.webView) platform.webView->Deliver();
        GiveMemoryBack(seconds);
    };
    window.whileResting = [&](float seconds) { platform.http->Wait(seconds); };
    window.whenShown = [&] { WhenOpen(host); };
    window.Run();
}

static int Fail(const std::exception& error) {
    std::cerr << "kelmo: " << error.what() << '\n';
    return 1;
}

int main(int count, char** arguments) {
    Options options;
    CLI::App parser;
    AddTo(parser, options);
    CLI11_PARSE(parser, count, arguments);
    try {
        Run(options);
    } catch (const Engine::CannotDraw& error) {
        Engine::DrawAnotherWay(arguments);
        return Fail(error);
    } catch (const std::exception& error) {
        return Fail(error);
    }
}
