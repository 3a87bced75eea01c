// Days count from 1970 by the local calendar, as Clock::Today does. Weeks begin on Monday.
#pragma once

#include <cstdint>
#include <string>

namespace Backend {

constexpr int mondayShift = 3;  // 1 January 1970 was a Thursday
constexpr int WeekOf(int day) { return (day + mondayShift) / 7; }
constexpr int WeekdayOf(int day) { return (day + mondayShift) % 7; }  // 0 is Monday
constexpr int MondayOf(int day) { return day - WeekdayOf(day); }

std::int64_t TimeOf(int day, int hour = 0);  // seconds since 1970
std::string MonthAndDay(int day);            // "12-05"

}  // namespace Backend
