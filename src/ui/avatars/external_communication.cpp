/*
 * Turns simple values and text from outside into calls on the avatar controller, the figure and
 * the camera. The figure is remembered once it has loaded, and scaling or turning does nothing
 * while there is none.
 */
#include "ui/avatars/external_communication.h"
#include "engine/scene/setting.h"
#include "engine/objects/parse_json.h"

namespace Kelmo::Essentials3D {

DESCRIBE(ExternalCommunication, extends<Component>(), property<&T::avatarSelector, &T::mainCamera>())

void ExternalCommunication::SetAvatar(const std::string& name) {
    const auto keep = Guarded(*this, [this](const Ref<Node>& avatar) { avatarModel = avatar; });
    avatarSelector->SetAvatar(name, keep, *avatarSelector->node, EAvatarAnimation::Idle);
}

// Both "Run" and "2" start Run. Numbers without a name, such as 14, are passed over, and unknown
// text changes nothing.
void ExternalCommunication::SetAnimation(const std::string& text) {
    for (int number = 0; number < enumSize<EAvatarAnimation>; ++number) {
        const auto animation = static_cast<EAvatarAnimation>(number);
        if (!NameOf(animation).empty() && (text == NameOf(animation) || text == std::to_string(number)))
            avatarSelector->SetAnimation(animation);
    }
}

void ExternalCommunication::SetScale(float scale) {
    if (avatarModel) avatarModel->scale = {scale, scale, scale};
}

// Replaces the y angle alone and leaves x and z as they are.
void ExternalCommunication::SetYRotation(int degrees) {
    if (avatarModel) avatarModel->rotation.y = static_cast<float>(degrees);
}

// Checks for an object first, so that a list or a bare number is refused with an exception before
// its fields are read.
static Vec3 VectorIn(const std::string& text) {
    const Json json = Engine::ParseJson(text);
    if (!json.is_object()) throw std::invalid_argument("it is no JSON object");
    return {ValueAt<float>(json, "x"), ValueAt<float>(json, "y"), ValueAt<float>(json, "z")};
}

void ExternalCommunication::SetCameraPosition(const std::string& json) {
    mainCamera->node->SetStagePosition(VectorIn(json));
}

void ExternalCommunication::SetCameraRotation(const std::string& json) { mainCamera->node->rotation = VectorIn(json); }

}  // namespace Kelmo::Essentials3D
