// The only file that sees Boost: it takes long to compile.
#include "backend/server/server.h"

#include "backend/server/pool.h"
#include "backend/server/ranges.h"
#include "backend/server/service.h"

#include <boost/asio.hpp>
#include <boost/beast.hpp>

#include <deque>
#include <mutex>
#include <thread>
#include <unordered_map>

namespace Backend {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using asio::ip::tcp;
using HttpRequest = http::request<http::string_body>;

namespace {

constexpr std::size_t largestBody = 2 << 20;      // a recording; many may be under way at once
constexpr std::size_t largestMessage = 64 << 10;  // from a websocket
constexpr std::size_t largestBacklog = 1 << 20;   // of what a websocket has yet to read
constexpr int threadCount = 4, threadsPerPool = 4;

using SharedText = std::shared_ptr<const std::string>;  // one copy for all who are to get it

// One open websocket. All of it happens on the socket's own strand.
struct Channel : std::enable_shared_from_this<Channel> {
    Channel(beast::tcp_stream stream, int account, std::chrono::milliseconds idleLimit)
        : socket(std::move(stream)), account(account) {
        socket.next_layer().expires_never();
        socket.set_option(websocket::stream_base::timeout{
            .handshake_timeout = idleLimit, .idle_timeout = idleLimit, .keep_alive_pings = true});
        socket.read_message_max(largestMessage);
    }

    void Send(std::string text) { Send(std::make_shared<const std::string>(std::move(text))); }

    void Send(SharedText text) {
        asio::post(socket.get_executor(), [self = shared_from_this(), text = std::move(text)]() mutable {
            if (self->backlog > largestBacklog) return self->socket.next_layer().close();
            self->backlog += text->size();
            self->waiting.push_back(std::move(text));
            if (self->waiting.size() == 1) self->SendNext();
        });
    }

    void SendNext() {
        const auto goOn = [self = shared_from_this()](beast::error_code error, std::size_t) {
            if (error) return self->socket.next_layer().close();
            self->backlog -= self->waiting.front()->size();
            self->waiting.pop_front();
            if (!self->waiting.empty()) self->SendNext();
        };
        socket.async_write(asio::buffer(*waiting.front()), goOn);
    }

    void Cut() {
        asio::post(socket.get_executor(), [self = shared_from_this()] { self->socket.next_layer().close(); });
    }

    websocket::stream<beast::tcp_stream> socket;
    const int account;
    std::deque<SharedText> waiting;
    std::size_t backlog = 0;  // in bytes
};

bool IsThisMachine(std::string_view host) {
    const std::size_t colon = std::min(host.find(':'), host.size());
    const std::string_view name = host.substr(0, colon);
    return (name == "127.0.0.1" || name == "localhost") && host.find_first_not_of("0123456789", colon + 1) == host.npos;
}

// A page in a browser can send requests here, also under a name of its own that it has pointed at this machine.
bool IsForeign(const HttpRequest& request) {
    const std::string host = request[http::field::host], origin = request[http::field::origin];
    return !IsThisMachine(host) || (!origin.empty() && origin != "http://" + host);
}

}  // namespace

struct Server::Sockets : PushSink {
    Sockets(Service& service, unsigned short port, std::string name)
        : service(service), name(std::move(name)), acceptor(io, {asio::ip::address_v4::loopback(), port}) {
        service.SendPushesTo(this);
        asio::co_spawn(io, Accept(), asio::detached);
        for (int i = 0; i < threadCount; ++i) threads.emplace_back([this] { io.run(); });
    }

    ~Sockets() override {
        service.SendPushesTo(nullptr);
        io.stop();
        for (std::thread& thread : threads) thread.join();
    }

