#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <string>
#include <thread>
#include <vector>

namespace Engine {

// Answers each connection with what `reply` makes of the request, byte for byte; never, where that is nothing.
class WebServer {
public:
    explicit WebServer(std::function<std::string(const std::string& request)> reply) : reply(std::move(reply)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener, 64);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread = std::thread([this] { Serve(); });
    }
    ~WebServer() {
        shutdown(listener, SHUT_RDWR);
        thread.join();
        for (const int connection : connections) close(connection);
        close(listener);
    }

    std::string url;

private:
    void Serve() {
        for (int connection; (connection = accept(listener, nullptr, nullptr)) >= 0;
             connections.push_back(connection)) {
            const std::string answer = reply(Receive(connection));
            if (answer.empty()) continue;
            send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
            shutdown(connection, SHUT_WR);
        }
    }

    static std::string Receive(int connection) {
        std::string request;
        for (char bytes[4096]; !IsWhole(request);) {
            const auto count = recv(connection, bytes, sizeof bytes, 0);
            if (count <= 0) break;
            request.append(bytes, std::size_t(count));
        }
        return request;
    }

    static bool IsWhole(const std::string& request) {
        const auto end = request.find("\r\n\r\n");
        const auto length = request.find("Content-Length: ");
        return end != request.npos &&
               request.size() >= end + 4 + (length == request.npos ? 0 : std::stoul(request.substr(length + 16)));
    }

    const std::function<std::string(const std::string&)> reply;
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    std::vector<int> connections;
    std::thread thread;
};

}  // namespace Engine
