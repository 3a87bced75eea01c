#include "junior/combination/ingredient_source.h"
#include "engine/scene/setting.h"
#include "engine/sound/audio_clips.h"
#include "junior/audio/audio_controller.h"

namespace Kelmo::Junior {

DESCRIBE(IngredientSource,
    child<&T::picture>(), child<&T::combinationGameLabel>("label"), property<&T::dragAudioClip>())

void IngredientSource::ApplyReference(const Ref<IReference>& given) {
    const Ref<IngredientModel> ingredient = given.As<IngredientModel>();
    if (!ingredient) return;
    model = ingredient;
    ShowSprite(*picture, model->Image);
    combinationGameLabel->ApplyLabel(model->name);
}

void IngredientSource::OnBeginDrag(Pointer& pointer) {
    constexpr int aboveTheGame = 102;
    if (finger) return;
    finger = pointer.id;
    Use<AudioController>().PlaySFX(this, dragAudioClip);
    originalPosition = View().position;
    dragOffset = View().StagePosition().Flat() - pointer.pressedAt;
    View().drawOrder = aboveTheGame;
}

void IngredientSource::OnDrag(Pointer& pointer) {
    if (finger != pointer.id) return;
    const Vec2 place = pointer.position + dragOffset;
    View().SetStagePosition({place.x, place.y, 0});
}

// A small finger slips while it taps.
void IngredientSource::OnEndDrag(Pointer& pointer) {
    constexpr float slip = 40;
    if (finger != pointer.id) return;
    finger.reset();
    (View().position - originalPosition).Length() < slip ? OnClick(pointer) : OnDropped(*this);
    View().position = originalPosition;
    View().drawOrder = 0;
}

void IngredientSource::OnClick(Pointer&) {
    Use<AudioController>().PlayVoice(this, model->AudioClip, nullptr, EAudioPriorityType::Parallel);
}

}  // namespace Kelmo::Junior
