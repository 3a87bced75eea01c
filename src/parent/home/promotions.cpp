#include "parent/home/promotions.h"
#include "core/i18n/babel.h"
#include "core/signals/analytics_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"
#include "ui/images/content_image.h"

namespace Kelmo {

DESCRIBE(ParentHomeMgMDiscountCode, inject<&T::shareManager>(), child<&T::description>(), child<&T::code>())
DESCRIBE(ParentHomeMgM, child<&T::description>(), child<&T::instruction>(), child<&T::codes>())
DESCRIBE(ParentHomePromotionsSection, child<&T::title>(), child<&T::banners>(), child<&T::referral>())
DESCRIBE(ParentSplashBattleBanner,
    child<&T::header>(), child<&T::label>(), on<&T::ApplyModel>(ParentSignals::model_HomeReady))

void ParentHomePromotionsSection::ApplyModel(const ParentHomeModel& home) {
    const bool hasBanners = !home.banners.empty(), hasCodes = bool(home.friendship_discount);
    node->SetActive(hasBanners || hasCodes || home.splash_battle_enabled);
    banners->node->SetActive(hasBanners);
    referral->node->SetActive(hasCodes);
    title->text = home.promotions;
    if (hasCodes) referral->ApplyModel(*home.friendship_discount);
    if (hasBanners) banners->ApplyModel(home.banners.front());
}

// ---- codes ----

void ParentHomeMgM::ApplyModel(const ParentHomeMgMModel& model) {
    description->text = model.description;
    instruction->text = model.instruction;
    codes->node->SetActive(!model.children_codes.empty());
    codes->Ensure(model.children_codes.size());
    for (std::size_t i = 0; i < model.children_codes.size(); ++i)
        codes->Resolve<ParentHomeMgMDiscountCode>(i)->ApplyModel(*model.children_codes[i]);
}

void ParentHomeMgMDiscountCode::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { Share(); });
}

void ParentHomeMgMDiscountCode::ApplyModel(const ParentHomeMgMDiscountCodeModel& model) {
    description->text = model.title;
    code->text = model.code;
    share_message = model.share_message;
}

void ParentHomeMgMDiscountCode::Share() {
    shareManager->Share(share_message);
    bus->Publish(AnalyticsSignals::cmd_LogEvent, ParentHomeMgMStatShare().AsDictionary());
}

// ---- a battle ----

void ParentSplashBattleBanner::ApplyModel(const Ref<ParentHomeModel>& home) {
    node->SetActive(home->splash_battle_enabled);
    header->text = Babel::GetTextStatic("Parent Home Splash Battle Header");
    label->text = Babel::GetTextStatic("Parent Home Splash Battle Icon");
}

}  // namespace Kelmo
