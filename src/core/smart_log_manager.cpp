#include "core/smart_log_manager.h"
#include "engine/objects/unicode.h"

namespace Kelmo {

static std::vector<std::string_view> PartsOf(std::string_view name) {
    std::vector<std::string_view> parts;
    for (std::size_t dot; (dot = name.find('.')) != std::string_view::npos; name.remove_prefix(dot + 1))
        parts.push_back(name.substr(0, dot));
    parts.push_back(name);
    return parts;
}

LoggerImpl& LoggerImpl::FindLogger(std::span<const std::string_view> path) {
    if (depth == path.size()) return *this;
    const auto child = childLoggers.find(path[depth]);
    return child == childLoggers.end() ? *this : child->second->FindLogger(path);
}

void LoggerImpl::FixChildrenLogLevel() {
    for (const auto& [part, child] : childLoggers) {
        if (level >= child->level) continue;
        child->level = level;
        child->FixChildrenLogLevel();
    }
}

SmartLogManager::SmartLogManager() { Add(std::make_unique<ConsoleLogHandler>()); }

SmartLogManager& SmartLogManager::Main() {
    static SmartLogManager manager;
    return manager;
}

const LoggerImpl& SmartLogManager::GetLogger(std::string_view name) {
    if (!configured) Configure(name, LogLevel::Error);
    return root.FindLogger(PartsOf(name));
}

void SmartLogManager::Configure(std::string_view name, LogLevel level) {
    const std::vector<std::string_view> path = PartsOf(name);
    LoggerImpl* node = &root.FindLogger(path);
    if (node->name == name) {
        node->level = level;
        if (!configured) node->FixChildrenLogLevel();
        return;
    }
    while (node->depth < path.size()) {
        const std::string_view part = path[node->depth];
        const std::string_view nameSoFar = name.substr(0, part.data() + part.size() - name.data());
        auto child = std::make_unique<LoggerImpl>(std::string(nameSoFar), node->level, node->depth + 1);
        node = node->childLoggers.emplace(part, std::move(child)).first->second.get();
    }
    node->level = level;
}

void SmartLogManager::Add(std::unique_ptr<AbstractHandler> handler) { handlers.push_back(std::move(handler)); }

void SmartLogManager::Remove(const AbstractHandler& handler) {
    std::erase_if(handlers, [&](const std::unique_ptr<AbstractHandler>& one) { return one.get() == &handler; });
}

void SmartLogManager::SetLogMeta(const Ref<ILogMeta>& meta) { handlers.front()->logMetaData = meta; }

void SmartLogManager::Log(std::string_view name, LogLevel level, std::string_view text) {
    for (const auto& handler : handlers) {
        std::string_view rest = text;
        do {
            const std::string_view part = FirstUtf16Units(rest, 10000);
            handler->Log(name, level, part);
            rest.remove_prefix(part.size());
        } while (!rest.empty());
    }
}

}  // namespace Kelmo
