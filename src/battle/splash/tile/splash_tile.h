// The way from the home to the splash battles, with a sign of the most pressing one.
#pragma once

#include "battle/splash/data/splash_models.h"
#include "battle/splash/list/battle_item_status_set.h"
#include "core/builders/laizy_component.h"
#include "core/i18n/babel.h"
#include "engine/animation/particle_system.h"
#include "engine/scene/pointer.h"
#include "engine/text/text.h"
#include "home/content/home_widget_model.h"
#include "home/unlocking/feature_unlock_manager.h"
#include "ui/images/content_image.h"
#include "ui/images/image_set.h"
#include "ui/skins/segmentation.h"

namespace Kelmo::App::SplashBattle {

class SplashBattleWidgetModel : public Mission::HomeWidgetModel {
    DESCRIBED
public:
    explicit SplashBattleWidgetModel(const Ref<Bus>&);
    static DataSpec ProvideSpec() { return DataSpec("SplashBattleWidget"); }
    void OnAllModelized() override;

    std::string title, background_image_url, battle_status;
};

class SplashBattleMissionPanel : public BehaviourV2, public PressHandler {
    DESCRIBED
public:
    void ApplyModel(const SplashBattleWidgetModel&);
    void ApplyModel(const BattleItemModel& item) { ShowStatus(item.status); }
    void WhenClicked();

private:
    void AfterAwake() override;
    void OnEnabled() override { Drip(); }
    void OnPointerDown(Pointer&) override;
    void ShowStatus(const std::string& status);
    void ShowLock();
    void Drip();

    Ref<Babel> babel;
    Ref<IImageSetManager> imageSet;
    Ref<ISegmentationProvider> segmentation;
    Ref<FeatureUnlocking::FeatureUnlockManager> unlocking;
    Ref<BattleItemStatusSet> statusSet;
    Ref<SkinModel> skinWhite, lockSkin;
    LaizyComponent lockItem, newItem;

    Ref<Text> title;
    Ref<Node> statusHolder;
    Ref<Picture> statusIcon;
    Ref<ContentImage> background;
    Ref<ParticleSystem> attachedParticles, freeParticles;  // a press shakes the first ones loose
    Ref<Sequence> dripAgain;
    Ref<FeatureUnlocking::UnlockModel> unseenFeature;  // the next tap reports it as seen
};

}  // namespace Kelmo::App::SplashBattle
