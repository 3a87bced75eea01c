// The button of one mode. It stays down as long as that is the chosen one.
#pragma once

#include "core/behaviour_v2.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/text/text.h"
#include "minigames/feeder/round/monster_feeder_game_model.h"
#include "ui/buttons/toggle_groups.h"

namespace Kelmo {

struct MonsterFeederToggleModel {
    Ref<KelmoToggleGroup> toggleGroup;
    std::string text;
    std::string command;  // published with the toggle when it goes on
    Ref<GameMode> gameMode;
};

class MonsterFeederToggle : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const MonsterFeederToggleModel&);  // and switches it off

    Ref<GameMode> gameMode;

private:
    void AfterAwake() override;
    void WhenValueChanged(bool on);
    void UpdateButtonColor();

    Ref<KelmoColors> kelmoColors;
    Ref<KelmoToggle> toggle;
    Ref<Text> text;
    EKelmoColor offTextColorKelmo{}, onTextColorKelmo{};
    std::string command;
};

}  // namespace Kelmo
