#include "engine/time/moment_json.h"

#include <cctype>
#include <ctime>

namespace Engine {

void Read(const JsonValue& value, Moment& target) {
    std::string text;
    Read(value, text);
    std::tm time{};
    const char* zone = strptime(text.c_str(), "%Y-%m-%dT%H:%M:%S", &time);
    if (!zone) value.Refuse("a date and time");
    while (*zone == '.' || std::isdigit(static_cast<unsigned char>(*zone))) ++zone;  // fractions of a second

    std::tm offset{};
    const bool isLocal = *zone == '\0';
    if (!isLocal && !strptime(zone, "%z", &offset)) value.Refuse("a date and time");
    time.tm_isdst = -1;
    target = std::chrono::system_clock::from_time_t(isLocal ? std::mktime(&time) : timegm(&time) - offset.tm_gmtoff);
}

}  // namespace Engine
