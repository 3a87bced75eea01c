// A web page inside the app's window, such as the one that takes passwords.
//
// Pages talk to the app by leading themselves to an address of its own: "kelmo://oauth2/code?locale=nl-NL" arrives
// as the path "oauth2/code" with one argument.
#pragma once

#include "engine/objects/event.h"
#include "engine/objects/text_map.h"

#include <filesystem>

namespace Engine {

struct PageMessage {
    std::string path;
    TextMap arguments;
    std::string sender;  // address of the page that it comes from: whoever trusts a message has to look at it
};

class WebView : public RefTarget {
public:
    virtual ~WebView() = default;

    virtual void MoveInto(unsigned long window) = 0;  // X11's number; before that, it has a window of its own
    virtual void SetUserAgent(const std::string&) = 0;
    virtual void Load(const std::string& url) = 0;
    virtual void Show() = 0;  // over all of the window
    virtual void Hide() = 0;  // the page stays as it is
    virtual void Close() = 0;  // the page goes, and the memory that it took; the next Load opens a new one
    virtual std::string CurrentUrl() const = 0;

    // The page may have given way to another by then: a script that holds secrets looks at location.origin first.
    virtual void Evaluate(const std::string& script, std::function<void(bool success)> done = {}) = 0;

    virtual void Deliver() = 0;                   // once a frame: raises the events
    Event<int, const std::string&> pageFinished;  // HTTP status, 0 if it did not load, -1 if its program fails; address
    Event<const PageMessage&> messageReceived;
    std::function<bool()> mayClose;  // asked when the user wants to leave the page; true hides it
};

struct WebViewOptions {
    std::string scheme;                // of messages
    std::filesystem::path dataFolder;  // for cookies and the like
};

// Runs the page in a process of its own, so that neither its crash nor its start holds up the app. It can begin before
// the app has a window.
Ref<WebView> StartWebView(const WebViewOptions&);

}  // namespace Engine
