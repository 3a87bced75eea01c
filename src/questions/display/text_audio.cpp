#include "questions/display/text_audio.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(TextAudio,
    property<&T::text, &T::audioButton, &T::audioButtonLayout, &T::audioSkinner, &T::dynamicCorners>(),
    property<&T::onlyAudioHeight>())

void TextAudio::ApplyModel(const TextAudioModel& model) {
    const bool hasText = !model.text.empty();
    text->node->SetActive(hasText);
    text->text = model.text;
    audioButtonLayout->SetActive(model.audio_model.has_value());
    if (model.audio_model) audioButton->ApplyModel(*model.audio_model);
    dynamicCorners->SetEnabled(model.audio_model && !hasText);
    audioSkinner->ApplyConfig();
    audioButtonLayout->preferred.y = model.audio_model && !hasText ? onlyAudioHeight : heightBesideText;
}

}  // namespace Kelmo
