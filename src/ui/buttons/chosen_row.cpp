#include "ui/buttons/chosen_row.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"
#include "ui/buttons/bevel_animator.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo {

DESCRIBE(ChosenRow, child<&T::pointer>(), child<&T::content>())

static constexpr float pressedIn = -15;

// White words can be read on it. Some subjects have tones that are too light for that.
static Color FaceOf(const SkinModel& skin) {
    const bool isSubject = skin.PrimaryDark() == skin.Primary(), isBright = skin.button_text != Color();
    return isBright ? skin.Dark() : isSubject ? skin.bevel : skin.Primary();
}

void ChosenRow::Show(bool isChosen, Color otherwise) {
    chosen = isChosen;
    const BevelSkinner& skinner = *node->Get<BevelSkinner>();
    const SkinModel& skin = *skinner.Skin();
    const float height = isChosen ? pressedIn : skinner.Config()->bevelHeight;
    node->Get<ISelectableBevel>()->Heights().normal = height;
    // Its face may still be on the way to where it was meant to be before.
    node->Get<BevelAnimator>()->SetState(ButtonStates::Normal, height, 0, ease::Linear);
    SetHeight(height);
    shade = skin.VeryDark();
    node->Get<Picture>()->color = isChosen ? FaceOf(skin) : otherwise;
    pointer->SetActive(isChosen);
    pointer->Get<Picture>()->color = FaceOf(skin);
}

void ChosenRow::OnLateUpdate(float) {
    if (!chosen) return;
    RoundBevelEffect& bevel = *node->Get<RoundBevelEffect>();
    bevel.SetCarveColor(shade);
    if (bevel.BevelDistance() != pressedIn || content->position.y != pressedIn / 2) SetHeight(pressedIn);
}

// What stands on the face sinks half as deep, and so stays in the middle of what is seen of it.
void ChosenRow::SetHeight(float height) {
    node->Get<RoundBevelEffect>()->SetBevelDistance(height);
    content->position.y = std::max(height, height / 2);
}

}  // namespace Kelmo
