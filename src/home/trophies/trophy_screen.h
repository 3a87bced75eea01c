// The cabinet: all trophies, below a word about those whose coins wait.
#pragma once

#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "home/trophies/trophy_models.h"
#include "navigation/screen_interfaces.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo {

class TrophyHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ShowCollectTrophies(bool on) { collectContainer->SetActive(on); }
    void SetAchievementsText(int amount);

private:
    Ref<Babel> babel;
    Ref<Node> collectContainer;
    Ref<Text> achievementsCollect;
};

class TrophyGrid : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<AchievementsModel>&);
    void UpdateModel();

private:
    Ref<AchievementsModel> model;
};

class TrophyScreen : public RouteScreen {
    DESCRIBED
public:
    void PreloadModel(const Ref<AchievementsModel>&) { localSpinner->StartAnimation(); }
    void ApplyModel(const Ref<AchievementsModel>&);
    void UpdateModel();
    void UpdateChangedModel(const Ref<AchievementsModel>&);

private:
    void OnEnabled() override;

    Ref<LocalSpinner> localSpinner;
    Ref<TrophyHeader> header;
    Ref<AchievementsModel> model;
};

}  // namespace Kelmo
