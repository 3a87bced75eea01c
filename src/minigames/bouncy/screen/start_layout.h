// The choice of tables, which is still there when the child comes back from a game.
#pragma once

#include "core/builders/list_builder.h"
#include "core/i18n/babel.h"
#include "minigames/bouncy/rules/game_models.h"
#include "minigames/trainer/best_score.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/widgets/navigation_header.h"

namespace Kelmo::BouncySums {

// The button of one table.
class StartNumber : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyNumberModel(const MultiplicationGameModel&);

    Event<int> onNumberPressed;  // whether it goes on or off

private:
    void AfterAwake() override;
    void HandleToggleValueChanged(bool pressed);

    Ref<Node> icon;
    Ref<Text> number;
    int keptNumber = 0;
};

class BouncySumsStartLayout : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const BouncySumsStartModel&);
    const std::vector<int>& GetChosenNumbers() const { return chosenNumbers; }  // in the order of choosing

private:
    void OnToggleButtonPressed(int table);
    void ShowBestScore();
    void SetPlayButtonState(bool mixMode);

    Ref<Babel> babel;
    Ref<SkinModel> seaSkinModel;
    Ref<ListBuilder> playModesToggleList;
    Ref<NavigationHeader> navigationHeader;
    Ref<KelmoButtonContent> playButton;
    Ref<BestScore> bestScore;
    Ref<Text> gameDescription, tipLabel;
    std::vector<int> chosenNumbers;
};

}  // namespace Kelmo::BouncySums
