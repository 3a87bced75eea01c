#include "engine/http/url.h"

#include <curl/curl.h>

namespace Engine {

static std::string Part(CURLU* url, CURLUPart part) {
    char* text = nullptr;
    if (curl_url_get(url, part, &text, part == CURLUPART_PORT ? CURLU_NO_DEFAULT_PORT : 0) != CURLUE_OK) return {};
    const std::string copy = text;
    curl_free(text);
    return copy;
}

std::optional<Url> ParseUrl(const std::string& text) {
    if (text.find('\0') != text.npos) return {};  // curl would read only what stands before it
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    if (curl_url_set(url.get(), CURLUPART_URL, text.c_str(), CURLU_NON_SUPPORT_SCHEME) != CURLUE_OK) return {};
    Url parts{Part(url.get(), CURLUPART_SCHEME), Part(url.get(), CURLUPART_HOST), Part(url.get(), CURLUPART_PORT),
              Part(url.get(), CURLUPART_PATH), Part(url.get(), CURLUPART_QUERY)};
    std::ranges::transform(parts.scheme, parts.scheme.begin(), tolower);
    std::ranges::transform(parts.host, parts.host.begin(), tolower);
    return parts;
}

std::string Url::Origin() const { return scheme + "://" + host + (port.empty() ? "" : ":" + port); }

std::string PercentEncode(std::string_view text) {
    std::string encoded;
    for (const unsigned char c : text) {
        if (std::isalnum(c) || (c && std::strchr("-._~", c))) {
            encoded += char(c);
        } else {
            encoded += '%';
            encoded += "0123456789ABCDEF"[c >> 4];
            encoded += "0123456789ABCDEF"[c & 15];
        }
    }
    return encoded;
}

std::string PercentDecode(std::string_view text) {
    std::string decoded;
    while (!text.empty()) {
        int byte = 0;
        const bool isCode = text[0] == '%' && text.size() > 2 &&
                            std::from_chars(text.data() + 1, text.data() + 3, byte, 16).ptr == text.data() + 3;
        decoded += isCode ? char(byte) : text[0];
        text.remove_prefix(isCode ? 3 : 1);
    }
    return decoded;
}

std::string ToQuery(const TextMap& fields) {
    std::string query;
    for (const auto& [name, text] : fields)
        query += (query.empty() ? "" : "&") + PercentEncode(name) + "=" + PercentEncode(text);
    return query;
}

TextMap ParseQuery(std::string_view query) {
    TextMap fields;
    while (!query.empty()) {
        const std::string_view field = query.substr(0, query.find('&'));
        const std::size_t equals = std::min(field.find('='), field.size());
        std::string text(field.substr(std::min(equals + 1, field.size())));
        std::ranges::replace(text, '+', ' ');
        if (equals > 0) fields[PercentDecode(field.substr(0, equals))] = PercentDecode(text);
        query.remove_prefix(std::min(field.size() + 1, query.size()));
    }
    return fields;
}

}  // namespace Engine
