#include "questions/display/thumbnail_and_question.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "questions/video/video_manager_select.h"

namespace Kelmo {

DESCRIBE(ThumbnailAndQuestion,
    property<&T::videoComponent, &T::questionCard, &T::questionImage, &T::imageAspectRatio>())

void ThumbnailAndQuestion::ApplyModel(const App::Mission::ContentModel& model) {
    constexpr float shapeOfFilms = 16.0f / 9;
    const bool hasVideo = !model.video_url.empty(), hasPicture = hasVideo || model.image_url_sprite;
    node->SetActive(hasPicture || !model.text.empty() || model.audio_url_clip);
    questionImage->sprite = model.image_url_sprite;
    questionImage->node->SetActive(bool(model.image_url_sprite));
    imageAspectRatio->node->SetActive(hasPicture);
    if (const Ref<VideoManagerSelect> video = videoComponent.Get<VideoManagerSelect>(hasVideo)) {
        SetShape(shapeOfFilms);
        video->SetSmallSizeAsDefault();
        video->PrepareVideo(model.video_url, !model.audio_url_clip);
    }
    questionCard->ApplyModel(model);
    SizeCard();
}

void ThumbnailAndQuestion::SizeCard() {
    const float heightWithoutPicture = WideScreen::Is(*node) ? 220 : 390;
    questionCard->node->preferred.y = imageAspectRatio->node->IsSwitchedOn() ? -1 : heightWithoutPicture;
}

}  // namespace Kelmo
