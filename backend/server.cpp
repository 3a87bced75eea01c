// The only file that sees Boost: it takes long to compile.
#include "backend/server.h"

#include "backend/service.h"
#include "backend/socket.h"

#include <boost/asio.hpp>
#include <boost/beast.hpp>

#include <deque>
#include <mutex>
#include <thread>

namespace Backend {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using asio::ip::tcp;
using HttpRequest = http::request<http::string_body>;

namespace {

constexpr std::size_t largestBody = 8 << 20;
constexpr int threadCount = 4;  // speech is made while others ask for the next page

// One open websocket. All of it happens on the socket's own strand.
struct Listener : std::enable_shared_from_this<Listener> {
    Listener(beast::tcp_stream stream, std::string name) : socket(std::move(stream)), name(std::move(name)) {}

    void Send(std::string text) {
        asio::post(socket.get_executor(), [self = shared_from_this(), text = std::move(text)]() mutable {
            self->waiting.push_back(std::move(text));
            if (self->waiting.size() == 1) self->SendNext();
        });
    }

    void SendNext() {
        const auto goOn = [self = shared_from_this()](beast::error_code error, std::size_t) {
            self->waiting.pop_front();
            if (!error && !self->waiting.empty()) self->SendNext();
        };
        socket.async_write(asio::buffer(waiting.front()), goOn);
    }

    websocket::stream<beast::tcp_stream> socket;
    const std::string name;
    std::deque<std::string> waiting;
};

}  // namespace

struct Server::Sockets {
    Sockets(Service& service, unsigned short port)
        : service(service), acceptor(io, {asio::ip::address_v4::loopback(), port}) {
        asio::co_spawn(io, Accept(), asio::detached);
        for (int i = 0; i < threadCount; ++i) threads.emplace_back([this] { io.run(); });
    }

    ~Sockets() {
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
            co_await http::async_read(stream, buffer, parser, asio::use_awaitable);
            const HttpRequest request = parser.release();
            const auto begin = std::chrono::steady_clock::now();
            const Reply reply = service.Answer(Read(request));
            const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - begin;
            for (const Reply::Push& push : reply.pushes) Send(push);
            if (reply.delay.count() > 0) {
                asio::steady_timer timer(stream.get_executor(), reply.delay);
                co_await timer.async_wait(asio::use_awaitable);
            }
            if (websocket::is_upgrade(request) && !reply.listener.empty()) {
                co_await Listen(std::make_shared<Listener>(std::move(stream), reply.listener), request, reply.body);
                co_return;
            }
            goesOn = co_await Deliver(stream, request, reply, std::to_string(std::lround(took.count())));
        }
    }

    static Request Read(const HttpRequest& request) {
        const std::string target = request.target();
        return {.method = request.method_string(),
                .path = target.substr(0, target.find('?')),
                .address = "http://" + std::string(request[http::field::host]),
                .authorization = request[http::field::authorization],
                .cookie = request[http::field::cookie],
                .body = request.body()};
    }

    // False when the connection is to be closed.
    static asio::awaitable<bool> Deliver(beast::tcp_stream& stream, const HttpRequest& request, const Reply& reply,
                                         const std::string& milliseconds) {
        http::response<http::string_body> response(static_cast<http::status>(reply.status), request.version());
        response.set(http::field::content_type, reply.type);
        response.set("X-Request-Time", milliseconds);  // for the app's log
        if (!reply.cookie.empty()) response.set(http::field::set_cookie, reply.cookie);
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

    asio::awaitable<void> Listen(std::shared_ptr<Listener> listener, const HttpRequest& request, std::string greeting) {
        co_await listener->socket.async_accept(request, asio::use_awaitable);
        {
            const std::scoped_lock lock(mutex);
            std::erase_if(listeners, [](const auto& other) { return other.expired(); });
            listeners.push_back(listener);
        }
        listener->Send(std::move(greeting));
        for (;;) {
            beast::flat_buffer buffer;
            co_await listener->socket.async_read(buffer, asio::use_awaitable);
            if (std::string said = Hear(beast::buffers_to_string(buffer.data())); !said.empty())
                listener->Send(std::move(said));
        }
    }

    void Send(const Reply::Push& push) {
        const std::scoped_lock lock(mutex);
        for (const std::weak_ptr<Listener>& entry : listeners)
            if (const auto listener = entry.lock(); listener && listener->name == push.listener)
                listener->Send(push.text);
    }

    Service& service;
    asio::io_context io;
    tcp::acceptor acceptor;
    std::mutex mutex;
    std::vector<std::weak_ptr<Listener>> listeners;
    std::vector<std::thread> threads;
};

Server::Server(Service& service, unsigned short port) try : sockets(std::make_unique<Sockets>(service, port)) {
} catch (const boost::system::system_error& error) {
    throw std::runtime_error("port " + std::to_string(port) + ": " + error.code().message());
}
Server::~Server() = default;
void Server::Send(const Reply::Push& push) { sockets->Send(push); }
unsigned short Server::Port() const { return sockets->acceptor.local_endpoint().port(); }

}  // namespace Backend
