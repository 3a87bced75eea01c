#include "engine/websocket/websocket.h"

#include "engine/http/url.h"
#include "engine/objects/enums.h"

#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include <condition_variable>
#include <deque>
#include <thread>

namespace Engine {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = boost::beast::websocket;
using namespace std::chrono_literals;

constexpr int withoutReason = 1005;
constexpr int brokenOff = 1006;

struct SocketInbox {
    struct News {
        enum { Opened, Closed, Failed } kind;
        int code = 0;
        std::string text = {};
    };

    void Add(News event) {
        const std::scoped_lock lock(mutex);
        news.push_back(std::move(event));
    }
    void AddText(std::string text) {
        const std::scoped_lock lock(mutex);
        texts.push_back(std::move(text));
    }
    void AddSent(int number, bool success) {
        const std::scoped_lock lock(mutex);
        sent[number] = success;
        anySent.notify_all();
    }

    std::mutex mutex;
    std::deque<News> news;
    std::deque<std::string> texts;
    std::map<int, bool> sent;  // whether it was, by the number of the text
    std::condition_variable anySent;
};

// One connection, from dialling to the end. Its thread keeps it alive, so that the main thread never waits for a name
// server or a silent peer.
class SocketLine {
public:
    virtual ~SocketLine() = default;
    virtual void Send(int number, std::string text) = 0;
    virtual void Close(int code, const std::string& reason) = 0;

    std::atomic<WebSocket::State> state = WebSocket::State::Connecting;  // never Closing
};

namespace {

template <class Stream>
class LineOver final : public SocketLine, public std::enable_shared_from_this<LineOver<Stream>> {
public:
    LineOver(const WebSocket::Options& options, const Url& url, const std::shared_ptr<SocketInbox>& inbox)
        : options(options), url(url), inbox(inbox) {}

    void Start() {
        std::thread([self = this->shared_from_this()] {
            asio::co_spawn(self->loop, self->Live(), [self](std::exception_ptr end) { self->Finish(end); });
            self->loop.run();
        }).detach();
    }

    // The thread keeps the line while it runs. What is posted must not: a loop that has ended would hold it for ever.
    void Send(int number, std::string text) override {
        asio::post(loop, [this, number, text = std::move(text)]() mutable {
            if (state != WebSocket::State::Open) return inbox->AddSent(number, false);
            outgoing.emplace_back(number, std::move(text));
            if (outgoing.size() == 1) Write();
        });
    }

    void Close(int code, const std::string& reason) override {
        asio::post(loop, [this, code, reason] {
            wanted = {websocket::close_code(code), reason};
            if (state != WebSocket::State::Open || code == brokenOff) return Drop();
            socket.async_close(wanted, [this](beast::error_code) { Drop(); });
        });
    }

private:
    static constexpr bool isSecure = !std::is_same_v<Stream, beast::tcp_stream>;

    websocket::stream<Stream> MakeSocket() {
        if constexpr (isSecure) {
            SSL_CTX_set_min_proto_version(tls.native_handle(), TLS1_2_VERSION);
            tls.set_verify_mode(asio::ssl::verify_peer);
            return websocket::stream<Stream>(loop, tls);
        } else {
            return websocket::stream<Stream>(loop);
        }
    }

    asio::awaitable<void> Live() {
        co_await Dial();
        if constexpr (isSecure) co_await Encrypt();
        co_await Greet();
        if (wanted) throw beast::system_error(asio::error::operation_aborted);  // closed while it was on its way
        state = WebSocket::State::Open;
        inbox->Add({SocketInbox::News::Opened});
        for (;;) {
            beast::flat_buffer buffer;
            co_await socket.async_read(buffer, asio::use_awaitable);
            if (socket.got_text()) inbox->AddText(beast::buffers_to_string(buffer.data()));
        }
    }

    asio::awaitable<void> Dial() {
        asio::ip::tcp::resolver resolver(loop);
        const std::string port = !url.port.empty() ? url.port : isSecure ? "443" : "80";
        const auto addresses = co_await resolver.async_resolve(url.host, port, asio::use_awaitable);
        beast::tcp_stream& stream = beast::get_lowest_layer(socket);
        stream.expires_after(10s);
        co_await stream.async_connect(addresses, asio::use_awaitable);
        stream.socket().set_option(asio::socket_base::linger(true, 5));
    }

    asio::awaitable<void> Encrypt() {
        if (options.authorities.empty())
            tls.set_default_verify_paths();
        else
            tls.load_verify_file(options.authorities);
        Stream& stream = socket.next_layer();
        SSL_set_tlsext_host_name(stream.native_handle(), url.host.c_str());
        stream.set_verify_callback(asio::ssl::host_name_verification(url.host));
        co_await stream.async_handshake(asio::ssl::stream_base::client, asio::use_awaitable);
    }

