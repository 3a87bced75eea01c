// The card with an avatar's portrait; those that move in 3D have a golden one. Its template is polaroid.
#pragma once

#include "core/utilities/kelmo_colors.h"
#include "ui/avatars/avatar_item_model.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Avatars {

class PolaroidPreview : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<AvatarItemModel>&, bool rotateZ);

private:
    void AfterAwake() override { defaultSize = card->size; }
    void ShowContent();
    void ShowCard(bool rotateZ);
    void Show3DMarks();

    Ref<KelmoColors> colors;
    EKelmoColor bgrColor{}, avatarBgrColor2D{}, avatarBgrColor3D{};
    Ref<Node> card;
    bool visible = true;            // else no portrait is loaded
    bool dontRotateAvatar = false;  // despite its name, only with this the card can be tilted
    Ref<ContentImage> contentImage;
    Ref<Node> text3D;
    Ref<Picture> shimmer, background, polaroidFrame;

    Vec2 defaultSize;
    bool is3DAvatar = false;
    Ref<AvatarItemModel> model;
};

}  // namespace Kelmo::App::Avatars
