/*
 * Listens on the loopback address and gives each connection one reply, taken from the data folder.
 * OnCreated opens the socket and starts a thread for Accept, which hands each connection to a
 * worker of its own that runs Serve. Workers leave the names of missing files in missingFiles
 * under the mutex, and OnUpdate logs them from the scene's side. Stop ends the threads before it
 * closes the socket, and does nothing when there is no socket.
 */
#include "tools/mocks/local_http_listener.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "tools/mocks/project_folders.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <future>
#include <list>
#include <regex>
#include <sstream>

namespace Kelmo::TDD {

DESCRIBE(LocalHttpListener, property<&T::port, &T::movesWhenTaken>())

void LocalHttpListener::OnCreated() {
    constexpr int anyPort = 0;
    // The second try asks for port 0, for which the system picks a free port.
    const bool listens = Listen(port) || (movesWhenTaken && Listen(anyPort));
    if (!listens) throw std::system_error(errno, std::generic_category(), FormatText("cannot listen on {0}", port));

    // Listen has stored the real port by now, so the base path is right after a move too. The
    // folder must be set before the thread starts, as the workers read it.
    folder = {node->stage.Shared<ProjectFolders>().Data(), FormatText("http://127.0.0.1:{0}/m0ck/", port)};
    listenerThread = std::thread([this] { Accept(); });
    Console::Write({ConsoleKind::Plain, FormatText("Started Listening on port {0}", port)});
}

bool LocalHttpListener::Listen(int wantedPort) {
    // A failed first try leaves its socket open, and this closes it before the next one.
    Stop();
    sockaddr_in address{.sin_family = AF_INET,
                        .sin_port = htons(static_cast<std::uint16_t>(wantedPort)),
                        .sin_addr = {htonl(INADDR_LOOPBACK)}};
    auto* const generic = reinterpret_cast<sockaddr*>(&address);
    socklen_t size = sizeof address;
    constexpr int on = 1;
    listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    // getsockname fills in the port that was really bound, which matters when wantedPort is 0.
    if (bind(listener, generic, size) || listen(listener, SOMAXCONN) || getsockname(listener, generic, &size))
        return false;
    port = ntohs(address.sin_port);
    return true;
}

void LocalHttpListener::OnUpdate(float) {
    std::unique_lock lock(mutex);
    // The names are taken out under the lock and written after it, so that workers need not wait
    // for the console.
    const std::vector<std::string> files = std::exchange(missingFiles, {});
    lock.unlock();
    for (const std::string& file : files) Console::Write({ConsoleKind::Warning, "File " + file + " does not exist!"});
}

void LocalHttpListener::Stop() {
    if (listener < 0) return;
    shutdown(listener, SHUT_RDWR);  // which ends the wait for a connection
    // The thread has to end before the descriptor is closed, or accept4 could run on a number that
    // already belongs to another file. After a failed Listen there is no thread to join.
    if (listenerThread.joinable()) listenerThread.join();
    close(std::exchange(listener, -1));
}

void LocalHttpListener::Accept() {
    std::list<std::future<void>> workers;  // each is waited for when it goes
    for (int connection; (connection = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;) {
        // Finished workers are dropped at each new connection, so that the list does not grow with
        // every request.
        workers.remove_if(
            [](auto& worker) { return worker.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
        workers.push_back(std::async(std::launch::async, [this, connection] { Serve(connection); }));
    }
}

static std::string ReceiveHead(int connection) {
    constexpr std::size_t longestHead = 16 << 10;
    std::string head;
    for (char bytes[4096]; head.find("\r\n\r\n") == head.npos && head.size() < longestHead;) {
        const ssize_t count = recv(connection, bytes, sizeof bytes, 0);
        if (count <= 0) break;
        head.append(bytes, static_cast<std::size_t>(count));
    }
    // The line end is put back because ownHost wants one after the host, even when that is the
    // last header.
    return head.substr(0, head.find("\r\n\r\n")) + "\r\n";
}

void LocalHttpListener::Serve(int connection) {
    // The two seconds count for each single call of recv or send, not for the whole connection.
    constexpr timeval patience{.tv_sec = 2};  // a silent client must not keep the scene from ending
    for (const int way : {SO_RCVTIMEO, SO_SNDTIMEO})
        setsockopt(connection, SOL_SOCKET, way, &patience, sizeof patience);

    const DataFolder::Answer answer = Answer(ReceiveHead(connection));
    std::string reply = FormatText("HTTP/1.1 {0} {1}\r\nConnection: close\r\nContent-Length: {2}\r\n", answer.status,
                                   answer.status == 200 ? "OK" : "Not Found", answer.body.size());
    if (!answer.contentType.empty()) reply += "Content-Type: " + answer.contentType + "\r\n";
    reply += "\r\n" + answer.body;
    send(connection, reply.data(), reply.size(), MSG_NOSIGNAL);
    // Tells the client that the reply is complete, so that it can hang up and end the loop below.
    shutdown(connection, SHUT_WR);
    for (char rest[4096]; recv(connection, rest, sizeof rest, 0) > 0;) {}  // unread bytes would reset the connection
    close(connection);
}

DataFolder::Answer LocalHttpListener::Answer(const std::string& head) {
    // A web page could give another name to this machine, and read the answers.
    static const std::regex ownHost(R"(\r\nhost: *(127\.0\.0\.1|localhost)(:\d{1,5})?\r\n)", std::regex::icase);
    std::string method, path;
    std::istringstream(head) >> method >> path;
    // A Host header of localhost:8099 passes. Another name, or none, gets 404 before the folder is
    // looked at.
    if (!path.starts_with("/m0ck/") || !std::regex_search(head, ownHost)) return {.status = 404};
    if (method != "GET") return {};

    DataFolder::Answer answer = folder.Get(path);
    // Several workers can be here at once, while OnUpdate takes the list away.
    const std::scoped_lock lock(mutex);
    if (!answer.missing.empty()) missingFiles.push_back(answer.missing);
    return answer;
}

}  // namespace Kelmo::TDD
