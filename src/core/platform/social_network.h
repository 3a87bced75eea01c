// The service of a social network, which counts how often the app is opened. Phones may bring one.
#pragma once

#include "engine/objects/text_map.h"

#include <functional>

namespace Kelmo {

class ISocialNetwork {
public:
    virtual ~ISocialNetwork() = default;
    virtual void Initialise(std::function<void()> then) = 0;
    virtual bool IsInitialised() const = 0;
    virtual void ReportActivation() = 0;
    virtual void LogEvent(const std::string& name, const Engine::TextMap& parameters) = 0;
};

}  // namespace Kelmo
