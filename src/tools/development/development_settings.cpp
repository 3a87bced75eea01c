#include "tools/development/development_settings.h"

#include "core/platform/platform.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(DevelopmentSettings,
    constructor<T, Ref<Resources>>(), singleton(),
    json<&T::isDevelopment, &T::debugAccountsPath, &T::exampleModelsPath>(),
    json<&T::mockClientId, &T::mockClientSecret, &T::testUsername, &T::testPassword>())

DESCRIBE(DevelopmentOnly, property<&T::tool>())

DevelopmentSettings::DevelopmentSettings(const Ref<Resources>& resources) {
    resources->Fill(*this, "DevelopmentSettings");
}

void EnableDevelopment(Resources& resources) {
    const auto switchOn = [&](const std::string& name, const char* setting) {
        std::optional<Json> document = resources.Document(name);
        if (!document) return;
        (*document)[setting] = true;
        resources.Add(name, *document);
    };
    switchOn("DevelopmentSettings", "isDevelopment");
    switchOn("KelmoConfiguration", "skipUpdateScreen");
    switchOn("LocaleConfigurationOverride", "SKIP_UPDATE_SCREEN");  // which decides where there is one
}

void DevelopmentOnly::OnCreated() {
    const DevelopmentSettings settings(node->stage.Shared<Platform>().resources);
    if (settings.isDevelopment) node->stage.templates.Instantiate(tool, *node);
}

}  // namespace Kelmo
