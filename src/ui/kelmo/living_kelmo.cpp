/*
 * Each late update compares the picture's sprite with the one handled last, and exchanges the
 * parts only when it differs.
 */
#include "ui/kelmo/living_kelmo.h"
#include "engine/animation/animator.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(LivingKelmo, property<&T::eyes, &T::light>())

// He only looks on, so that a touch also does what it does without him.
void LivingKelmo::OnUpdate(float) {
    const Ref<Animator> body = node->Get<Animator>();
    const auto isTouch = [this](const Pointer& pointer) { return pointer.wentDown && pointer.over.Get() == node; };
    if (body && std::ranges::any_of(node->stage.pointers.All(), isTouch)) body->SetTrigger("Touched");
}

void LivingKelmo::ShowParts() {
    // A picture that is switched off counts as none, so the eyes and the light vanish with it.
    const Ref<Sprite> shown = picture->IsEnabled() ? picture->sprite : nullptr;
    if (shown == pose) return;
    pose = shown;

    static constexpr std::string_view folder = "kelmo/";
    const bool isKelmo = pose && pose->name.starts_with(folder);
    for (const Ref<Picture>& part : {eyes, light}) part->SetEnabled(isKelmo);
    // Cleared before the return below, or the old pose would cover the new sprite.
    picture->overrideSprite = nullptr;
    if (!isKelmo) return;

    Sprites& sprites = node->stage.Shared<Sprites>();
    const std::string group = pose->name.substr(folder.size());
    // For kelmo/hello the body becomes kelmo/hello!hello-eyes!hello-light, and the eyes
    // kelmo/hello#hello-eyes.
    picture->overrideSprite = sprites.Get(pose->name + "!" + group + "-eyes!" + group + "-light");
    eyes->sprite = sprites.Get(pose->name + "#" + group + "-eyes");
    light->sprite = sprites.Get(pose->name + "#" + group + "-light");
}

}  // namespace Kelmo
