#include "account/countries/country_button.h"
#include "engine/drawing/sprites.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(CountryButton, inject<&T::localeManager>(), property<&T::countries>(), child<&T::flag>("icon"))

void CountryButton::AfterAwake() {
    if (const Ref<CountryTileModel> country = countries->SelectByLocale(localeManager->Locale()))
        flag->sprite = node->stage.Shared<Sprites>().Get(country->flag);
}

}  // namespace Kelmo
