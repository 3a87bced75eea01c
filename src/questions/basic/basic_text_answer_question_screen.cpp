#include "questions/basic/basic_text_answer_question_screen.h"
#include "core/signals/keyboard_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "questions/video/video_player_manager.h"

namespace Kelmo::App::Mission {

DESCRIBE(BasicTextAnswerQuestionScreen,
    inject<&T::metricManager, &T::choiceModelBuilder, &T::openModelBuilder>(),
    property<&T::missionContextChannel, &T::videoPlayer, &T::area, &T::exit>(),
    property<&T::multiSelectHintPanel, &T::textAnswers, &T::openQuestionAnswerPanel, &T::card>(),
    applies<static_cast<void (T::*)(const Ref<BasicMultiTextAnswerQuestionModel>&)>(&T::ApplyModel)>(),
    applies<static_cast<void (T::*)(const Ref<BasicTextAnswerOldQuestionModel>&)>(&T::ApplyModel)>(),
    applies<static_cast<void (T::*)(const Ref<BasicTextAnswerQuestionOpenModel>&)>(&T::ApplyModel)>(),
    on<&T::OnUpdateScroller>(SignalsOpenQuestion::cmd_Update_Scroller_Target),
    on<&T::OnAnswered>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk))

void BasicTextAnswerQuestionScreen::AfterAwake() {
    exit->Get<IButton>()->onClick.Add(*this, [this] { ExitQuiz(); });
}

void BasicTextAnswerQuestionScreen::ApplyModel(const Ref<BasicMultiTextAnswerQuestionModel>& model) {
    ShowChoice(model, choiceModelBuilder->Build(*model));
}

void BasicTextAnswerQuestionScreen::ApplyModel(const Ref<BasicTextAnswerOldQuestionModel>& model) {
    ShowChoice(model, choiceModelBuilder->Build(*model));
}

void BasicTextAnswerQuestionScreen::ShowChoice(const Ref<QuestionLite>& question,
                                               const Ref<ChoiceQuestionModel>& choice) {
    Show(question);
    textAnswers->ApplyModel(choice, missionContextChannel->CurrentContext);
    multiSelectHintPanel->node->SetActive(false);
    if (question->question_type.find("multi") != std::string::npos) multiSelectHintPanel->ApplyModel(*choice);
    area->ShowAnswers(textAnswers->GetScrollTargetRect(), 0.5f);
}

void BasicTextAnswerQuestionScreen::ApplyModel(const Ref<BasicTextAnswerQuestionOpenModel>& model) {
    Show(model);
    card->FitCard();
    openQuestionAnswerPanel->ApplyModel(openModelBuilder->Build(*model), missionContextChannel->CurrentContext);
    bus->Publish(area->CanScroll() ? KeyboardSignals::cmd_ShowDelayed : KeyboardSignals::cmd_Show);
    area->ShowAnswers(openQuestionAnswerPanel->GetScrollTargetRect(), 0.5f);
}

// ---- what all questions have ----

void BasicTextAnswerQuestionScreen::Show(const Ref<QuestionLite>& question) {
    bus->Publish(KeyboardSignals::cmd_ForceHide);
    area->Show(question);
    const Ref<VideoPlayerManager> video = videoPlayer.Get<VideoPlayerManager>(!question->video_url.empty());
    ShowHeader(!video);
    if (!video) return;
    video->endReached = [this] { OnVideoEnded(); };
    video->PrepareVideo(question->video_url);
    metricManager->LogEvent({{"event_name", "video-answer-start"}, {"video_url", question->video_url}});
}

// A film has the screen to itself, but for a way out.
void BasicTextAnswerQuestionScreen::ShowHeader(bool on) {
    bus->Publish(on ? MissionSignals::cmd_mission_header_show : MissionSignals::cmd_mission_header_hide);
    exit->SetActive(!on);
}

void BasicTextAnswerQuestionScreen::OnVideoEnded() {
    videoPlayer.Get<VideoPlayerManager>(false);
    ShowHeader(true);
    metricManager->LogEvent({{"event_name", "video-answer-end"}});
}

// The next question may have another screen, which needs the header.
void BasicTextAnswerQuestionScreen::OnAnswered() {
    if (!videoPlayer.Target()->IsActive()) return;
    videoPlayer.Get<VideoPlayerManager>(true)->StopVideo();
    ShowHeader(true);
}

void BasicTextAnswerQuestionScreen::ExitQuiz() {
    bus->Publish(MissionSignals::cmd_navigation_close);
    bus->Publish(ScreenStackSignals::cmd_Back);
}

}  // namespace Kelmo::App::Mission
