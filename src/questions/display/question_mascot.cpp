#include "questions/display/question_mascot.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(QuestionMascot, property<&T::kelmo, &T::thinks, &T::cheers, &T::comforts>())

static constexpr float hidden = 150;    // of him, behind the card
static constexpr float below = 24;      // his feet, in each picture
static constexpr float leastRoom = 250;  // that shows his face

void QuestionMascot::Show(const Ref<Sprite>& pose, bool standsOnCard) {
    kelmo->sprite = pose;
    const bool fits = node->rect.Size().y >= kelmo->node->size.y - below;
    kelmo->node->position.y = standsOnCard && fits ? -below : -hidden;
}

void QuestionMascot::OnResized() { kelmo->node->SetActive(node->rect.Size().y >= leastRoom); }

}  // namespace Kelmo
