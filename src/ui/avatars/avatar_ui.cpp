/*
 * Switches between a figure and a picture, depending on whether the model names a figure, and
 * loads whichever is needed.
 */
#include "ui/avatars/avatar_ui.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Avatars {

DESCRIBE(AvatarUI, property<&T::avatarImage, &T::avatar3DController, &T::avatar3dScale, &T::container>())

void AvatarUI::ApplyModel(const AvatarUIModel& next) {
    // The large picture's address is not compared, so a change in it alone does nothing until
    // disabling has cleared the model.
    if (model && model->avatar_name == next.avatar_name && model->avatar_url == next.avatar_url) return;
    model = next;
    isAvatar3dVisible = !next.avatar_name.empty();
    avatarImage->node->SetActive(!isAvatar3dVisible);
    container->WorldNode()->SetActive(isAvatar3dVisible);
    if (!isAvatar3dVisible) {
        avatar3DController->UnloadAvatar();
        return avatarImage->ApplyModel(next.ImageHighRes());
    }
    const auto place = Guarded(*this, [this](const Ref<Node>& avatar) { Place(*avatar); });
    avatar3DController->SetAvatarOrDefault(next.avatar_name, place, container, EAvatarAnimation::Idle);
}

// Runs as the controller's callback, after it has reset the scale to 1 and noted the figure as
// active, which the opening turn needs.
void AvatarUI::Place(Node& avatar) {
    avatar.scale = Vec3{1, 1, 1} * avatar3dScale;
    avatar3DController->EnableRotation(true);
}

void AvatarUI::SetAnimation(EAvatarAnimation animation) {
    if (!isAvatar3dVisible) return Console::Write({ConsoleKind::Error, "Avatar 3D is not visible"});
    avatar3DController->SetAnimation(animation);
}

}  // namespace Kelmo::App::Avatars
