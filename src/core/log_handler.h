// Where log lines go.
#pragma once

#include "core/engine.h"
#include "engine/objects/ref.h"

#include <string>
#include <string_view>

namespace Kelmo {

// A logger passes on what is at or above its own level. Nothing is written at Exclude.
enum class LogLevel { Debug, Info, Warning, Error, Exception, Exclude };

// What is known of the child when an error happens, such as the language.
class ILogMeta {
public:
    virtual ~ILogMeta() = default;
    virtual std::string GetContext() const = 0;
    virtual void SetUserId(const std::string&) = 0;
};

// Stands in until there is a scene, and between two of them.
class DummyLogMetaData : public ILogMeta {
public:
    std::string GetContext() const override { return {}; }
    void SetUserId(const std::string&) override {}
};

class AbstractHandler {
public:
    virtual ~AbstractHandler() = default;
    virtual void Log(std::string_view name, LogLevel, std::string_view text) = 0;

    Weak<ILogMeta> logMetaData;  // belongs to the main scene, which may end before the log does
};

class ConsoleLogHandler : public AbstractHandler {
    void Log(std::string_view name, LogLevel, std::string_view text) override;
};

}  // namespace Kelmo
