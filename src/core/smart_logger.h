// A log by name, which is that of the class that writes:
//
//     SmartLogger::GetLogger<Bus>().Info("No active subscriber(s) for command '{0}'", command);
//
// A line that nobody reads costs little: it only replaces one of the last five, which error reports show.
#pragma once

#include "core/smart_log_manager.h"
#include "engine/objects/format.h"

namespace Kelmo {

class SmartLogger {
public:
    static constexpr std::size_t MAX_QUEUE_SIZE = 5;

    explicit SmartLogger(std::string_view name, SmartLogManager& = SmartLogManager::Main());
    static SmartLogger& GetLogger(std::string_view name);  // one a name, for as long as the program runs
    template <class T>
    static SmartLogger& GetLogger() {
        return GetLogger(typeName<T>);
    }

    template <class... Values>
    void Debug(std::string_view text, const Values&... values) { Write(LogLevel::Debug, text, {TextOf(values)...}); }
    template <class Value>
        requires std::is_arithmetic_v<Value>
    void Debug(Value bare) { Debug("{0}", bare); }
    template <class... Values>
    void Info(std::string_view text, const Values&... values) { Write(LogLevel::Info, text, {TextOf(values)...}); }
    template <class... Values>
    void Warning(std::string_view text, const Values&... values) {
        Write(LogLevel::Warning, text, {TextOf(values)...});
    }
    template <class... Values>
    void Error(std::string_view text, const Values&... values) { Write(LogLevel::Error, text, {TextOf(values)...}); }

    bool IsDebugLevel() const { return impl.level == LogLevel::Debug; }  // for texts that are costly to make
    std::string GetLastMessages() const;                                 // a line for each, the oldest first

private:
    void Write(LogLevel, std::string_view text, std::initializer_list<TextOf> values);

    const std::string name;
    const LoggerImpl& impl;
    SmartLogManager& manager;
    std::array<std::string, MAX_QUEUE_SIZE> lastMessages;  // a ring; its texts keep their memory
    std::size_t written = 0;
};

}  // namespace Kelmo
