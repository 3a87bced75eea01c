// Stands in for a web view where no display can run one: the test says what the page does.
#pragma once

#include "engine/webview/web_view.h"

namespace Engine {

class ScriptedWebView final : public WebView {
public:
    void MoveInto(unsigned long) override {}
    void SetUserAgent(const std::string& name) override { userAgent = name; }
    void Load(const std::string& address) override { url = address; }
    void Show() override { isShown = true; }
    void Hide() override { isShown = false; }
    void Close() override { Hide(); }
    std::string CurrentUrl() const override { return url; }
    void Evaluate(const std::string& script, std::function<void(bool)> done) override {
        scripts.push_back(script);
        if (done) happenings.push_back([this, done] { done(scriptsWork); });
    }
    void Deliver() override {
        for (const auto& happen : std::exchange(happenings, {})) happen();
    }

    // What the page does before the next frame.
    void Finish(int status = 200) {
        happenings.push_back([this, status] { pageFinished(status, url); });
    }
    void Send(const std::string& path, const TextMap& arguments) {
        happenings.push_back([this, message = PageMessage{path, arguments, url}] { messageReceived(message); });
    }

    std::string userAgent;
    std::string url;
    bool isShown = false;
    std::vector<std::string> scripts;
    bool scriptsWork = true;

private:
    std::vector<std::function<void()>> happenings;
};

}  // namespace Engine
