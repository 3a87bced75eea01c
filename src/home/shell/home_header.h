// Level, coins and gems of the child, above its pages.
#pragma once

#include "core/config/locale_configuration.h"
#include "engine/text/text.h"
#include "home/player/player_data_model.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/xp_icon.h"

namespace Kelmo {

// What the header has shown last, so that it can count on from there.
class HomeHeaderModel : public Object {
    DESCRIBED
public:
    explicit HomeHeaderModel(const Ref<Bus>& bus) { bus->Register(*this); }

    int total_coins = 0, total_gems = 0;

private:
    void Reset() { total_coins = total_gems = 0; }
};

class HomeHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ShowGemsOnly(bool);
    void ShowCoinsAndExpOnly(bool);
    void ShowGreeting(bool hasPlace);  // as far as the child's experience is shown at all
    void UpdateViews();
    void OpenGemWidget();  // tells how gems are earned

    Ref<Node> GemIcon() const { return gemHolder->Find("icon"); }
    const Ref<Text>& GemText() const { return totalGems; }

private:
    void AfterAwake() override;
    void OnEnabled() override { UpdateViews(); }
    void OnDestroyed() override;
    void Count(Text&, Ref<Sequence>& counting, int& shown, int total);
    void ShowCounters(bool coinsAndExp, bool gems);

    Ref<PlayerDataModel> player;
    Ref<ILocaleConfiguration> locale;
    Ref<HomeHeaderModel> shown;

    Ref<ProgressBar> progress;  // to the next level
    Ref<XPIcon> xpIcon;
    Ref<Text> totalCoins, totalGems;
    Ref<Sequence> countingCoins, countingGems;
    Ref<Node> greeting, coinHolder, gemHolder;
    bool showsGems = true, showsExperience = true;  // until the next page
};

}  // namespace Kelmo
