#include "ui/avatars/polaroid_preview.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Avatars {

DESCRIBE(PolaroidPreview,
    property<&T::colors, &T::bgrColor, &T::avatarBgrColor2D, &T::avatarBgrColor3D, &T::visible, &T::dontRotateAvatar>(),
    child<&T::card>(),
    child<&T::contentImage>("portrait"),
    child<&T::text3D>(),
    child<&T::shimmer>(),
    child<&T::background>("field"),
    child<&T::polaroidFrame>("border"))

void PolaroidPreview::ApplyModel(const Ref<AvatarItemModel>& next, bool rotateZ) {
    model = next;
    is3DAvatar = model && !model->avatar_3d_name.empty();
    ShowContent();
    ShowCard(rotateZ);
    Show3DMarks();
}

void PolaroidPreview::ShowContent() {
    if (model && visible) {
        contentImage->ApplyModel(model->image_url);
        contentImage->node->size = is3DAvatar ? Vec2{44, 44} : Vec2();
    }
    polaroidFrame->color = (*colors)[is3DAvatar ? avatarBgrColor3D : avatarBgrColor2D];
}

void PolaroidPreview::ShowCard(bool rotateZ) {
    card->size = defaultSize;
    polaroidFrame->node->SetActive(!model || !model->IsPolaroidHidden);
    if (rotateZ && dontRotateAvatar)
        card->SetStageRotation(Quaternion::About(way::forward, static_cast<float>(Random::Below(6) - 3)));
    background->color = (*colors)[bgrColor];
}

void PolaroidPreview::Show3DMarks() {
    text3D->SetActive(is3DAvatar);
    shimmer->node->SetActive(is3DAvatar);
    shimmer->color = (*colors)[EKelmoColor::GoldBar];
}

}  // namespace Kelmo::App::Avatars
