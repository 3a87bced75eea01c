#include "engine/webview/web_view.h"

#include "engine/device/process.h"
#include "engine/http/url.h"
#include "engine/webview/wire.h"

#include <sys/socket.h>
#include <unistd.h>

namespace Engine {
namespace {

// Speaks for the page in its own process. When that ends too early, another one takes up where it was.
class PageProcess final : public WebView {
public:
    explicit PageProcess(const WebViewOptions& options) : options(options) {
        std::filesystem::create_directories(options.dataFolder);
        std::filesystem::permissions(options.dataFolder, std::filesystem::perms::owner_all);  // cookies are keys, too
        Start();
    }
    ~PageProcess() override { Stop(); }

    void MoveInto(unsigned long number) override {
        window = number;
        Send({"window", std::to_string(number)});
    }
    void SetUserAgent(const std::string& name) override {
        userAgent = name;
        Send({"agent", name});
    }
    void Load(const std::string& url) override {
        if (!IsRunning()) Start();
        wantedUrl = url;
        Send({"load", url});
    }
    void Show() override {
        isShown = true;
        Send({"show"});
    }
    void Hide() override {
        isShown = false;
        Send({"hide"});
    }
    void Close() override {
        Stop();
        isShown = false;
        wantedUrl.clear();
        currentUrl.clear();
        restarts = 0;
    }
    std::string CurrentUrl() const override { return currentUrl; }

    void Evaluate(const std::string& script, std::function<void(bool)> done) override {
        scripts[++lastScript] = std::move(done);
        Send({"run", std::to_string(lastScript), script});
    }

    void Deliver() override {
        const Ref<WebView> kept(*this);  // events may let go of it
        while (const auto words = IsRunning() ? ReceiveWords(socket) : std::nullopt) {
            if (words->empty()) return Restart();
            Hear(*words);
        }
    }

private:
    bool IsRunning() const { return socket >= 0; }
    void Send(const Words& words) const {
        if (IsRunning()) SendWords(socket, words);
    }

    void Start() {
        int ends[2];
        if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) != 0)
            throw std::runtime_error("no sockets left");
        socket = ends[0];
        const auto program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("web-page");
        StartProcess({program, options.scheme, options.dataFolder}, ends[1]);
        close(ends[1]);
        if (window != 0) MoveInto(window);
        if (!userAgent.empty()) SetUserAgent(userAgent);
    }

    // The process ends by itself when its line is closed.
    void Stop() {
        if (IsRunning()) close(std::exchange(socket, -1));
    }

    void Restart() {
        constexpr int tries = 3;
        for (const auto& [number, done] : std::exchange(scripts, {}))
            if (done) done(false);
        Stop();
        if (++restarts >= tries) return pageFinished(-1, wantedUrl);  // each Load from now on is one more try
        Start();
        if (!wantedUrl.empty()) Load(wantedUrl);
        if (isShown) Show();
    }

    void Hear(const Words& words) {
        const std::string& news = words[0];
        if (news == "address") currentUrl = words[1];
        if (news == "finished") pageFinished(std::stoi(words[1]), words[2]);
        if (news == "message") messageReceived(ReadMessage(words[1], words[2]));
        if (news == "leave" && mayClose && mayClose()) Hide();
        if (news != "ran") return;
        if (const auto script = scripts.extract(std::stoi(words[1])); script && script.mapped())
            script.mapped()(words[2] == "1");
    }

    PageMessage ReadMessage(std::string_view address, const std::string& sender) const {
        address.remove_prefix(options.scheme.size() + 1);  // with its colon
        address.remove_prefix(std::min(address.find_first_not_of('/'), address.size()));
        const std::size_t end = std::min(address.find('?'), address.size());
        std::string_view path = address.substr(0, end), query = address.substr(std::min(end + 1, address.size()));
        if (path.ends_with('/')) path.remove_suffix(1);
        return {std::string(path), ParseQuery(query.substr(0, query.find('#'))), sender};
    }

    const WebViewOptions options;
    unsigned long window = 0;
    int socket = -1;
    std::string userAgent, wantedUrl, currentUrl;
    bool isShown = false;
    std::map<int, std::function<void(bool)>> scripts;  // that run, by number
    int lastScript = 0;
    int restarts = 0;
};

}  // namespace

Ref<WebView> StartWebView(const WebViewOptions& options) { return Make<PageProcess>(options); }

}  // namespace Engine
