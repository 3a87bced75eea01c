#include "questions/display/question_image.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(QuestionImage,
    inject<&T::isLandscape>("isLandscape"),
    property<&T::image, &T::portraitWidth, &T::landscapeWidth>())

void QuestionImage::ApplyModel(const App::Mission::ContentModel& model) {
    audioClip = model.audio_url_clip;
    ApplyModel(model.image_url_sprite);
}

void QuestionImage::ApplyModel(const Ref<Sprite>& sprite) {
    image->sprite = sprite;
    if (!sprite) return logger->Error("The sprite of {0} is empty", node->name);
    const float ratio = sprite->size.y / sprite->size.x;
    const float width = isLandscape && ratio > 1 ? landscapeWidth : portraitWidth;
    node->preferred = {width, width * ratio};
}

void QuestionImage::OnClick(Pointer&) {
    if (audioClip) bus->Publish(AudioSignals::cmd_Clip_Play, audioClip);
}

}  // namespace Kelmo
