// Asks in which country the child lives. That decides on the language, the servers and the accounts.
#pragma once

#include "account/countries/country_tile.h"
#include "core/builders/list_builder.h"
#include "core/i18n/locale_manager.h"
#include "navigation/route.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_spec.h"
#include "net/storage/player_pref_manager.h"
#include "ui/buttons/the_button.h"

namespace Kelmo {

class CountrySelectionScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "CountrySelectionScreen";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    KelmoLocale currentLocale;
    bool isFirstTime = false;
};

class CountrySelectionScreen : public RouteScreen, public IScreenBack {
    DESCRIBED
public:
    void ApplyModel(const Ref<CountrySelectionScreenModel>&);
    bool IsBackDisabled() const override { return model && model->isFirstTime; }

private:
    void AfterAwake() override;
    void DrawTiles();
    void WhenCountryClicked(const Ref<CountryTileModel>&);
    void SaveSelectedLocale();

    Ref<PlayerPrefManager> preferences;
    Ref<ILocaleManager> localeManager;
    Ref<CountryTileModelList> countries;
    Ref<Text> headerText;
    Ref<Node> backButton;
    Ref<ListBuilder> tiles;
    Ref<TheButton> okButton;

    Ref<CountrySelectionScreenModel> model;
    std::vector<Ref<CountryTileModel>> sorted;
    Ref<CountryTileModel> selected;
};

}  // namespace Kelmo
