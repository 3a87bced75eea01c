#include "account/countries/country_selection_screen.h"
#include "net/metrics/attribution_event.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(CountrySelectionScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(CountrySelectionScreen,
    inject<&T::preferences, &T::localeManager>(),
    property<&T::countries>(),
    child<&T::headerText>(), child<&T::backButton>(), child<&T::tiles>(), child<&T::okButton>(),
    applies<&T::ApplyModel>())

void CountrySelectionScreen::AfterAwake() {
    okButton->node->Get<IButton>()->onClick.Add(*this, [this] { SaveSelectedLocale(); });
    tiles->OnChildAdded.Add(*this, [this](Node& tile) {
        const auto choose = [this](const Ref<CountryTileModel>& country) { WhenCountryClicked(country); };
        tile.Get<CountryTile>()->tapped.Add(*this, choose);
    });
}

void CountrySelectionScreen::ApplyModel(const Ref<CountrySelectionScreenModel>& shown) {
    model = shown;
    sorted = countries->SortAsFirst(model->currentLocale);
    backButton->SetActive(!model->isFirstTime);
    selected = countries->SelectByLocale(model->currentLocale);
    WhenCountryClicked(selected ? selected : sorted.front());
}

void CountrySelectionScreen::DrawTiles() {
    tiles->Ensure(sorted.size());
    for (std::size_t i = 0; i < sorted.size(); ++i) {
        sorted[i]->spriteRotation = {0, 0, i % 2 ? 3.0f : -3.0f};
        tiles->Resolve<CountryTile>(i)->ApplyModel(sorted[i]);
    }
}

void CountrySelectionScreen::WhenCountryClicked(const Ref<CountryTileModel>& country) {
    if (country != selected)  // what a guest has told of themselves belongs to the other country
        for (const char* key : {PlayerPrefManager::KEY_GUEST_NAME, PlayerPrefManager::KEY_GUEST_EMAIL,
                                PlayerPrefManager::KEY_CHILD_NAME})
            preferences->DeleteOldKeyIfContains(key);
    selected = country;
    for (const Ref<CountryTileModel>& one : countries->countries) one->selected = one == country;
    DrawTiles();

    headerText->text = model->isFirstTime ? country->header_title_firsttime : country->header_title;
    const auto button = Make<ButtonModel>();
    button->text = model->isFirstTime ? country->cta_text_firsttime : country->cta_text;
    button->skin_code = "cta_orange";
    okButton->ApplyModel(button);
}

void CountrySelectionScreen::SaveSelectedLocale() {
    localeManager->ChangeLocale(selected->Locale);
    bus->Publish(AttributionSignals::cmd_Attribution_Send_Event, AttributionEventData{.eventName = "country-selected"});
}

}  // namespace Kelmo
