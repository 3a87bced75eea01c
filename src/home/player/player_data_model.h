// Coins, gems and experience of the child. There is one; "cmd://playerdata/updated" tells that it has changed.
#pragma once

#include "account/users/base_user.h"
#include "core/signals/home_signals.h"
#include "home/player/tooltip_model.h"

namespace Kelmo {

class PlayerDataModel : public Object, public IDataModel {
    DESCRIBED
public:
    explicit PlayerDataModel(const Ref<Bus>& bus) : bus(bus) { bus->Register(*this); }
    static DataSpec ProvideSpec() { return DataSpec("PlayerData"); }
    void OnBeforeModelize() override { gems_enabled = false; }
    void OnAllModelized() override { TellAll(); }

    float NextLevelProgress() const;  // up to 1
    void UpdateTotalCoins(int totalCoins);
    void UpdateXP(int level) { xp_level = level; }

    int xp_level = 0;
    int total_xp = 0;
    int xp_level_min = 0, xp_level_max = 0;  // where the level begins, and the next one
    int total_coins = 0, total_gems = 0;
    bool gems_enabled = false;
    bool show_gem_animation = false;  // a new one flies to the shop
    std::string collected_gems_href;  // to be told when it has
    Ref<TooltipModel> gems_tooltip;   // or null

private:
    void WhenUserChanged(const Ref<BaseUser>&);
    void TellAll() { bus->Publish(HomeSignals::cmd_playerdata_updated); }

    const Ref<Bus> bus;
};

}  // namespace Kelmo
