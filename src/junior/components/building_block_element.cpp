#include "junior/components/building_block_element.h"
#include "core/utilities/extensions.h"
#include "junior/audio/audio_controller.h"
#include "junior/elements/main_character.h"
#include "junior/world/power_spawn_controller.h"
#include "junior/world/reference_inventory_controller.h"

namespace Kelmo::Junior {

DESCRIBE(BuildingBlockElement, extends<Component>())
DESCRIBE(ShapeBlockElement, extends<BuildingBlockElement>())
DESCRIBE(GraphemeBlockElement, extends<BuildingBlockElement>())

constexpr float restingStem = 0.25f, stretchedStem = 0.3f;  // the scale of its height
constexpr float growSeconds = 0.4f;

void BuildingBlockElement::OnCreated() {
    const ElementLook& look = Element().Look();
    block = look.Joint("block");
    stem = look.Joint("stem");
    look.Part("stem")->scale.y = 1 / restingStem;
    restingPlace = block->position;

    // Tapped across a bay, where no walk leads, it is picked from afar: no other grows as long as it is in sight.
    Element().OnInteractedWith.Add(*this, [this](const ElementBehaviourManager& interactor) {
        if (interactor.Model().IsRelatedToOrIs(EElementId::MainCharacter)) Pluck();
    });
}

// It may be hidden while it grows, and must not come back half the size.
void BuildingBlockElement::OnDisabled() { SafeKill(growSequence, true); }

void BuildingBlockElement::ApplyModel(const Ref<BuildingBlockModel>& model) {
    buildingBlockModel = model;
    Show(model);
}

// ---- moving ----

void BuildingBlockElement::StartBouncing() {
    block->position = restingPlace;
    block->rotation = stem->rotation = {};
    stem->scale.y = restingStem;
    Sequence& bounce = Animate(EndsWhen::SwitchedOff).Repeat();
    for (const float direction : {-1.0f, 0.0f, 1.0f, 0.0f}) AppendSwing(bounce, direction);
}

void BuildingBlockElement::AppendSwing(Sequence& bounce, float direction) const {
    constexpr float duration = 0.7f, rotationAngle = 10, reach = 0.1f;
    constexpr Vec3 stemTargetRotation{1, -10, 15};
    const bool isUp = direction != 0;
    const float sway = direction * AnimationMultiplier();
    const Vec2 place{restingPlace.x * AnimationMultiplier() + reach * sway, restingPlace.y + (isUp ? reach : 0)};
    bounce.Append(To<&Node::position>(*block, place, duration, ease::InOutSine))
        .Join(To<&Node::rotation, &Vec3::z>(*block, -sway * rotationAngle, duration, ease::InOutSine))
        .Join(To<&Node::scale, &Vec3::y>(*stem, isUp ? stretchedStem : restingStem, duration, ease::InOutSine))
        .Join(To<&Node::rotation>(*stem, stemTargetRotation * -sway, duration, ease::InOutSine));
}

void BuildingBlockElement::Grow() {
    SafeKill(growSequence);
    node->scale = {};
    growSequence = Animate().Append(Element().ScaleTo(1, growSeconds, ease::OutBack));
}

void BuildingBlockElement::Shrink(std::function<void()> onComplete) {
    SafeKill(growSequence);
    growSequence = Animate().Append(Element().ScaleTo(0, growSeconds, ease::InBack)).WhenDone(std::move(onComplete));
}

// ---- being picked ----

void BuildingBlockElement::OnUpdate(float) {
    if (!growSequence && MainCharacter::IsTouching(*node)) Pluck();
}

void BuildingBlockElement::Pluck() {
    if (!buildingBlockModel || !node->IsShown()) return;
    buildingBlockModel->WorldPosition = block->StagePosition();
    Use<ReferenceInventoryController>().Add(buildingBlockModel);
    Use<PowerSpawnController>().RemoveActiveBlock(*node);
    Element().PlaySound("junior/block-picked");
    Use<AudioController>().PlaySFX(this, buildingBlockModel->AudioClip);
    node->Destroy();
}

// ---- the two kinds ----

Picture& ShapeBlockElement::AddLayer(const std::string& name) const {
    Node& holder = block->AddChild(name);
    holder.size = Element().Look().Area("block").Size();
    holder.drawOrder = ElementLook::inFront;
    Picture& picture = holder.Add<Picture>();
    picture.fit = Picture::Fit::Inside;
    return picture;
}

void ShapeBlockElement::Show(const Ref<BuildingBlockModel>& given) {
    const Ref<ShapeBlockModel> model = given.As<ShapeBlockModel>();
    Element().Look().Part("block")->SetActive(false);
    if (!edge) edge = AddLayer("edge");
    if (!shape) shape = AddLayer("shape");
    edge->sprite = model->Edge;
    shape->sprite = model->Shape;
    shape->color = model->Color();
}

void GraphemeBlockElement::Show(const Ref<BuildingBlockModel>& model) {
    if (!label) label = node->stage.templates.Instantiate("junior_block_letter", *block)->Get<Text>();
    label->text = model->text;
}

}  // namespace Kelmo::Junior
