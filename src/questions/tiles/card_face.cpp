#include "questions/tiles/card_face.h"
#include "engine/scene/setting.h"
#include "ui/buttons/audio_button.h"
#include "ui/skins/bevel_skinner.h"
#include "ui/skins/painters.h"

namespace Kelmo {

DESCRIBE(CardFace, property<&T::image, &T::field, &T::answerText, &T::audioButton>())

void CardFace::ApplyModel(const App::Mission::ContentModel& model) {
    const bool isPicture = model.image_url_sprite && !model.hasColorInfo();
    image->sprite = model.image_url_sprite;
    image->node->SetActive(isPicture);
    answerText->text = model.text;
    answerText->node->SetActive(!isPicture);
    isOnWhite = model.hasColorInfo() && model.backgroundColor() == Color{1, 1, 1, 1};
    if (model.hasColorInfo()) {
        for (Node* part : {field->node, answerText->node}) part->Get<ColorSegmentation>()->SetEnabled(false);
        field->color = model.backgroundColor();
        answerText->color = model.foregroundColor();
    }
    const bool hasSpeaker = model.speaker_visible && model.audio_url_clip;
    if (const Ref<IAudioButton> speaker = audioButton.Get<IAudioButton>(hasSpeaker))
        speaker->ApplyModel({.clip = model.audio_url_clip});
}

void CardFace::Dress(const Ref<SkinModel>& skin) {
    if (!isOnWhite) return;
    node->Get<BevelSkinner>()->ApplyModel(skin);
    field->color = skin->button;
    answerText->color = skin->button_text;
}

float CardFace::GetFontSize() const {
    return answerText->node->IsSwitchedOn() ? answerText->Layout().size : answerText->style.size;
}

void CardFace::SetFontSize(float size) { answerText->style.size = size; }

}  // namespace Kelmo
