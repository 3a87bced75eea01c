/*
 * Shows an answer as a picture or as text, with a speaker beside it when there is a sound to play,
 * and lets a group of cards settle on one text size.
 */
#include "ui/answers/image_answer_button.h"
#include "engine/scene/setting.h"
#include "ui/buttons/audio_button.h"

namespace Kelmo {

DESCRIBE(ImageAnswerButton, property<&T::image, &T::field, &T::answerText, &T::audioButton>())

void ImageAnswerButton::ApplyModel(const App::Mission::ContentModel& model) {
    // An answer with colours counts as text even when it also has a sprite, so exactly one of
    // picture and text is switched on.
    const bool isPicture = model.image_url_sprite && !model.hasColorInfo();
    image->sprite = model.image_url_sprite;
    image->node->SetActive(isPicture);
    answerText->text = model.text;
    answerText->node->SetActive(!isPicture);
    if (model.hasColorInfo()) {
        field->color = model.backgroundColor();
        answerText->color = model.foregroundColor();
    }
    const bool hasSpeaker = model.speaker_visible && model.audio_url_clip;
    if (const Ref<IAudioButton> speaker = audioButton.Get<IAudioButton>(hasSpeaker))
        speaker->ApplyModel({.clip = model.audio_url_clip});
}

float ImageAnswerButton::GetFontSize() const {
    return answerText->node->IsSwitchedOn() ? answerText->Layout().size : answerText->style.size;
}

void ImageAnswerButton::SetFontSize(float size) { answerText->style.size = size; }

// The smallest size wins, so sizes of 40, 28 and 36 all become 28. An empty group has no smallest
// card to read.
void ImageAnswerButton::GiveSameFontSize(const std::vector<Ref<ImageAnswerButton>>& cards) {
    if (cards.empty()) return;
    const Ref<ImageAnswerButton>& smallest = *std::ranges::min_element(cards, {}, &ImageAnswerButton::GetFontSize);
    const float size = smallest->GetFontSize();
    for (const Ref<ImageAnswerButton>& card : cards) card->SetFontSize(size);
}

}  // namespace Kelmo
