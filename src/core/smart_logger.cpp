#include "core/smart_logger.h"

namespace Kelmo {

SmartLogger::SmartLogger(std::string_view name, SmartLogManager& manager)
    : name(name), impl(manager.GetLogger(name)), manager(manager) {}

SmartLogger& SmartLogger::GetLogger(std::string_view name) {
    static std::map<std::string, SmartLogger, std::less<>> loggerMap;
    const auto found = loggerMap.find(name);
    return found != loggerMap.end() ? found->second : loggerMap.try_emplace(std::string(name), name).first->second;
}

void SmartLogger::Write(LogLevel level, std::string_view text, std::initializer_list<TextOf> values) {
    std::string& line = lastMessages[written++ % lastMessages.size()];
    line.assign(NameOf(level)).append(": ");
    const std::size_t start = line.size();
    if (values.size() == 0)
        line += text;
    else
        AppendFormatted(line, text, {values.begin(), values.size()});
    if (impl.level <= level) manager.Log(name, level, std::string(line, start));
}

std::string SmartLogger::GetLastMessages() const {
    std::string all;
    for (std::size_t i = written - std::min(written, lastMessages.size()); i < written; ++i)
        all.append(lastMessages[i % lastMessages.size()]).append("\n");
    return all;
}

}  // namespace Kelmo
