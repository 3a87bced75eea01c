// The small widgets of home and library, each made when it is first shown.
#pragma once

#include "account/users/base_user.h"
#include "core/builders/laizy_component.h"
#include "home/content/home_models.h"
#include "home/content/home_widgets.h"
#include "home/widgets/guest_play_model.h"
#include "home/widgets/info_widget.h"
#include "ui/layout/ranking_hierarchy.h"

namespace Kelmo::App::Mission {

class HomeExtras : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const StudentHomeModelV3&);

private:
    void OnEnabled() override { liveBattle->SubscribeToUpdates(); }
    void OnDisabled() override { liveBattle->UnsubscribeFromUpdates(); }
    void WhenUserChanged(const Ref<BaseUser>& user) { baseUser = user; }
    void WhenLiveBattle(const Ref<LiveBattleWidgetModel>& battle) { battle->SubscribeToUpdates(); }

    void ShowInfo();
    void ShowNoProviderBanner(const Ref<DictavoSettingsModel>&);
    void ShowMonsterFeeder(const StudentHomeModelV3&);
    void ShowParentNudge();
    template <class T>
    Ref<T> Place(LaizyComponent&, int ranking);  // null where it is hidden

    Ref<InfoWidgetModel> info;
    Ref<DictavoSettingsModel> dictavo;
    Ref<LiveBattleWidgetModel> liveBattle;
    Ref<GuestPlayModel> guestPlay;
    Ref<BaseUser> baseUser;

    Ref<RankingHierarchy> ranks;
    LaizyComponent infoWidget, noProviderBanner, monsterFeeder, parentNudge;
};

}  // namespace Kelmo::App::Mission
