#include "battle/splash/tile/splash_tile.h"

#include "core/audio/audio_signals.h"
#include "core/signals/battle_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/login_signals.h"
#include "core/utilities/extensions.h"
#include "engine/canvas/groups.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "home/page/home_widget_slot.h"
#include "home/unlocking/feature_decorations.h"
#include "ui/buttons/button_model.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(SplashBattleWidgetModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::ranking, &T::title, &T::background_image_url, &T::battle_status>(),
    on<&T::Hide>(LoginSignals::cmd_Logout), tells<&T::ProvideSpec>())
DESCRIBE(SplashBattleMissionPanel,
    inject<&T::babel, &T::imageSet, &T::segmentation, &T::unlocking>(),
    property<&T::statusSet, &T::skinWhite, &T::lockSkin, &T::lockItem, &T::newItem>(),
    child<&T::title>(), child<&T::statusIcon>(), child<&T::background>(), child<&T::attachedParticles>(),
    child<&T::freeParticles>(), child<&T::statusHolder>("status"))

SplashBattleWidgetModel::SplashBattleWidgetModel(const Ref<Bus>& bus) : HomeWidgetModel(bus) { bus->Register(*this); }

void SplashBattleWidgetModel::OnAllModelized() {
    bus->Publish(HomeSignals::cmd_splash_battle, Ref<SplashBattleWidgetModel>(*this));
}

// ---- the tile ----

void SplashBattleMissionPanel::AfterAwake() {
    title->text = babel->GetText("SPLASH BATTLE");
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void SplashBattleMissionPanel::ApplyModel(const SplashBattleWidgetModel& widget) {
    if (!widget.title.empty()) title->text = widget.title;
    if (!widget.background_image_url.empty()) {
        background->node->SetActive(true);
        background->ApplyModel(widget.background_image_url);
    }
    ShowStatus(widget.battle_status);
    ShowLock();
}

void SplashBattleMissionPanel::ShowLock() {
    using namespace FeatureUnlocking;
    const Ref<UnlockModel> feature = unlocking->GetFeatureUnlockModel(UnlockableFeature::SplashBattle);
    const FeatureLockState state = feature ? feature->lockState : FeatureLockState::Default;
    const bool isLocked = state == FeatureLockState::Locked;
    unseenFeature = state == FeatureLockState::Unlocked ? feature : nullptr;
    if (const auto mark = newItem.Get<FeatureNewItem>(bool(unseenFeature)))
        mark->ApplyFeatureNewModel(segmentation->GetCurrentSegmentation());
    if (const auto lock = lockItem.Get<FeatureLockedItem>(isLocked))
        lock->ApplySplashBattleLock(feature->level, skinWhite, lockSkin);
    statusHolder->SetActive(!isLocked);
    node->Get<CanvasGroup>()->blocksTouches = !isLocked;
}

void SplashBattleMissionPanel::ShowStatus(const std::string& status) {
    statusIcon->sprite = (*imageSet)[statusSet->NameToSprite(status)];
    Drip();
}

void SplashBattleMissionPanel::Drip() {
    attachedParticles->Play();
    freeParticles->Clear();
}

void SplashBattleMissionPanel::OnPointerDown(Pointer&) {
    SafeKill(dripAgain);
    attachedParticles->Stop();
    freeParticles->particles = std::exchange(attachedParticles->particles, {});
    dripAgain = Animate(EndsWhen::SwitchedOff).Wait(0.5f).Call([this] { Drip(); });
}

void SplashBattleMissionPanel::WhenClicked() {
    SafeKill(dripAgain);
    if (unseenFeature)
        bus->Publish(FeatureUnlocking::FeatureUnlockSignals::cmd_NewFeatureClicked,
                     FeatureUnlocking::UnlockParameterModel{std::exchange(unseenFeature, nullptr), nullptr});
    bus->Publish(AudioSignals::cmd_Sfx_Play, ButtonModel::FORWARD_AUDIO);
    bus->Publish(BattleSignals::cmd_mission_start_splashbattle);
}

// ---- its place on the home ----

class SplashBattleSlot : public Mission::HomeWidgetSlot {
    DESCRIBED
    void ApplyHome(const Mission::StudentHomeModelV3&) override { WhenSplashBattle(); }
    void OnEnabled() override { ExecuteInNextFrame([this] { WhenSplashBattle(); }); }

    void WhenSplashBattle() {
        if (const auto tile = Place<SplashBattleMissionPanel>(splashBattle->ranking)) tile->ApplyModel(*splashBattle);
    }

    Ref<SplashBattleWidgetModel> splashBattle;
};
DESCRIBE(SplashBattleSlot,
    extends<HomeWidgetSlot>(),
    inject<&T::splashBattle>(),
    on<&T::WhenSplashBattle>(HomeSignals::cmd_splash_battle))

}  // namespace Kelmo::App::SplashBattle
