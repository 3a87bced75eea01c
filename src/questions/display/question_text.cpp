#include "questions/display/question_text.h"
#include "engine/scene/setting.h"
#include "questions/display/question_page.h"

namespace Kelmo {

DESCRIBE(QuestionText,
    property<&T::audioButtonContainer, &T::text, &T::audioButton, &T::isSilent>())

void QuestionText::ApplyModel(const App::Mission::ContentModel& model) {
    const bool hasText = !model.text.empty();
    const bool hasAudio = !isSilent && model.audio_url_clip;
    node->SetActive(hasText || hasAudio);
    text->node->SetActive(hasText);
    text->ApplyModel(model, nullptr);
    audioButtonContainer->SetActive(hasAudio);
    audioButtonContainer->flexible.x = hasText ? 0 : 1;
    if (!hasAudio) return;
    audioButton->ApplyModel({.clip = model.audio_url_clip, .skin_code = "ux_audio_button"});
    audioButton->Play();
}

void QuestionText::OnResized() {
    constexpr float narrow = 500;
    StandInRow(*node, node->rect.Size().x >= narrow);
}

}  // namespace Kelmo
