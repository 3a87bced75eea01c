// What runs along the top of a mission: the way out, how far the child is, its coins, and the chest that waits at the
// end.
#pragma once

#include "core/i18n/babel.h"
#include "engine/database/preferences.h"
#include "mission/views/mission_header_tab.h"
#include "net/metrics/metric_manager.h"
#include "ui/images/image_reference.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo::App::Mission {

class MissionHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplySkin(const std::string& skinCode);
    void ApplyModel(const Ref<MissionProgressState>&);
    void ApplyModel_Coins(const Ref<MissionProgressState>& progress) { coinAmount->text = progress->formatted_coins(); }

    void Show() { UIExtension::SetVisible(*canvasGroup, true); }
    void Hide() { UIExtension::SetVisible(*canvasGroup, false); }

private:
    void AfterAwake() override { canvasGroup = node->Get<CanvasGroup>(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void Appear();

    void NavigationScreenstackClose();
    bool IsGuidedDemo() const;
    void AskInGuidedDemo();
    void LeaveMission();
    void CloseNavigation();

    void SetQuizRewardChestType(bool isFancy);
    void SetQuizRewardValues(bool isThere);
    void RemoveChestRewardIcon();

    void EnableLowerTab();
    void DisableLowerTab();
    void SetShadowingStatus(bool canPlayRunner);

    Ref<QuizSessionManager> quizSessionManager;
    Ref<IDataManager> dataManager;
    Ref<IMetricManager> metricManager;
    Ref<Preferences> preferences;
    Ref<Babel> babel;
    Ref<SkinSetData> skinData;

    Ref<CanvasGroup> canvasGroup;
    Ref<Node> closeButton, pauseButton;
    Ref<Node> progress;  // the bar and the room around it
    Ref<Node> track;  // as long as a chest leaves it
    Ref<ProgressBar> progressBar;
    Ref<Node> coinHolder;
    Ref<Text> coinAmount;
    bool showsSession = true;  // false above a question that belongs to no mission
    Ref<ImageReference> chestRewardReference;
    Ref<Node> runnerTeaser;  // the running game comes next
    Ref<MissionHeaderTab> lowerTab;

    Ref<MissionProgressState> previousState;  // null until the first one
    Ref<Sequence> loadAnimation, removeChestRewardIconAnimation;
};

}  // namespace Kelmo::App::Mission
