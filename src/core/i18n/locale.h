// The languages that the app knows, each with its country.
#pragma once

#include "core/engine.h"

#include <string>
#include <string_view>

namespace Kelmo {

class KelmoLocale {
public:
    static const KelmoLocale Unknown, en_US, nl_NL, pl_PL, zh_Hans_CN, fr_FR, de_DE, en_GB, es_ES, it_IT;
    static KelmoLocale FromId(int id);  // Unknown for any other
    static KelmoLocale FromName(std::string_view name);
    static KelmoLocale FromLanguage(std::string_view language);  // "de"; Dutch where the app does not speak it

    constexpr KelmoLocale() = default;
    std::string ToString() const { return "[Locale: locale=" + std::string(Name) + "]"; }
    friend bool operator==(KelmoLocale a, KelmoLocale b) { return a.Id == b.Id; }

    std::string_view Name;  // "nl-NL"
    int Id = -1;            // what preferences hold

private:
    constexpr KelmoLocale(std::string_view name, int id) : Name(name), Id(id) {}
};

inline constexpr KelmoLocale KelmoLocale::Unknown{};
inline constexpr KelmoLocale KelmoLocale::en_US{"en-US", 0};
inline constexpr KelmoLocale KelmoLocale::nl_NL{"nl-NL", 1};
inline constexpr KelmoLocale KelmoLocale::pl_PL{"pl-PL", 2};
inline constexpr KelmoLocale KelmoLocale::zh_Hans_CN{"zh-Hans-CN", 3};
inline constexpr KelmoLocale KelmoLocale::fr_FR{"fr-FR", 4};
inline constexpr KelmoLocale KelmoLocale::de_DE{"de-DE", 5};
inline constexpr KelmoLocale KelmoLocale::en_GB{"en-GB", 6};
inline constexpr KelmoLocale KelmoLocale::es_ES{"es-ES", 7};
inline constexpr KelmoLocale KelmoLocale::it_IT{"it-IT", 8};

}  // namespace Kelmo
