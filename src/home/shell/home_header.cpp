#include "home/shell/home_header.h"
#include "core/signals/home_signals.h"
#include "core/signals/login_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "home/shell/tooltip.h"
#include "ui/buttons/contracts.h"
#include "ui/widgets/ui_helper.h"

namespace Kelmo {

DESCRIBE(HomeHeaderModel, singleton(), constructor<T, Ref<Bus>>(), on<&T::Reset>(LoginSignals::cmd_Logout))
DESCRIBE(HomeHeader,
    inject<&T::player, &T::locale, &T::shown>(),
    child<&T::greeting>(), child<&T::xpIcon>("badge"), child<&T::progress>(),
    child<&T::coinHolder>("coins"), child<&T::gemHolder>("gems"),
    on<&T::UpdateViews>(HomeSignals::cmd_playerdata_updated),
    on<&T::ShowGemsOnly>(HomeSignals::cmd_playerdata_gem_header),
    on<&T::ShowCoinsAndExpOnly>(HomeSignals::cmd_playerdata_coins_exp_header))

void HomeHeader::AfterAwake() {
    totalCoins = coinHolder->GetBelow<Text>();
    totalGems = gemHolder->GetBelow<Text>();
    gemHolder->Get<IButton>()->onClick.Add(*this, [this] { OpenGemWidget(); });
}

void HomeHeader::UpdateViews() {
    xpIcon->ApplyModel({.level = std::to_string(player->xp_level)});
    progress->UpdateProgress(std::clamp(player->NextLevelProgress(), 0.0f, 1.0f));
    gemHolder->SetActive(player->gems_enabled && showsGems);
    if (player->gems_enabled) Count(*totalGems, countingGems, shown->total_gems, player->total_gems);
    Count(*totalCoins, countingCoins, shown->total_coins, player->total_coins);
}

void HomeHeader::Count(Text& label, Ref<Sequence>& counting, int& before, int total) {
    if (before == total && counting) return;  // it is on its way there
    const std::string culture = locale->CurrentCulture();
    SafeKill(counting);
    label.text = GroupDigits(before, culture);
    if (before == total) return;
    const auto show = [label = Ref<Text>(label), total, culture] { label->text = GroupDigits(total, culture); };
    counting = KelmoUIHelper::UpdateAnimation(this, label, before, total, 0.8f).Call(show);
    before = total;
}

void HomeHeader::ShowGemsOnly(bool gemsOnly) { ShowCounters(!gemsOnly, true); }

void HomeHeader::ShowCoinsAndExpOnly(bool on) { ShowCounters(on, false); }

void HomeHeader::ShowCounters(bool coinsAndExp, bool gems) {
    if (!player->gems_enabled) return;
    showsGems = gems;
    showsExperience = coinsAndExp;
    gemHolder->SetActive(gems);
    coinHolder->SetActive(coinsAndExp);
    ShowGreeting(true);
}

void HomeHeader::ShowGreeting(bool hasPlace) { greeting->SetActive(hasPlace && showsExperience); }

void HomeHeader::OpenGemWidget() {
    if (!player->gems_tooltip) return;
    player->gems_tooltip->auto_show_enabled = false;
    bus->Publish(UI::TooltipSignals::cmd_Open_Tooltip);
}

void HomeHeader::OnDestroyed() { node->stage.jobs.StopTweens(this); }

}  // namespace Kelmo
