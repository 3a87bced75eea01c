// Why a battle does not go on, as message boxes.
#pragma once

#include "core/i18n/babel.h"
#include "navigation/route.h"

namespace Kelmo::App::SplashBattle {

Ref<Route> TurnHasExpired(const Babel&, const Command<>& okCommand);
Ref<Route> CannotPlay(const Babel&, const std::string& opponent);

}  // namespace Kelmo::App::SplashBattle
