// The sockets: HTTP and websocket on one port of this machine.
#pragma once

#include <memory>
#include <string>

namespace Backend {

class Service;

class Server {
public:
    // Port 0 takes a free one. Throws std::runtime_error when the port is taken. The name stands in each reply.
    Server(Service&, unsigned short port, std::string name = "Kelmo");
    ~Server();  // hangs up on everybody

    unsigned short Port() const;
    void CutWebSocketsOf(int account);  // without a word, as a bad line does

private:
    struct Sockets;
    std::unique_ptr<Sockets> sockets;
};

}  // namespace Backend
