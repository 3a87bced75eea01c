#include "home/page/home_extras.h"
#include "core/signals/content_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"
#include "home/widgets/monster_feeder_widget.h"
#include "home/widgets/parent_nudge_bubble.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Mission {

DESCRIBE(HomeExtras,
    inject<&T::info, &T::dictavo, &T::liveBattle, &T::guestPlay>(),
    child<&T::ranks>("items"),
    property<&T::infoWidget, &T::noProviderBanner, &T::monsterFeeder, &T::parentNudge>(),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged),
    on<&T::WhenLiveBattle>(HomeSignals::cmd_live_battle),
    on<&T::ShowNoProviderBanner>(ContentSignals::cmd_content_tree_lexora))

void HomeExtras::ApplyModel(const StudentHomeModelV3& home) {
    ShowInfo();
    ShowNoProviderBanner(dictavo);
    ShowMonsterFeeder(home);
    ShowParentNudge();
}

template <class T>
Ref<T> HomeExtras::Place(LaizyComponent& widget, int ranking) {
    const Ref<T> shown = widget.Get<T>(ranking > 0);
    if (shown) ranks->SetRank(*widget.Target(), ranking);
    return shown;
}

void HomeExtras::ShowInfo() { Place<InfoWidget>(infoWidget, info->ranking); }

void HomeExtras::ShowNoProviderBanner(const Ref<DictavoSettingsModel>& settings) {
    if (const Ref<ContentImage> banner = Place<ContentImage>(noProviderBanner, settings->ranking))
        banner->ApplyModel(settings->no_lexoraprovider_banner_url);
}

void HomeExtras::ShowMonsterFeeder(const StudentHomeModelV3& home) {
    const bool hasGames = baseUser && baseUser->engagement_challenge != BaseUser::ENGAGAEMENT_CONTROL;
    const Ref<RouteModel> route = hasGames ? home.MonsterFeederRouteModel() : nullptr;
    if (const auto widget = monsterFeeder.Get<MonsterFeederWidget>(bool(route))) widget->ApplyModel(route);
}

void HomeExtras::ShowParentNudge() {
    const bool isNudged = baseUser && baseUser->is_guest_account && !guestPlay->parent_banner.empty();
    if (const auto bubble = parentNudge.Get<ParentNudgeBubble>(isNudged)) bubble->ApplyModel(guestPlay->parent_banner);
}

}  // namespace Kelmo::App::Mission
