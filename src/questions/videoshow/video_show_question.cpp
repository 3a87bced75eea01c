#include "questions/videoshow/video_show_question.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(VideoShowQuestion,
    inject<&T::questionTextBuilder, &T::metricManager>(),
    property<&T::player, &T::questionText, &T::closeButton>())

void VideoShowQuestion::AfterAwake() {
    player->endReached = [this] { EndQuestion(); };
    closeButton->Get<IButton>()->onClick.Add(*this, [this] { WhenCloseClicked(); });
}

void VideoShowQuestion::ApplyModel(const Payload& shown, const Ref<MissionContext>& answered) {
    const Json question = shown.As<Json>();
    player->node->SetActive(true);
    context = answered;
    Start(Begin(questionTextBuilder->Build(question), ValueAt<std::string>(question, "video_url")),
          EndsWhen::Destroyed);
}

// The mission shows its header for each question, in the same frame.
Routine VideoShowQuestion::Begin(Ref<ContentModel> words, std::string url) {
    co_await EndOfFrame();
    bus->Publish(MissionSignals::cmd_mission_header_hide);
    questionText->ApplyModel(*words);
    player->PrepareVideo(url);
    metricManager->LogEvent({{"event_name", "video-question-start"}, {"video_url", url}});
}

// Another screen has covered the film, and brought the header back.
void VideoShowQuestion::OnEnabled() {
    if (!context || context->answered) return;
    ExecuteInNextFrame([this] { bus->Publish(MissionSignals::cmd_mission_header_hide); });
}

void VideoShowQuestion::EndQuestion() {
    player->node->SetActive(false);
    bus->Publish(MissionSignals::cmd_mission_header_show);
    metricManager->LogEvent({{"event_name", "video-question-end"}});
    context->AnswerAndNext(true);
}

void VideoShowQuestion::WhenCloseClicked() { bus->Publish(MissionSignals::cmd_navigation_screenstack_close); }

}  // namespace Kelmo::App::Mission
