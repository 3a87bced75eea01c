// The slots of the home's own small widgets.
#include "account/users/base_user.h"
#include "core/signals/content_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"
#include "home/content/home_widgets.h"
#include "home/page/learning_game_slot.h"
#include "home/widgets/guest_play_model.h"
#include "home/widgets/info_widget.h"
#include "home/widgets/monster_feeder_widget.h"
#include "home/widgets/parent_nudge_bubble.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Mission {

class InfoSlot : public HomeWidgetSlot {
    DESCRIBED
    void ApplyHome(const StudentHomeModelV3&) override { Place<InfoWidget>(info->ranking); }

    Ref<InfoWidgetModel> info;
};
DESCRIBE(InfoSlot, extends<HomeWidgetSlot>(), inject<&T::info>())

class NoProviderSlot : public HomeWidgetSlot {
    DESCRIBED
    void ApplyHome(const StudentHomeModelV3&) override { ShowBanner(dictavo); }
    void ShowBanner(const Ref<DictavoSettingsModel>& settings) {
        if (const auto banner = Place<ContentImage>(settings->ranking))
            banner->ApplyModel(settings->no_lexoraprovider_banner_url);
    }

    Ref<DictavoSettingsModel> dictavo;
};
DESCRIBE(NoProviderSlot,
    extends<HomeWidgetSlot>(),
    inject<&T::dictavo>(),
    on<&T::ShowBanner>(ContentSignals::cmd_content_tree_lexora))

DESCRIBE(LearningGameSlot, extends<HomeWidgetSlot>())

class MonsterFeederSlot : public LearningGameSlot {
    DESCRIBED
    void ApplyHome(const StudentHomeModelV3& home) override {
        Offer<MonsterFeederWidget>(home.MonsterFeederRouteModel());
    }
};
DESCRIBE(MonsterFeederSlot, extends<LearningGameSlot>(), on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged))

class ParentNudgeSlot : public HomeWidgetSlot {
    DESCRIBED
    void WhenUserChanged(const Ref<BaseUser>& user) { isInGuestMode = user && user->is_guest_account; }
    void ApplyHome(const StudentHomeModelV3&) override {
        if (const auto bubble = Show<ParentNudgeBubble>(isInGuestMode && !guestPlay->parent_banner.empty()))
            bubble->ApplyModel(guestPlay->parent_banner);
    }

    Ref<GuestPlayModel> guestPlay;
    bool isInGuestMode = false;
};
DESCRIBE(ParentNudgeSlot,
    extends<HomeWidgetSlot>(),
    inject<&T::guestPlay>(),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged))

}  // namespace Kelmo::App::Mission
