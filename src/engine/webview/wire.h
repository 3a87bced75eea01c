// How the app and the process of its web page talk: a few texts at a time over a pair of sockets.
#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Engine {

using Words = std::vector<std::string>;

// Does not wait. What the other side is not there to take is lost.
void SendWords(int socket, const Words&);

// Nothing when there is nothing yet, and no words when the other side has gone.
std::optional<Words> ReceiveWords(int socket);

}  // namespace Engine
