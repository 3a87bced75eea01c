#include "core/i18n/locale.h"

namespace Kelmo {

static constexpr KelmoLocale locales[] = {
    KelmoLocale::en_US, KelmoLocale::nl_NL, KelmoLocale::pl_PL, KelmoLocale::zh_Hans_CN, KelmoLocale::fr_FR,
    KelmoLocale::de_DE, KelmoLocale::en_GB, KelmoLocale::es_ES, KelmoLocale::it_IT};

template <class Key>
static KelmoLocale FindLocale(const Key& key, Key KelmoLocale::*field) {
    const auto found = std::ranges::find(locales, key, field);
    return found == std::end(locales) ? KelmoLocale::Unknown : *found;
}

KelmoLocale KelmoLocale::FromId(int id) { return FindLocale(id, &KelmoLocale::Id); }

KelmoLocale KelmoLocale::FromName(std::string_view name) { return FindLocale(name, &KelmoLocale::Name); }

KelmoLocale KelmoLocale::FromLanguage(std::string_view language) {
    if (language == "de") return de_DE;
    return language == "pl" ? pl_PL : nl_NL;
}

}  // namespace Kelmo
