// The servers of the current language, and what they have to be told.
#pragma once

#include <string>

namespace Kelmo {

class ILocaleConfiguration {
public:
    virtual ~ILocaleConfiguration() = default;

    virtual std::string URL_LOGIN() const = 0;
    virtual std::string URL_API() const = 0;
    virtual std::string URL_WSS() const = 0;  // empty: no pushes
    virtual std::string URL_EXCEPTION() const = 0;
    virtual std::string NETWORK_CHECK_URL() const = 0;  // empty: no check
    virtual std::string CLIENT_ID() const = 0;
    virtual std::string CLIENT_SECRET() const = 0;
    virtual bool TimeoutEnabled() const = 0;
    virtual std::string CurrentCulture() const = 0;  // such as "nl-NL", for numbers

    // Proves to the server that a text comes from this app.
    virtual std::string ComputeHash(const std::string& text) const = 0;
};

}  // namespace Kelmo
