#include "battle/splash/data/battle_notices.h"

#include "social/friends/friends_models.h"
#include "ui/buttons/button_for.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo::App::SplashBattle {

Ref<Route> TurnHasExpired(const Babel& babel, const Command<>& okCommand) {
    const Ref<ButtonModel> ok = ButtonFor(babel.GetText("Ok"), okCommand);
    ok->audioFX_clipName = ButtonModel::FORWARD_AUDIO;
    const auto modal = Make<GenericModalModel>();
    modal->header = babel.GetText("Time is up!") + " " + babel.GetText("You lost...");
    modal->content = babel.GetText("Timeout Text");
    modal->imageEnum = ImagesEnum::QWaiting;
    modal->buttons = {ok};
    modal->enableBackButton = false;
    return modal->AsRoute("timeout_splashBattle_modal");
}

Ref<Route> CannotPlay(const Babel& babel, const std::string& opponent) {
    const auto modal = Make<GenericModalModel>();
    modal->header = "";
    modal->content = babel.GetText("{0} can't play against you right now.", WithoutMarkup(opponent));
    modal->imageEnum = ImagesEnum::QWaiting;
    return modal->AsRoute("refused_splashBattle_modal");
}

}  // namespace Kelmo::App::SplashBattle
