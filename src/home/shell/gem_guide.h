// Shows the child where its gems are: the bubble at their counter, and each new one on its way to the shop.
#pragma once

#include "home/shell/home_header.h"
#include "home/shell/navigation_tabs.h"
#include "home/shell/tooltip.h"
#include "net/assets/downloaders.h"
#include "net/data/data_manager.h"

namespace Kelmo {

class GemGuide : public BehaviourV2 {
    DESCRIBED
public:
    void PrepareTooltip();  // loads its sounds, and shows it if it is to open by itself
    void CheckForAnimateGem();

private:
    void FetchSounds(const Ref<TooltipModel>&);
    void ShowGemTooltip();
    void HideGemTooltip() { tooltip.Get<UI::Tooltip>(false); }

    Ref<PlayerDataModel> player;
    Ref<PlayerPrefManager> preferences;
    Ref<IDataManager> dataManager;
    Ref<IAudioDownloader> sounds;
    Ref<HomeHeader> header;
    Ref<NavigationTabs> footer;
    LaizyComponent tooltip;
};

}  // namespace Kelmo
