// A websocket on a thread of its own. The main thread hears of it frame by frame.
#pragma once

#include "engine/objects/event.h"
#include "engine/objects/text_map.h"

#include <map>

namespace Engine {

class SocketLine;
struct SocketInbox;

class WebSocket : public RefTarget {
public:
    enum class State { Connecting, Open, Closing, Closed };  // Connecting also before the first Connect

    struct Options {
        std::string url;          // wss, or ws
        TextMap headers;          // of the opening handshake
        std::string authorities;  // a PEM file in place of the system's certificate authorities
    };
    explicit WebSocket(Options);
    ~WebSocket();  // drops the connection, unless it is closing already

    State GetState() const;
    void Connect();                                   // also again, once it is closed
    void Close(int code, const std::string& reason);  // with 1006 it is dropped without a word to the server

    // What is sent while the socket is not open fails, and raises `failed`.
    void Send(std::string text, std::function<void(bool sent)> done = {});
    bool SendNow(std::string text);  // waits until it is on its way, for a second at most

    // To be called once a frame: raises at most one of the first three events, and one text.
    void Deliver();
    Event<> opened;
    Event<int, const std::string&> closed;  // code and reason; 1006 for all that breaks off or never comes about
    Event<const std::string&> failed;       // the connection goes on
    Event<const std::string&> received;

private:
    int Post(std::string text);

    const Options options;
    const std::shared_ptr<SocketInbox> inbox;  // filled by the connection's thread
    std::shared_ptr<SocketLine> line;
    bool isClosing = false;
    std::map<int, std::function<void(bool)>> sending;  // by the number of the text
    int lastText = 0;
};

}  // namespace Engine
