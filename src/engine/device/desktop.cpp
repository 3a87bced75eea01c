#include "engine/device/desktop.h"

#include "engine/crypto/crypto.h"
#include "engine/device/process.h"
#include "engine/files/files.h"
#include "engine/http/url.h"

#include <link.h>

namespace Engine {
namespace {

// What follows the name in a file of lines such as "MemTotal:  16 kB" or "PRETTY_NAME=\"Debian\"".
std::string Fact(const char* file, std::string_view name) {
    std::ifstream in(file);
    for (std::string line; std::getline(in, line);) {
        if (!line.starts_with(name)) continue;
        const std::size_t begin = line.find_first_not_of(" \t:=\"", name.size());
        return begin == line.npos ? "" : line.substr(begin, line.find_last_not_of(" \t\"") + 1 - begin);
    }
    return {};
}

int Megabytes(std::string_view name) { return std::atoi(Fact("/proc/meminfo", name).c_str()) / 1024; }

std::string Language() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* locale = std::getenv(name); locale && *locale)
            return std::string(locale, strcspn(locale, "_.@"));
    return "en";
}

// The linker's own mark on this program: one of several notes in a row, each with a name and some bytes.
std::string BuildId() {
    std::string id;
    const auto read = [](dl_phdr_info* program, std::size_t, void* id) {
        const auto padded = [](std::size_t size) { return (size + 3) / 4 * 4; };
        for (const ElfW(Phdr)& header : std::span(program->dlpi_phdr, program->dlpi_phnum)) {
            if (header.p_type != PT_NOTE) continue;
            const auto* at = reinterpret_cast<const char*>(program->dlpi_addr + header.p_vaddr);
            for (const char* const end = at + header.p_memsz; at < end;) {
                const auto* note = reinterpret_cast<const ElfW(Nhdr)*>(at);
                at += sizeof *note + padded(note->n_namesz);
                if (note->n_type == NT_GNU_BUILD_ID) static_cast<std::string*>(id)->assign(at, note->n_descsz);
                at += padded(note->n_descsz);
            }
        }
        return 1;  // the first is the program itself, the others are its libraries
    };
    dl_iterate_phdr(read, &id);
    return ToHex(id);
}

DeviceFacts FactsOf(const DesktopSettings& settings) {
    DeviceFacts facts{.dataFolder = settings.dataFolder,
                      .model = Fact("/sys/class/dmi/id/product_name", ""),
                      .system = Fact("/etc/os-release", "PRETTY_NAME"),
                      .processor = Fact("/proc/cpuinfo", "model name"),
                      .buildId = BuildId(),
                      .language = Language(),
                      .megabytes = Megabytes("MemTotal"),
                      .staysOnItsSide = settings.isLandscape};
    if (facts.model.empty()) facts.model = "PC";
    if (settings.isTablet) facts.display = {.width = 1200, .height = 1920, .diagonal = tabletInches};
    if (settings.isLandscape) std::swap(facts.display.width, facts.display.height);
    return facts;
}

class Desktop final : public Device {
public:
    explicit Desktop(const DesktopSettings& settings) : Device(FactsOf(settings)), settings(settings) {}

    void Update(float seconds) override {
        for (const auto& allow : std::exchange(asked, {})) allow(PermissionAnswer::Allow);
        if ((sinceCheck += seconds) < 1) return;
        sinceCheck = 0;
        const bool wasLow = std::exchange(isLow, Megabytes("MemAvailable") < facts.megabytes / 20);
        if (isLow && !wasLow) memoryLow();
        for (const std::string& link : TakeFromInbox(".link")) linkOpened(lastLink = link);
    }

    void Share(const std::string& text) override { OpenUrl("mailto:?body=" + PercentEncode(text)); }

    Reachability Network() const override {
        if (settings.needsNoNetwork) return Reachability::LocalNetwork;
        std::ifstream routes("/proc/net/route");
        for (std::string line; std::getline(routes, line);) {
            std::istringstream fields(line);
            std::string interface, destination;
            fields >> interface >> destination;
            if (destination != "00000000") continue;  // not a way out
            return interface.starts_with("ww") || interface.starts_with("ppp") ? Reachability::Carrier
                                                                               : Reachability::LocalNetwork;
        }
        return Reachability::None;
    }

    std::vector<std::string> TakePushes() override { return TakeFromInbox(".push"); }

    // Desktops ask nobody.
    bool HasPermission(Permission) const override { return true; }
    void AskPermission(Permission, std::function<void(PermissionAnswer)> done) override {
        asked.push_back(std::move(done));
    }
    bool MayNotify() const override { return true; }
    void OpenNotificationSettings() override { StartProcess({"gnome-control-center", "notifications"}); }
    void OpenAppSettings() override { StartProcess({"gnome-control-center", "applications"}); }

private:
    bool Open(const std::string& url) override { return settings.opensLinks && StartProcess({"xdg-open", url}); }

    std::vector<std::string> TakeFromInbox(std::string_view ending) const {
        std::vector<std::string> texts;
        const std::filesystem::path inbox = facts.dataFolder / "inbox";
        for (const std::string& name : FilesByLastAccess(inbox)) {
            if (!name.ends_with(ending)) continue;
            const std::string text = ReadFile(inbox / name).value_or("");
            if (text.empty()) continue;  // it is still being written
            texts.push_back(text.substr(0, text.find_last_not_of(" \r\n") + 1));
            std::filesystem::remove(inbox / name);
        }
        return texts;
    }

    const DesktopSettings settings;
    std::vector<std::function<void(PermissionAnswer)>> asked;
    float sinceCheck = 0;
    bool isLow = false;
};

}  // namespace

Ref<Device> MakeDesktop(const DesktopSettings& settings) { return Make<Desktop>(settings); }

std::filesystem::path UserDataFolder(const std::string& app) {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data == '/') return std::filesystem::path(data) / app;
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : "/tmp") / ".local/share" / app;
}

}  // namespace Engine
