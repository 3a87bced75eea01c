#include "minigames/runner/helpers/scene_helpers.h"

#include "engine/models/model_instance.h"
#include "engine/scene/setting.h"

namespace Kelmo::Runner {

DESCRIBE(KelmoBillboard, property<&T::isFlipped>())
DESCRIBE(TextfieldSetter, action<&T::setTextfield>())
DESCRIBE(TextfieldTargetedSetter, property<&T::TextTargetOne>(), action<&T::setTextfield>())
DESCRIBE(SimpleBuilder3D, property<&T::spawners>(), property<&T::decoration>("template"))
DESCRIBE(Levelselector, property<&T::levelLaunch, &T::canvas>(), action<&T::LoadLevel>())
DESCRIBE(ButtonRetryManager, action<&T::Click>())
DESCRIBE(SkyboxAssigner, property<&T::theMaterial>())
DESCRIBE(MemoryProfiler)

void KelmoBillboard::OnStarted() {
    if (const Ref<Node> eye = node->stage.Root().Find("3D Camera")) target = eye->Get<WorldCamera>();
    sign = isFlipped ? -1 : 1;
}

void KelmoBillboard::OnUpdate(float) {
    if (!target) return;
    const Vec3 eye = target->node->StagePosition() * static_cast<float>(sign);
    node->LookAt({eye.x, node->StagePosition().y, eye.z});
}

void SimpleBuilder3D::OnCreated() {
    for (const Ref<Node>& spawner : spawners) {
        const Ref<Node> copy = node->stage.templates.Instantiate(decoration, *node->WorldNode());
        copy->SetStagePosition(spawner->StagePosition());
        copy->SetStageRotation(spawner->StageRotation());
        copy->MoveTo(*spawner);
    }
}

void Levelselector::LoadLevel() {
    for (const Ref<Node>& level : levelLaunch->Parent()->Children()) level->SetActive(false);
    canvas->SetActive(false);
    levelLaunch->SetActive(true);
}

void ButtonRetryManager::Click() {
    const Node* scene = node;
    while (scene->Parent() != &node->stage.Root()) scene = scene->Parent();
    node->stage.scenes.Load(scene->name);
}

void SkyboxAssigner::OnStarted() {
    theCamera = node->GetBelow<WorldCamera>();
    theSkybox = ModelInstance::Instantiate(theMaterial, "sky", *theCamera->node);
    theSkybox->Get<ModelInstance>()->isSky = true;
}

}  // namespace Kelmo::Runner