    asio::awaitable<void> Greet() {
        beast::get_lowest_layer(socket).expires_never();  // websockets have time limits of their own
        socket.set_option(
            websocket::stream_base::timeout{.handshake_timeout = 10s, .idle_timeout = 60s, .keep_alive_pings = true});
        socket.set_option(websocket::stream_base::decorator([this](websocket::request_type& request) {
            for (const auto& [name, text] : options.headers) request.set(name, text);
        }));
        const std::string host = url.host + (url.port.empty() ? "" : ":" + url.port);
        co_await socket.async_handshake(host, url.path + (url.query.empty() ? "" : "?" + url.query),
                                        asio::use_awaitable);
    }

    void Write() {
        socket.async_write(asio::buffer(outgoing.front().second),
                           [self = this->shared_from_this()](beast::error_code error, std::size_t) {
                               self->inbox->AddSent(self->outgoing.front().first, !error);
                               self->outgoing.pop_front();
                               if (!self->outgoing.empty()) self->Write();  // after an error the others fail, too
                           });
    }

    void Drop() { beast::get_lowest_layer(socket).close(); }

    void Finish(std::exception_ptr end) {
        state = WebSocket::State::Closed;
        SocketInbox::News news{SocketInbox::News::Closed, brokenOff};
        try {
            std::rethrow_exception(end);
        } catch (const beast::system_error& error) {
            news.text = error.code().message();
            if (error.code() == websocket::error::closed) news.code = withoutReason;
        } catch (const std::exception& error) {
            news.text = error.what();
        }
        if (const auto& reason = wanted ? wanted : socket.reason()) {
            news.code = reason.code;
            news.text = reason.reason.c_str();
        }
        inbox->Add(std::move(news));
        Drop();
    }

    const WebSocket::Options options;
    const Url url;
    const std::shared_ptr<SocketInbox> inbox;
    asio::io_context loop{1};
    asio::ssl::context tls{asio::ssl::context::tls_client};
    websocket::stream<Stream> socket = MakeSocket();
    std::deque<std::pair<int, std::string>> outgoing;  // the first one is being written
    websocket::close_reason wanted;                    // by the app
};

template <class Stream>
std::shared_ptr<SocketLine> Open(const WebSocket::Options& options, const Url& url,
                                 const std::shared_ptr<SocketInbox>& inbox) {
    const auto line = std::make_shared<LineOver<Stream>>(options, url, inbox);
    line->Start();
    return line;
}

}  // namespace

WebSocket::WebSocket(Options options) : options(std::move(options)), inbox(std::make_shared<SocketInbox>()) {}

WebSocket::~WebSocket() { Close(brokenOff, {}); }

WebSocket::State WebSocket::GetState() const {
    const State state = line ? line->state.load() : State::Connecting;
    return isClosing && state != State::Closed ? State::Closing : state;
}

void WebSocket::Connect() {
    if (line && line->state != State::Closed) return;
    isClosing = false;
    const auto url = ParseUrl(options.url);
    if (!url)
        inbox->Add({SocketInbox::News::Closed, brokenOff, "The address cannot be read"});  // and may hold a token
    else if (url->scheme == "wss")
        line = Open<beast::ssl_stream<beast::tcp_stream>>(options, *url, inbox);
    else
        line = Open<beast::tcp_stream>(options, *url, inbox);
}

void WebSocket::Close(int code, const std::string& reason) {
    if (line && !std::exchange(isClosing, true)) line->Close(code, reason);
}

int WebSocket::Post(std::string text) {
    const int number = ++lastText;
    if (GetState() == State::Open) {
        line->Send(number, std::move(text));
    } else {
        std::string state(NameOf(GetState()));
        state[0] = char(std::tolower(state[0]));
        inbox->Add({SocketInbox::News::Failed, 0, "This operation isn't available in: " + state});
        inbox->AddSent(number, false);
    }
    return number;
}

void WebSocket::Send(std::string text, std::function<void(bool)> done) {
    sending[Post(std::move(text))] = std::move(done);
}

bool WebSocket::SendNow(std::string text) {
    const int number = Post(std::move(text));
    std::unique_lock lock(inbox->mutex);
    inbox->anySent.wait_for(lock, 1s, [&] { return inbox->sent.contains(number); });
    const auto sent = inbox->sent.extract(number);
    return sent && sent.mapped();
}

void WebSocket::Deliver() {
    const Ref<WebSocket> kept(*this);  // callbacks may let go of it
    const auto take = [](auto& queue) {
        std::remove_cvref_t<decltype(queue)> first;
        if (!queue.empty()) first.push_back(std::move(queue.front())), queue.pop_front();
        return first;
    };
    std::unique_lock lock(inbox->mutex);
    const auto sent = std::exchange(inbox->sent, {});
    const auto news = take(inbox->news);
    const auto texts = take(inbox->texts);
    lock.unlock();

    for (const auto& [number, success] : sent)
        if (const auto done = sending.extract(number); done && done.mapped()) done.mapped()(success);
    for (const auto& [kind, code, text] : news) {
        if (kind == SocketInbox::News::Opened) opened();
        if (kind == SocketInbox::News::Closed) closed(code, text);
        if (kind == SocketInbox::News::Failed) failed(text);
    }
    for (const std::string& text : texts) received(text);
}

}  // namespace Engine
