#include "backend/server/calendar.h"

#include <ctime>

namespace Backend {

static std::tm DateOf(int day) {
    const std::time_t midnight = std::time_t(day) * 24 * 60 * 60;
    std::tm date{};
    gmtime_r(&midnight, &date);
    return date;
}

std::int64_t TimeOf(int day, int hour) {
    std::tm local = DateOf(day);
    local.tm_hour = hour;
    local.tm_isdst = -1;
    return std::mktime(&local);
}

std::string MonthAndDay(int day) {
    const std::tm date = DateOf(day);
    char text[8];
    return {text, std::strftime(text, sizeof text, "%m-%d", &date)};
}

}  // namespace Backend
