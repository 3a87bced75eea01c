// The DJ for a page that hosts it by itself. The page brings the question, and starts it.
#pragma once

#include "engine/text/text.h"
#include "minigames/dancedj/game/question_data.h"
#include "minigames/hosted/external_communication_base.h"
#include "ui/avatars/avatar_3d_controller.h"

namespace Kelmo::App::DanceDJ {

class ExternalCommunication : public ExternalCommunicationBase {
    DESCRIBED
public:
    static constexpr int CorrectAnswer = 1, IncorrectAnswer = 0;  // as pages know them

    // {"question", "avatar_3d_name", "answers": [{"answer", "image_url", "audio_url", "is_correct"}]}
    void Init(const std::string& json);
    void StartQuiz() { questionData->OnStartQuiz(); }

    // Each may start the question again.
    void SetQuestionAudio(const Ref<AudioClip>&);
    void SetAnswerAudio(const Ref<AudioClip>&, int index);
    void CheckIfAllAudioIsDownloaded();

    // Pages may call these, to no effect: they fetch the sounds themselves, and are told nothing.
    void DownloadAudio() {}
    void AvatarDoneLoading() {}
    void QuestionTypeOnended(bool /*isCorrect*/) {}

private:
    void OnStarted() override;

    Ref<QuestionData> questionData;
    Ref<Avatar3DController> avatar3DController;
    Ref<Node> questionContainer;
    std::string presetJson;

    std::optional<std::string> currentAvatar;
    int audioDownloadCounter = 0, audioDownloadsNeeded = 0;
};

}  // namespace Kelmo::App::DanceDJ
