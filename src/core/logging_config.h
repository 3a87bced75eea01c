// Says in a template which log lines are written: LoggingConfig configs="root:Warning,Kelmo.Core:Debug"
#pragma once

#include "core/smart_log_manager.h"
#include "engine/scene/component.h"

namespace Kelmo {

class LoggingConfig : public Component {
    DESCRIBED
public:
    struct Config {
        std::string name;
        LogLevel level;
    };

protected:
    void OnCreated() override;

private:
    std::vector<Config> configs;
};

void Read(const Setting&, LoggingConfig::Config&);

}  // namespace Kelmo