    asio::awaitable<void> Accept() {
        for (;;) {
            tcp::socket socket(asio::make_strand(io));
            beast::error_code error;
            co_await acceptor.async_accept(socket, asio::redirect_error(asio::use_awaitable, error));
            if (error) {  // too many open files, say: it passes
                asio::steady_timer timer(io, std::chrono::milliseconds(100));
                co_await timer.async_wait(asio::use_awaitable);
                continue;
            }
            // Else a push that follows another waits until the first has been acknowledged, for up to 40 ms.
            socket.set_option(tcp::no_delay(true), error);
            const auto strand = socket.get_executor();
            // Whatever goes wrong with one visitor ends the talk with that one only.
            asio::co_spawn(strand, Talk(beast::tcp_stream(std::move(socket))), [](std::exception_ptr) {});
        }
    }

    asio::awaitable<void> Talk(beast::tcp_stream stream) {
        beast::flat_buffer buffer;
        for (bool goesOn = true; goesOn;) {
            http::request_parser<http::string_body> parser;
            parser.body_limit(largestBody);
            stream.expires_after(service.settings.idleLimit);
            co_await http::async_read(stream, buffer, parser, asio::use_awaitable);
            const HttpRequest request = parser.release();
            const auto begin = std::chrono::steady_clock::now();
            const Reply reply = co_await Answer(request);
            const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - begin;
            if (reply.delay.count() > 0) {
                asio::steady_timer timer(stream.get_executor(), reply.delay);
                co_await timer.async_wait(asio::use_awaitable);
            }
            if (websocket::is_upgrade(request) && reply.socketOf) {
                co_await Listen(std::move(stream), request, reply);
                co_return;
            }
            stream.expires_after(service.settings.idleLimit);
            goesOn = co_await Deliver(stream, request, reply, std::to_string(std::lround(took.count())));
        }
    }

    asio::awaitable<Reply> Answer(const HttpRequest& asked) {
        if (IsForeign(asked)) co_return Refuse(403, "foreign", "This server is for its own machine and pages only.");
        const Request request = Read(asked);
        Reply reply = service.Answer(request);
        while (reply.slowWork) reply = co_await FinishInPool(request, reply);
        co_return request.method == "GET" ? WithinRange(std::move(reply), asked[http::field::range]) : reply;
    }

    asio::awaitable<Reply> FinishInPool(const Request& request, const Reply& begun) {
        const auto start = [&](auto resume) {
            PoolOf(begun.pool).Add([&, resume = std::make_shared<decltype(resume)>(std::move(resume))](
                                       const Deadline& deadline) {
                asio::post(asio::append(std::move(*resume), service.Finish(request, begun, deadline)));
            });
        };
        co_return co_await asio::async_initiate<decltype(asio::use_awaitable), void(Reply)>(start, asio::use_awaitable);
    }

    Pool& PoolOf(std::string_view feature) {
        const std::scoped_lock lock(mutex);
        return pools.try_emplace(feature, threadsPerPool, service.settings.slowWorkLimit).first->second;
    }

    static Request Read(const HttpRequest& request) {
        const std::string target = request.target();
        const std::size_t mark = target.find('?');
        return {.method = request.method_string(),
                .path = target.substr(0, mark),
                .query = mark == target.npos ? "" : target.substr(mark + 1),
                .address = "http://" + std::string(request[http::field::host]),
                .authorization = request[http::field::authorization],
                .cookie = request[http::field::cookie],
                .contentType = request[http::field::content_type],
                .body = request.body()};
    }

    // False when the connection is to be closed.
    asio::awaitable<bool> Deliver(beast::tcp_stream& stream, const HttpRequest& request, const Reply& reply,
                                  const std::string& milliseconds) {
        http::response<http::string_body> response(static_cast<http::status>(reply.status), request.version());
        response.set(http::field::server, name);
        response.set(http::field::content_type, reply.type);
        response.set("X-Request-Time", milliseconds);  // for the app's log
        if (!reply.cookie.empty()) response.set(http::field::set_cookie, reply.cookie);
        if (!reply.contentRange.empty()) response.set(http::field::content_range, reply.contentRange);
        if (!reply.location.empty()) response.set(http::field::location, reply.location);
        response.keep_alive(request.keep_alive());
        response.body() = reply.body;
        response.prepare_payload();
        if (reply.ending == Reply::Ending::Whole) {
            co_await http::async_write(stream, response, asio::use_awaitable);
            co_return response.keep_alive();
        }
        // At least the head goes out: after nothing at all, clients ask again by themselves.
        std::string text = "HTTP/1.1 200 OK\r\nContent-Length: 1\r\n\r\n";
        if (reply.ending == Reply::Ending::Cut) {
            std::ostringstream whole;
            whole << response;
            text = whole.str();
            text.resize(text.size() - reply.body.size() / 2 - 1);
        }
        co_await asio::async_write(stream, asio::buffer(text), asio::use_awaitable);
        co_return false;
    }

