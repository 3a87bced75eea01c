// The way on from the end screen.
#pragma once

#include "core/i18n/babel.h"
#include "home/levels/mission_progress_bar.h"
#include "mission/session/quiz_session_manager.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/containers/section.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Mission {

// To the next level, or to a mission that is new to the child: only that one is introduced.
class NextMissionSection : public BehaviourV2, public ISection {
    DESCRIBED
public:
    using State = Components::MissionProgressBar::State;

    void ApplyModel(const Ref<QuizModel>&);
    void SetNewMission(bool isNew) { introduction->SetActive(isNew); }
    void SetMissionProgressBar(const Ref<MissionTrainerModel>&, State, const Ref<QuizModel>&);
    void EnteringDone(std::function<void()> finishedAnimationCallback) override;
    void NextMissionClick(const Ref<QuizModel>&);

private:
    Ref<Babel> babel;
    Ref<SkinSetData> skinModel;
    Ref<QuizSessionManager> quizSessionManager;
    Ref<Node> introduction;
    Ref<Picture> background;
    Ref<ContentImage> missionImage;
    Ref<Text> missionTitle, descriptionTitle;
    Ref<Components::MissionProgressBar> missionProgressBar;
    Ref<KelmoButtonContent> nextMissionButton;
};

// Out, when there is nothing to play next.
class NextSection : public BehaviourV2 {
    DESCRIBED
    void OnStarted() override;  // the button is dressed by then

    Ref<Babel> babel;
    Ref<KelmoButtonContent> nextButton;
};

}  // namespace Kelmo::App::Mission
