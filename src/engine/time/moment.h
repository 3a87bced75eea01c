// Date and time as people and servers see them. For waits and animations there is the stage's clock.
#pragma once

#include <chrono>
#include <functional>
#include <string>

namespace Engine {

using Moment = std::chrono::system_clock::time_point;

Moment Now();

// For how long something took: never goes back, whatever happens to the date.
std::chrono::milliseconds RunningTime();

// For tests, in which a week can pass between two frames. Null brings back the system's time.
void SetTimeSource(std::function<Moment()>);

// As strftime does it; "%f" stands for the milliseconds, in three digits.
std::string FormatLocal(Moment, std::string format);
std::string FormatUtc(Moment, std::string format);

}  // namespace Engine