    asio::awaitable<void> Listen(beast::tcp_stream stream, const HttpRequest& request, const Reply& greeting) {
        const auto channel =
            std::make_shared<Channel>(std::move(stream), *greeting.socketOf, service.settings.idleLimit);
        co_await channel->socket.async_accept(request, asio::use_awaitable);
        if (channel->account == 0) {
            co_await channel->socket.async_write(asio::buffer(greeting.body), asio::use_awaitable);
            co_await channel->socket.async_close(websocket::close_code::policy_error, asio::use_awaitable);
            co_return;
        }
        Enlist(channel);
        channel->Send(greeting.body);
        const Request opening = Read(request);
        for (;;) {
            beast::flat_buffer buffer;
            beast::error_code error;
            co_await channel->socket.async_read(buffer, asio::redirect_error(asio::use_awaitable, error));
            if (error) break;
            std::string said = service.Hear(opening, channel->account, beast::buffers_to_string(buffer.data()));
            if (!said.empty()) channel->Send(std::move(said));
        }
        Dismiss(*channel);
        service.SocketHasClosed(opening, channel->account);
    }

    void Enlist(const std::shared_ptr<Channel>& channel) {
        const std::scoped_lock lock(mutex);
        channels[channel->account].push_back(channel);
    }

    void Dismiss(const Channel& channel) {
        const std::scoped_lock lock(mutex);
        auto& own = channels[channel.account];
        std::erase_if(own, [&](const auto& entry) { return entry.expired() || entry.lock().get() == &channel; });
        if (own.empty()) channels.erase(channel.account);
    }

    bool Reaches(int account) override {
        bool isThere = false;
        ForChannelsOf(account, [&](Channel&) { isThere = true; });
        return isThere;
    }

    void Push(std::span<const int> accounts, std::string text) override {
        const SharedText shared = std::make_shared<const std::string>(std::move(text));
        for (const int account : accounts) ForChannelsOf(account, [&](Channel& channel) { channel.Send(shared); });
    }

    void ForChannelsOf(int account, const std::function<void(Channel&)>& action) {
        const std::scoped_lock lock(mutex);
        const auto own = channels.find(account);
        if (own == channels.end()) return;
        for (const std::weak_ptr<Channel>& entry : own->second)
            if (const auto channel = entry.lock()) action(*channel);
    }

    Service& service;
    const std::string name;
    asio::io_context io;
    tcp::acceptor acceptor;
    std::mutex mutex;
    std::unordered_map<int, std::vector<std::weak_ptr<Channel>>> channels;  // by account
    std::map<std::string_view, Pool> pools;  // by feature, so that a voice that hangs keeps nobody from logging in
    std::vector<std::thread> threads;
};

Server::Server(Service& service, unsigned short port, std::string name) try
    : sockets(std::make_unique<Sockets>(service, port, std::move(name))) {
} catch (const boost::system::system_error& error) {
    const bool isTaken = error.code() == asio::error::address_in_use;
    throw std::runtime_error("port " + std::to_string(port) + ": " +
                             (isTaken ? "another program uses it, and has to end first" : error.code().message()));
}
Server::~Server() = default;
unsigned short Server::Port() const { return sockets->acceptor.local_endpoint().port(); }
void Server::CutWebSocketsOf(int account) { sockets->ForChannelsOf(account, &Channel::Cut); }

}  // namespace Backend
