#include "engine/http/http.h"

#include <curl/curl.h>

#include <csignal>

namespace Engine {
namespace {

constexpr std::size_t largestBody = 64 << 20;  // unpacked: a small reply may hold gigabytes of blanks

// Bytes that no URL may hold are escaped, since replies name files with spaces and accents.
std::string Escaped(const std::string& url) {
    std::string escaped;
    for (const unsigned char c : url) {
        char code[4];
        if (c > ' ' && c < 0x7f)
            escaped += c;
        else
            escaped.append(code, std::snprintf(code, sizeof code, "%%%02X", c));
    }
    return escaped;
}

struct Exchange {
    Exchange(HttpRequest, std::function<void(HttpReply)> done, const std::string& authorities);
    ~Exchange() {
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }

    void AddHeaders();
    void AddBody();
    void Finish(CURLcode);

    CURL* const handle = curl_easy_init();
    const HttpRequest request;
    const std::function<void(HttpReply)> done;
    HttpReply reply;
    curl_slist* headers = nullptr;
    bool finished = false;
};

template <class Value>
void Set(Exchange& exchange, CURLoption option, Value value) {
    curl_easy_setopt(exchange.handle, option, value);
}

std::size_t OnBody(const char* bytes, std::size_t, std::size_t count, Exchange* exchange) {
    if (exchange->reply.body.size() + count > largestBody) return 0;  // curl gives up then
    exchange->reply.body.append(bytes, count);
    return count;
}

std::size_t OnHeader(const char* bytes, std::size_t, std::size_t count, Exchange* exchange) {
    std::string_view line(bytes, count);
    const auto colon = line.find(':');
    if (line.starts_with("HTTP/")) exchange->reply.headers.Clear();  // of an interim answer
    if (colon == line.npos) return count;
    std::string_view value = line.substr(colon + 1);
    value.remove_prefix(std::min(value.find_first_not_of(" \t"), value.size()));
    value = value.substr(0, value.find_last_not_of(" \t\r\n") + 1);
    exchange->reply.headers[line.substr(0, colon)] = value;
    return count;
}

Exchange::Exchange(HttpRequest sent, std::function<void(HttpReply)> done, const std::string& authorities)
    : request(std::move(sent)), done(std::move(done)) {
    Set(*this, CURLOPT_URL, Escaped(request.url).c_str());
    Set(*this, CURLOPT_PROTOCOLS_STR, "http,https");
    Set(*this, CURLOPT_NOSIGNAL, 1L);
    Set(*this, CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
    // Without a timeout a request waits for a slow server, but not for one that never picks up, nor for a lost network.
    Set(*this, CURLOPT_CONNECTTIMEOUT, 20L);
    Set(*this, CURLOPT_TCP_KEEPALIVE, 1L);
    Set(*this, CURLOPT_TCP_KEEPIDLE, 10L);
    Set(*this, CURLOPT_TCP_KEEPINTVL, 5L);
    Set(*this, CURLOPT_ACCEPT_ENCODING, "");  // all that curl can unpack
    Set(*this, CURLOPT_BUFFERSIZE, 256 * 1024L);
    if (!authorities.empty()) Set(*this, CURLOPT_CAINFO, authorities.c_str());
    Set(*this, CURLOPT_WRITEFUNCTION, OnBody);
    Set(*this, CURLOPT_WRITEDATA, this);
    Set(*this, CURLOPT_HEADERFUNCTION, OnHeader);
    Set(*this, CURLOPT_HEADERDATA, this);
    Set(*this, CURLOPT_PRIVATE, this);
    AddHeaders();
    if (request.method != "GET") AddBody();
}

void Exchange::AddHeaders() {
    headers = curl_slist_append(headers, "Expect:");  // no 100-continue handshake
    for (const auto& [name, value] : request.headers) {
        std::string line = name + (value.empty() ? ";" : ": " + value);  // curl's way to send an empty one
        std::erase_if(line, [](char c) { return c == '\r' || c == '\n'; });  // would begin another header
        headers = curl_slist_append(headers, line.c_str());
    }
    Set(*this, CURLOPT_HTTPHEADER, headers);
}

void Exchange::AddBody() {
    Set(*this, CURLOPT_CUSTOMREQUEST, request.method.c_str());
    Set(*this, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
    Set(*this, CURLOPT_POSTFIELDS, request.body.data());
}

void Exchange::Finish(CURLcode result) {
    finished = true;
    long code = 0;
    curl_off_t downloaded = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &code);
    curl_easy_getinfo(handle, CURLINFO_SIZE_DOWNLOAD_T, &downloaded);
    if (result == CURLE_OK)
        reply.code = int(code);
    else
        reply = {.error = curl_easy_strerror(result)};
    reply.downloaded = std::size_t(downloaded);
}

class CurlHttp final : public Http {
public:
    explicit CurlHttp(const std::string& authorities) : authorities(authorities) {}

    ~CurlHttp() override {
        while (!exchanges.empty()) Cancel(exchanges.begin()->first);
        curl_multi_cleanup(multi);
    }

    int Send(HttpRequest request, std::function<void(HttpReply)> done) override {
        auto exchange = std::make_unique<Exchange>(std::move(request), std::move(done), authorities);
        curl_multi_add_handle(multi, exchange->handle);
        exchanges.emplace(++lastId, std::move(exchange));
        return lastId;
    }

    void Cancel(int request) override {
        if (const auto found = exchanges.extract(request)) curl_multi_remove_handle(multi, found.mapped()->handle);
    }

    void Deliver() override {
        Transfer();
        std::vector<int> complete;
        for (const auto& [id, exchange] : exchanges)
            if (exchange->finished) complete.push_back(id);
        for (const int id : complete) {
            const auto found = exchanges.extract(id);
            if (!found) continue;  // an earlier callback has cancelled it
            curl_multi_remove_handle(multi, found.mapped()->handle);
            found.mapped()->done(std::move(found.mapped()->reply));
        }
    }

    bool Wait(float seconds) override {
        using Clock = std::chrono::steady_clock;
        const auto end = Clock::now() + std::chrono::duration<float>(seconds);
        while (!Transfer()) {
            const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(end - Clock::now()).count();
            if (exchanges.empty() || left <= 0) return false;
            curl_multi_poll(multi, nullptr, 0, int(left), nullptr);
        }
        return true;
    }

private:
    // Returns whether a reply waits to be delivered.
    bool Transfer() {
        int unused = 0;
        curl_multi_perform(multi, &unused);
        while (const CURLMsg* message = curl_multi_info_read(multi, &unused)) {
            Exchange* exchange = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &exchange);
            exchange->Finish(message->data.result);
        }
        return std::ranges::any_of(exchanges, [](const auto& entry) { return entry.second->finished; });
    }

    const std::string authorities;
    CURLM* const multi = curl_multi_init();
    std::map<int, std::unique_ptr<Exchange>> exchanges;  // by the number of their request
    int lastId = 0;
};

}  // namespace

std::string HttpReply::Header(std::string_view name) const {
    for (const auto& [key, value] : headers)
        if (std::ranges::equal(key, name, {}, tolower, tolower)) return value;
    return {};
}

Ref<Http> MakeHttp(const std::string& authorities) {
    curl_global_init(CURL_GLOBAL_ALL);
    std::signal(SIGPIPE, SIG_IGN);  // a server that hangs up is an answer, not the end of the app
    return Make<CurlHttp>(authorities);
}

}  // namespace Engine
