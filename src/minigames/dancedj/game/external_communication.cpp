#include "minigames/dancedj/game/external_communication.h"

#include "engine/objects/parse_json.h"
#include "engine/scene/setting.h"
#include "minigames/hosting/game_view.h"

namespace Kelmo::App::DanceDJ {

DESCRIBE(ExternalCommunication, extends<ExternalCommunicationBase>(),
    property<&T::questionData, &T::avatar3DController, &T::questionContainer>(),
    property<&T::presetJson>("json"))

void ExternalCommunication::OnStarted() {
    node->stage.Shared<CameraStack>().Insert(1, *questionData->camera.Lock());
    if (!presetJson.empty()) Init(presetJson);
}

void ExternalCommunication::Init(const std::string& json) {
    CanChangeVolume = true;
    audioDownloadCounter = audioDownloadsNeeded = 0;
    const Json question = ParseJson(json);
    questionData->ReceiveQuestionAudio(nullptr);
    questionData->answers.clear();
    for (const Json& answer : ValueAt<std::vector<Json>>(question, "answers"))
        questionData->answers.push_back({.answer = ValueAt<std::string>(answer, "answer"),
                                         .image_url = ValueAt<std::string>(answer, "image_url"),
                                         .audio_url = ValueAt<std::string>(answer, "audio_url"),
                                         .is_correct = ValueAt<bool>(answer, "is_correct")});

    Text& label = *questionContainer->GetBelow<Text>();
    label.text = ValueAt<std::string>(question, "question");
    questionContainer->SetActive(!label.text.empty());

    const auto avatar = ValueAt<std::string>(question, "avatar_3d_name");
    if (std::exchange(currentAvatar, avatar) != avatar)
        avatar3DController->SetAvatarOrDefault(avatar, nullptr, *avatar3DController->node, EAvatarAnimation::Idle);
}

void ExternalCommunication::SetQuestionAudio(const Ref<AudioClip>& clip) {
    ++audioDownloadCounter;
    questionData->ReceiveQuestionAudio(clip);
    const auto isSilent = [](const QuestionData::Answer& answer) { return answer.audio_url.empty(); };
    std::ranges::all_of(questionData->answers, isSilent) ? StartQuiz() : CheckIfAllAudioIsDownloaded();
}

void ExternalCommunication::SetAnswerAudio(const Ref<AudioClip>& clip, int index) {
    if (index < 0 || index >= std::ssize(questionData->answers)) return;  // it was meant for an earlier question
    ++audioDownloadCounter;
    questionData->answers[index].audioClip = clip;
    CheckIfAllAudioIsDownloaded();
}

void ExternalCommunication::CheckIfAllAudioIsDownloaded() {
    if (audioDownloadCounter >= audioDownloadsNeeded) StartQuiz();
}

}  // namespace Kelmo::App::DanceDJ
