// Which log lines are written: a tree of levels by dotted names. A logger follows the deepest node on the way to
// its own name.
#pragma once

#include "core/log_handler.h"

#include <map>
#include <memory>
#include <vector>

namespace Kelmo {

struct LoggerImpl {
    std::string name;
    LogLevel level = LogLevel::Error;
    std::size_t depth = 0;
    std::map<std::string, std::unique_ptr<LoggerImpl>, std::less<>> childLoggers;  // by the last part of their names

    LoggerImpl& FindLogger(std::span<const std::string_view> path);
    void FixChildrenLogLevel();  // those below say at least as much as this one
};

class SmartLogManager {
public:
    SmartLogManager();
    static SmartLogManager& Main();

    // Until the levels are configured every new name gets a node of its own, at Error.
    const LoggerImpl& GetLogger(std::string_view name);
    void Configure(std::string_view name, LogLevel);
    void Configured() { configured = true; }

    void Add(std::unique_ptr<AbstractHandler>);
    void Remove(const AbstractHandler&);
    void SetLogMeta(const Ref<ILogMeta>&);  // for the errors on the console
    void Log(std::string_view name, LogLevel, std::string_view text);

private:
    LoggerImpl root;
    std::vector<std::unique_ptr<AbstractHandler>> handlers;  // the console is the first
    bool configured = false;
};

}  // namespace Kelmo
