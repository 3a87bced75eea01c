#include "core/i18n/plural.h"

namespace Kelmo {

// Two forms are for one and for more, as in Dutch and German. Three are Polish: it counts 2, 3 and 4 in a way of their
// own, also at the end of larger numbers, but not 12 to 14.
std::string PluralFor(int count, std::string_view forms) {
    const int last = count % 10;
    const bool isFew = last >= 2 && last <= 4 && count % 100 / 10 != 1;
    const auto bars = std::ranges::count(forms, '|');
    int form = count == 1 ? 0 : bars == 2 && isFew ? 1 : static_cast<int>(bars);
    while (form-- > 0) forms.remove_prefix(forms.find('|') + 1);
    return std::string(forms.substr(0, forms.find('|')));
}

}  // namespace Kelmo
