#include "questions/display/thumbnail_and_question.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ThumbnailAndQuestion, property<&T::questionCard, &T::questionImage, &T::imageAspectRatio>())

void ThumbnailAndQuestion::ApplyModel(const App::Mission::ContentModel& model) {
    constexpr float heightWithoutPicture = 390;
    const bool hasPicture = bool(model.image_url_sprite);
    questionImage->sprite = model.image_url_sprite;
    imageAspectRatio->node->SetActive(hasPicture);
    questionCard->node->preferred.y = hasPicture ? -1 : heightWithoutPicture;
    questionCard->ApplyModel(model);
}

}  // namespace Kelmo
