/*
 * Looks the setting's text up in the CacheNamesList and takes over the entry found; an unknown
 * name throws, and the choice stays as it was.
 */
#include "ui/images/cache_choice.h"
#include "core/engine.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo {

void Read(const Setting& setting, CacheChoice& choice) {
    const auto known = std::ranges::find(CacheNames::CacheNamesList, setting.text);
    if (known == CacheNames::CacheNamesList.end())
        throw std::invalid_argument(FormatText("there is no cache {0} for templates", setting.text));
    choice.name = *known;
}

}  // namespace Kelmo
