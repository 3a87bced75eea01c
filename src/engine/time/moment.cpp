#include "engine/time/moment.h"

#include <ctime>

namespace Engine {

static std::function<Moment()> timeSource;

Moment Now() { return timeSource ? timeSource() : std::chrono::system_clock::now(); }

std::chrono::milliseconds RunningTime() {
    using namespace std::chrono;
    return floor<milliseconds>(timeSource ? timeSource().time_since_epoch() : steady_clock::now().time_since_epoch());
}

void SetTimeSource(std::function<Moment()> source) { timeSource = std::move(source); }

static std::string Format(Moment moment, std::string format, tm* (*split)(const time_t*, tm*)) {
    const auto milliseconds = std::chrono::floor<std::chrono::milliseconds>(moment.time_since_epoch()).count();
    if (const std::size_t at = format.find("%f"); at != std::string::npos)
        format.replace(at, 2, std::to_string(1000 + milliseconds % 1000).substr(1));
    const time_t seconds = std::chrono::floor<std::chrono::seconds>(moment).time_since_epoch().count();
    tm parts;
    split(&seconds, &parts);
    char text[100];
    return {text, std::strftime(text, sizeof text, format.c_str(), &parts)};
}

std::string FormatLocal(Moment moment, std::string format) { return Format(moment, std::move(format), localtime_r); }
std::string FormatUtc(Moment moment, std::string format) { return Format(moment, std::move(format), gmtime_r); }

}  // namespace Engine
