#include "engine/webview/wire.h"

#include <sys/socket.h>

namespace Engine {

void SendWords(int socket, const Words& words) {
    std::string packet;
    for (const std::string& word : words) packet += word + '\0';
    send(socket, packet.data(), packet.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
}

std::optional<Words> ReceiveWords(int socket) {
    const ssize_t size = recv(socket, nullptr, 0, MSG_PEEK | MSG_TRUNC | MSG_DONTWAIT);
    if (size < 0 && (errno == EAGAIN || errno == EINTR)) return {};
    if (size <= 0) return Words();
    std::string packet(std::size_t(size), '\0');
    recv(socket, packet.data(), packet.size(), 0);
    Words words;
    for (std::size_t begin = 0; begin < packet.size(); begin += words.back().size() + 1)
        words.emplace_back(packet.c_str() + begin);
    return words;
}

}  // namespace Engine
