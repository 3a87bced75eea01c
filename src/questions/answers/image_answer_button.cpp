#include "questions/answers/image_answer_button.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/audio_button.h"

namespace Kelmo::App::Mission {

DESCRIBE(ImageAnswerButton,
    inject<&T::quizSessionManager>(),
    property<&T::audioButton, &T::ground, &T::image, &T::answerText>())

static constexpr float largestWord = 80, smallestWord = 20;

void ImageAnswerButton::ApplyModel(const Ref<ContentModel>& content) {
    model = content;
    Reset(*content);
    answerText->node->SetActive(content->hasColorInfo());
    image->node->SetActive(!content->hasColorInfo());
    if (content->hasColorInfo())
        ShowWord();
    else
        ShowPicture();
    const bool hasSpeaker = content->speaker_visible && content->audio_url_clip;
    if (const Ref<IAudioButton> speaker = audioButton.Get<IAudioButton>(hasSpeaker))
        speaker->ApplyModel({.clip = content->audio_url_clip});
}

void ImageAnswerButton::ShowWord() {
    ground->color = model->backgroundColor();
    const bool isColour = model->foreground_color == model->background_color;  // whose name is only heard
    answerText->text = isColour ? "" : model->text;
    answerText->color = model->foregroundColor();
    answerText->style.size = largestWord;
    answerText->style.smallestSize = smallestWord;
}

void ImageAnswerButton::ShowPicture() {
    ground->color = {1, 1, 1, 0};
    image->sprite = model->image_url_sprite;
}

// A picture without a speaker speaks itself.
void ImageAnswerButton::OnPointerDown() {
    TileFace::OnPointerDown();
    if (model->speaker_visible || !model->audio_url_clip) return;
    bus->Publish(AudioSignals::cmd_Clip_Play, model->audio_url_clip);
}

int ImageAnswerButton::GetFontSize() const {
    return answerText->node->IsActive() ? static_cast<int>(answerText->Layout().size) : noFontSize;
}

void ImageAnswerButton::SetFontSize(int size) {
    answerText->style.size = static_cast<float>(size);
    answerText->style.smallestSize = 0;
}

}  // namespace Kelmo::App::Mission
