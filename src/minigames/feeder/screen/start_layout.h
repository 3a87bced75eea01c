// Where the child chooses its letter groups, between two monsters that can hardly wait.
#pragma once

#include "core/builders/list_builder.h"
#include "core/i18n/babel.h"
#include "minigames/feeder/kitchen/monster_assets.h"
#include "minigames/feeder/screen/monster_feeder_toggle.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/widgets/navigation_header.h"

namespace Kelmo {

class MonsterFeederStartLayout : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const MonsterFeederGameModel&);
    void ChangeChosenMode(const Ref<MonsterFeederToggle>&);
    void StartMonsterFeederGame();

private:
    void OnEnabled() override;
    void SetPlayButtonState(bool on);
    void PlaceIdleMonsters();

    Ref<Babel> babel;
    Ref<SkinModel> skinModel;
    Ref<MonsterAssetsList> monsterAssetList;
    Ref<ListBuilder> optionButtonsBuilder, monsterBuilder;
    Ref<KelmoToggleGroup> kelmoToggle;
    Ref<NavigationHeader> navigationHeader;
    Ref<Text> descriptionText;
    Ref<KelmoButtonContent> playButtonContent;
    Ref<GameMode> currentGameMode;
};

}  // namespace Kelmo
