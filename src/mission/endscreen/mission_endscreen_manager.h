// The end screen of a mission: a list of sections, which slide in one after another while the list follows them. The
// last one leads on: to the next mission, or out.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/laizy_component.h"
#include "home/player/player_data_model.h"
#include "home/unlocking/feature_unlock_manager.h"
#include "mission/endscreen/mission_completed_section.h"
#include "mission/question/mission_screen.h"
#include "mission/session/mission_endscreen_model.h"
#include "ui/containers/section.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo::App::Mission {

class GuidedDemoEndOfScreenCakeModel;
class NextMissionSection;

class MissionEndscreenManager : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& model, const Ref<MissionContext>&) override {
        ApplyModel(model.As<Ref<MissionEndscreenModel>>());
    }
    void ApplyModel(const Ref<MissionEndscreenModel>&);
    void WhenClickSkip();

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnResized() override { isResized = true; }
    void OnUpdate(float) override;

    void AddMissionCompleted();
    template <class T>
    Ref<T> Won(bool isShown) const;  // a row of the card with all that has been won; null when it is not to be shown
    void ShowWhatIsWon();
    void AddWayOn();
    Ref<GuidedDemoEndOfScreenCakeModel> GuidedDemoCard() const;
    void Introduce(NextMissionSection&);
    void Arrange();
    void CollectSections();
    void Enlarge();
    void FillPhone();
    void FillColumn();
    float ListHeight() const;
    void KeepWayOnInSight();

    void Reveal();
    void ShowNextSection(bool scrollTo);
    void SectionDoneCallback();  // of every section, once
    void Close();
    Sequence& ShowSection(Section&);
    Tween ScrollTo(const Node& target);
    Tween ScrollToBottom();
    float GetCenterY(const Node& target) const;  // where the list has to be for it to lie in the middle
    void LetScroll(MovementType);
    void FinishMovement();
    Sequence& StartMainSequence();

    Ref<PlayerDataModel> playerData;
    Ref<QuizSessionManager> quizSessionManager;
    Ref<IDataManager> dataManager;
    Ref<FeatureUnlocking::FeatureUnlockManager> unlocking;

    bool isTablet = false;
    Ref<ScrollRectPro> scroll;
    Ref<Node> view, container, skipButton;
    Ref<Node> wayOn;  // last in the list; on a wide screen it stays below that
    Ref<MissionCompletedSection> completed;  // first in the list, or beside it
    Ref<Node> won;
    Ref<Node> beside;  // the free half of a wide screen
    float scrollingTime = 0.1f, sectionTime = 0.3f;
    Ease scrollingEase = ease::OutBack, sectionEase = ease::OutBack;
    LaizyComponent missionCompletedSection, missionCompletedSectionAdvanced;
    LaizyComponent guidedDemoSection, suggestedMissionSection, nextButtonSection;

    Ref<MissionEndscreenModel> model;
    std::vector<Ref<Section>> sections;
    bool isResized = false;
    std::size_t currentSection = 0;  // the next one to reveal
    std::size_t finishedSections = 0;
    Ref<Sequence> mainSequence;
};

}  // namespace Kelmo::App::Mission
