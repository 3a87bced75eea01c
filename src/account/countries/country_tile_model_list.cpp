#include "account/countries/country_tile_model_list.h"
#include "engine/objects/json.h"

#include <map>
#include <ranges>

namespace Kelmo {

DESCRIBE(CountryTileModel,
    json<&T::country_code, &T::name, &T::greeting, &T::flag, &T::ground, &T::enabled, &T::always_enabled>(),
    json<&T::header_title_firsttime, &T::header_title, &T::cta_text_firsttime, &T::cta_text>())
DESCRIBE(CountryTileModelList, extends<Asset>(), json<&T::countries>())

void CountryTileModelList::OnLoaded(Assets&) {
    for (const Ref<CountryTileModel>& country : countries)
        country->Locale = KelmoLocale::FromName(country->country_code);
}

Ref<CountryTileModel> CountryTileModelList::SelectByLocale(const KelmoLocale& locale) const {
    for (const Ref<CountryTileModel>& country : countries)
        if (country->country_code == locale.Name) return country;
    return nullptr;
}

std::vector<Ref<CountryTileModel>> CountryTileModelList::SortAsFirst(const KelmoLocale& locale) {
    std::multimap<int, Ref<CountryTileModel>, std::greater<>> sorted;
    for (const Ref<CountryTileModel>& country : countries) {
        country->selected = country->country_code == locale.Name;
        sorted.emplace(country->selected ? (country->Locale.Id + 1) * 100 : country->Locale.Id, country);
    }
    const auto values = std::views::values(sorted);
    return {values.begin(), values.end()};
}

}  // namespace Kelmo
