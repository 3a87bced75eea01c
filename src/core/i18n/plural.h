// Words that depend on a number. A translation has all their forms, with bars between them:
//
//     label->text = PluralFor(coins, babel->GetText("coins in jackpot"));  // "munt in de pot|munten in de pot"
#pragma once

#include <string>

namespace Kelmo {

std::string PluralFor(int count, std::string_view forms);

}  // namespace Kelmo
