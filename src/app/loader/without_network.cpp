#include "app/loader/without_network.h"
#include "account/login/unified_login_channel.h"
#include "core/config/device_detection.h"
#include "core/i18n/language_asset.h"
#include "core/platform/platform.h"
#include "ui/layout/device_scale.h"
#include "ui/layout/scaling.h"

namespace Kelmo {

DESCRIBE(WithoutNetwork, child<&T::title>(), child<&T::words>(), child<&T::label>(), child<&T::again>())

void WithoutNetwork::OnCreated() {
    again->TouchClick.Add(*this, [this] { TryAgain(); });
}

void WithoutNetwork::OnEnabled() {
    const Platform& platform = node->stage.Shared<Platform>();
    const KelmoLocale last = UnifiedLoginChannel::Of(node->stage).Locale;
    const std::string_view language =
        last == KelmoLocale::Unknown ? std::string_view(platform.device->facts.language) : last.Name.substr(0, 2);
    const std::string spoken(KelmoLocale::FromLanguage(language).Name.substr(0, 2));
    const Ref<LanguageAsset> translations = LanguageAsset::Load(*platform.resources, spoken + ".po");
    title->text = translations->GetTranslation("No internet");
    words->text = translations->GetTranslation("NETWORK_CONNECTION_LOST");
    label->text = translations->GetTranslation("HUD_RETRY");
}

// As a DeviceScale does, which needs the object graph.
void WithoutNetwork::PlaceChildren(Axis axis) {
    const bool isTablet = DeviceDetection::isTablet(node->stage.Shared<Platform>().device->facts.display);
    if (axis == &Vec2::y) node->scale = Evenly(DeviceScale::Fitting(*node, isTablet));
}

}  // namespace Kelmo
