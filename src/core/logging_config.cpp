#include "core/logging_config.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(LoggingConfig, property<&T::configs>())

void LoggingConfig::OnCreated() {
    SmartLogManager& manager = SmartLogManager::Main();
    for (const Config& config : configs) manager.Configure(config.name == "root" ? "" : config.name, config.level);
    manager.Configured();
}

void Read(const Setting& setting, LoggingConfig::Config& target) {
    const std::size_t colon = setting.text.find(':');
    const auto level = FindValue<LogLevel>(setting.text.substr(std::min(colon, setting.text.size() - 1) + 1));
    if (!level) throw std::invalid_argument("\"" + std::string(setting.text) + "\" is not a name:Level");
    target = {std::string(setting.text.substr(0, colon)), *level};
}

}  // namespace Kelmo
