// Addresses and what goes into them.
#pragma once

#include "engine/objects/text_map.h"

#include <optional>

namespace Engine {

struct Url {
    std::string scheme;
    std::string host;
    std::string port;  // empty when it is the scheme's own
    std::string path;
    std::string query;

    // What browsers call the origin: "https://login.example.org:8443".
    std::string Origin() const;
};

std::optional<Url> ParseUrl(const std::string&);  // names of scheme and host in lower case

std::string PercentEncode(std::string_view text);  // all but letters, digits and "-._~"
std::string PercentDecode(std::string_view text);

std::string ToQuery(const TextMap& fields);  // "a=1&b=two%20words", which is also the body of plain forms
TextMap ParseQuery(std::string_view query);

}  // namespace Engine
