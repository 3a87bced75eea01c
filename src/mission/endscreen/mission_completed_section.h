// The mission that has been played, and Kelmo cheering. The advanced one is for a child that has finished all its
// levels: it shows them once more, under a rainbow.
#pragma once

#include "account/users/base_user.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "home/levels/mission_progress_bar.h"
#include "ui/containers/section.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Mission {

using Components::MissionProgressBar;

class MissionCompletedSection : public BehaviourV2, public ISection {
    DESCRIBED
public:
    void Fill(const Node& half);  // of a wide screen, once it has been laid out there
    void TakeAllRoom() { node->preferred.y = -1; }
    void GiveUpRoom(float height);  // once it has been laid out with all of it
    void ApplyModel(const Ref<QuizModel>&);
    void SetMissionProgressBar(const Ref<MissionTrainerModel>&);  // once it has its quiz
    void Entering() override;
    void EnteringDone(std::function<void()> finishedAnimationCallback) override;

private:
    void Praise(const Ref<BaseUser>&);
    void Play(std::string_view sound);
    void AddTick(Sequence&);
    void AddLevelTitle(Sequence&);
    void AddMascot(Sequence&);
    Sequence& Rainbow();

    Ref<SkinSetData> skinModel;
    Ref<Babel> babel;
    Ref<Picture> background;
    Ref<Node> checkmark;
    Ref<ContentImage> missionImage;
    Ref<Text> praise, missionTitle, levelTitle;
    Ref<Node> stage;                               // above the card
    Ref<Node> raysPivotPoint, qDancing, confetti;  // on it

    bool isAdvanced = false;
    Ref<Node> rainbowParent;
    float referenceWidth = 984;  // for which the rainbow is made
    Ref<MissionProgressBar> missionProgressBar;
    Ref<QuizModel> quizModel;
};

}  // namespace Kelmo::App::Mission
