#include "questions/display/question_text.h"
#include "engine/scene/setting.h"
#include "questions/display/question_page.h"

namespace Kelmo {

DESCRIBE(QuestionText,
    property<&T::audioButtonContainer, &T::text, &T::audioButton, &T::dontUseAudio>())

void QuestionText::ApplyModel(const App::Mission::ContentModel& model, std::function<void()> onPlay,
                              std::function<void()> onFinished, const std::string& audioSkinCode) {
    const bool hasText = !model.text.empty();
    const bool hasAudio = !dontUseAudio && model.audio_url_clip;
    node->SetActive(hasText || hasAudio);
    text->node->SetActive(hasText);
    text->ApplyModel(model, nullptr);
    audioButtonContainer->SetActive(hasAudio);
    audioButtonContainer->flexible.x = hasText ? 0 : 1;
    if (!hasAudio) return;
    audioButton->onPlayCallback = std::move(onPlay);
    audioButton->onFinishedCallback = std::move(onFinished);
    audioButton->ApplyModel({.clip = model.audio_url_clip, .skin_code = audioSkinCode});
    audioButton->Play();
}

void QuestionText::OnResized() {
    constexpr float narrow = 500;
    StandInRow(*node, node->rect.Size().x >= narrow);
}

}  // namespace Kelmo
