#include "junior/elements/main_character.h"
#include "engine/objects/random.h"
#include "junior/world/area_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(MainCharacter, extends<Component>(), action<&T::PlayFootstepSound, &T::RequestEmoteHappy>())

void MainCharacter::OnEnabled() {
    Use<AreaController>().OnAreasGenerated.Add(WhileOn(), [this](const Ref<WorldModel>&) { PerformFallAnimation(); });
    Use<WorldReferenceController>().MainCharacter = *node;
    Element().Animator()->stepped.Add(WhileOn(), [this] { PlayFootstepSound(); });
}

void MainCharacter::OnDisabled() {
    Ref<Node>& known = Use<WorldReferenceController>().MainCharacter;
    if (known.Get() == node) known = nullptr;
}

// A walk to a tapped thing stops one unit short of it.
bool MainCharacter::IsTouching(const Node& thing) {
    constexpr float reach = 1.05f;
    const Ref<Node>& character = Junior::Use<WorldReferenceController>(thing.stage).MainCharacter;
    return character && (thing.StagePosition() - character->StagePosition()).Length() < reach;
}

// Only the height is moved, so that whoever puts it back where a save has it may do so while it falls.
void MainCharacter::PerformFallAnimation() {
    FinishFall();
    const float ground = node->position.y, sky = ground + 12;
    const auto heightTo = [this](float height, float seconds, Ease ease) {
        return To<&Node::position, &Vec2::y>(*node, height, seconds, std::move(ease));
    };
    node->position.y = sky;
    fallSequence = Animate(EndsWhen::SwitchedOff)
                       .Append(FromTo(
                           sky, ground, fallDuration, [this](float y) { node->position.y = y; }, ease::InQuad))
                       .Append(To<&Node::scale>(*node, {1.3f, 0.65f, 1}, 0.12f, ease::OutQuad))
                       .Append(Element().ScaleTo(1, 0.36f, ease::OutElastic))
                       .Join(heightTo(ground + 1.25f, 0.2f, ease::OutQuad))
                       .Append(heightTo(ground, 0.2f, ease::InQuad))
                       .Append(heightTo(ground + 0.5f, 0.1f, ease::OutQuad))
                       .Append(heightTo(ground, 0.1f, ease::InQuad));
}

void MainCharacter::FinishFall() {
    if (fallSequence) fallSequence->Complete();
}

void MainCharacter::PlayFootstepSound() {
    if (!footstepSounds.empty()) Element().PlaySound(footstepSounds[Random::Below(std::ssize(footstepSounds))]);
}

}  // namespace Kelmo::Junior
