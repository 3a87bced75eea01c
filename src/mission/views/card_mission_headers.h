// What runs along the top of a card mission: an icon for each step, or a bar.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/text/text.h"
#include "mission/views/header_progress_icon.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo::App::Mission {

class DiscreteProgressHeaderModel : public Object {
    DESCRIBED
public:
    bool WillEnd() const { return current_count >= max_count; }

    std::string header_icon_type;  // of a step that is done, such as "correct" or "streak"
    std::string offIcon;           // of one that is not; empty for the usual one
    int max_count = 0, current_count = 0;
    int coins = 0;
    std::string skin_code;
    bool shouldShowCoins = true, shouldShowPauseButton = true;
};

class DiscreteProgressHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<DiscreteProgressHeaderModel>&);
    void ApplyModelProgress(const Ref<DiscreteProgressHeaderModel>&);  // its steps change one after the other
    void ShowCoinCointer(bool on) { coinHolder->SetActive(on); }
    void ShowPauseCointer(bool on) { pauseButton->SetActive(on); }
    void ApplySkin(const SkinModel& skin) { background->color = skin.panel; }

private:
    Ref<SkinSetData> skinSet;
    Ref<Picture> background;
    Ref<ListBuilder> progressIconList;
    Ref<Node> pauseButton, coinHolder;
    Ref<Text> coinAmount;
    std::vector<Ref<HeaderProgressIcon>> progressIcons;
};

class ContinuousProgressHeaderModel : public Object {
    DESCRIBED
public:
    int coins = 0;
    std::string skin_code;
    float progress = 0;  // up to 1
};

class ContinuousProgressHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<ContinuousProgressHeaderModel>&);
    void ApplyModel_Progress(const Ref<ContinuousProgressHeaderModel>&);
    void ChangeCoinAmountColor(Color color) { coinAmount->color = color; }

private:
    void AfterAwake() override { ApplySkin(skinModel); }
    void ApplySkin(const Ref<SkinModel>&);

    Ref<SkinSetData> skinSet;
    Ref<SkinModel> skinModel;
    Ref<Picture> background;
    Ref<ProgressBar> progressBar;
    Ref<Text> coinAmount;
};

}  // namespace Kelmo::App::Mission
