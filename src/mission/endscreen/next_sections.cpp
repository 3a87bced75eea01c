#include "mission/endscreen/next_sections.h"
#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::Mission {

class QuizModel;

static constexpr Command<Ref<QuizModel>> cmd_NextMission_Click{"cmd://next_mission/click"};

DESCRIBE(NextMissionSection,
    inject<&T::babel, &T::skinModel, &T::quizSessionManager>(),
    property<&T::introduction, &T::missionProgressBar>(),
    property<&T::background, &T::missionImage, &T::missionTitle, &T::descriptionTitle>(),
    child<&T::nextMissionButton>("NextMissionButton"),
    on<&T::NextMissionClick>(cmd_NextMission_Click))
DESCRIBE(NextSection, inject<&T::babel>(), child<&T::nextButton>("ctaButton"))

void NextMissionSection::ApplyModel(const Ref<QuizModel>& quiz) {
    if (const Ref<SkinModel> skin = skinModel->Find(quiz->skin_code))
        background->color = skin->Secondary();
    else
        logger->Error("Skin empty on \"{0}\"", quiz->title);
    missionImage->ApplyModel(quiz->image_url);
    missionTitle->text = quiz->title;
    descriptionTitle->text = quiz->description;
    const Ref<ButtonModel> play = ButtonFor(babel->GetText("Play Next"), cmd_NextMission_Click, quiz);
    play->skin_code = SkinModel::SKIN_CTA_ORANGE;
    play->imageEnum = ImagesEnum::Play;
    play->iconPosition = EIconPosition::Left;
    nextMissionButton->ApplyModel(play);
}

void NextMissionSection::SetMissionProgressBar(const Ref<MissionTrainerModel>& trainer, State state,
                                               const Ref<QuizModel>& quiz) {
    missionProgressBar->ApplyModel(trainer, state, quiz);
}

// The next level opens before the child's eyes.
void NextMissionSection::EnteringDone(std::function<void()> finishedAnimationCallback) {
    if (quizSessionManager->going_to_a_new_mission) return finishedAnimationCallback();
    Animate(EndsWhen::SwitchedOff)
        .Wait(0.2f)
        .Append(missionProgressBar->AnimateUnlocked())
        .WhenDone(std::move(finishedAnimationCallback));
}

void NextMissionSection::NextMissionClick(const Ref<QuizModel>& quiz) {
    bus->DelayedPublish(AudioSignals::cmd_Music_Stop);
    bus->Publish(MissionSignals::cmd_mission_playlist_suggested_mission_tapped, quiz);
}

void NextSection::OnStarted() {
    const Ref<ButtonModel> next = ButtonFor(babel->GetText("Next"), ScreenStackSignals::cmd_Back);
    next->skin_code = SkinModel::SKIN_CTA_ORANGE;
    nextButton->ApplyModel(next);
}

}  // namespace Kelmo::App::Mission
