#include "parent/rating/rating_scale.h"
#include "engine/scene/setting.h"
#include "parent/rating/nps_models.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(RatingButton, child<&T::label>("text"))
DESCRIBE(RatingComponentController,
    child<&T::ratings>(), child<&T::ends>(), property<&T::leftSprites, &T::rightSprites, &T::displayText>(),
    on<&T::ChangeRatingButton>(NPSSignals::cmd_ButtonClicked))

void Read(const Setting& setting, EndButtonSprites& target) {
    std::string_view rest = setting.text;
    Read(Setting{NextItem(rest), setting.scope}, target.up);
    Read(Setting{NextItem(rest), setting.scope}, target.down);
}

void RatingButton::AfterAwake() {
    // The chosen one stays down when a finger slides off it.
    node->Get<GenericButton>()->TouchUp.Add(*this, [this] { SetSelected(isSelected); });
}

void RatingButton::SetSelected(bool on) {
    isSelected = on;
    node->Get<App::UI::TextImageButton3D>()->ShowState(on);
}

void RatingComponentController::OnStarted() {
    ratings->Ensure(BTN_COUNT);
    for (int i = 0; i < BTN_COUNT; ++i)
        ratings->Resolve<ActionButton>(i, "rating_" + std::to_string(i))
            ->ApplyModel(ButtonFor(std::to_string(i), NPSSignals::cmd_ButtonClicked, i));
    ShowAsEnd(0, leftSprites);
    ShowAsEnd(BTN_COUNT - 1, rightSprites);
    ends->SetActive(displayText);
}

void RatingComponentController::ShowAsEnd(int index, const EndButtonSprites& sprites) {
    const auto button = ratings->Resolve<App::UI::TextImageButton3D>(index);
    button->spriteOnUp = sprites.up;
    button->spriteOnDown = sprites.down;
    button->ShowState(false);
}

void RatingComponentController::ChangeRatingButton(int rating) {
    for (int i = 0; i < BTN_COUNT; ++i) {
        const auto button = ratings->Resolve<RatingButton>(i);
        button->SetSelected(button->Matches(rating));
    }
}

}  // namespace Kelmo
