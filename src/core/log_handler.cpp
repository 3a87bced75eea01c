#include "core/log_handler.h"
#include "engine/objects/console.h"
#include "engine/objects/format.h"
#include "engine/time/moment.h"

namespace Kelmo {

void ConsoleLogHandler::Log(std::string_view name, LogLevel level, std::string_view text) {
    if (level == LogLevel::Exclude) return;
    if (level == LogLevel::Error) {
        static const DummyLogMetaData nothingKnown;
        const ILogMeta* const known = logMetaData.Get();
        const ILogMeta& meta = known ? *known : nothingKnown;
        Console::Write({ConsoleKind::Exception, FormatText("| {0} | {1} | {2}", meta.GetContext(), name, text), name});
        return;
    }
    const std::string line =
        FormatText("| {0} | {1} | {2,5} | {3}", FormatLocal(Now(), "%I:%M:%S,%f"), name, level, text);
    Console::Write({level == LogLevel::Warning ? ConsoleKind::Warning : ConsoleKind::Plain, line});
}

}  // namespace Kelmo
