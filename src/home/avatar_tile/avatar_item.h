// An avatar as a card to tap: for sale, locked, owned or worn. Those that move in 3D are golden.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/laizy_component.h"
#include "core/builders/screen_contracts.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/drawing/picture.h"
#include "home/player/player_data_model.h"
#include "ui/avatars/avatar_item_model.h"
#include "ui/buttons/bevel_button.h"
#include "ui/buttons/selectable.h"
#include "ui/images/content_image.h"
#include "ui/skins/bevel_skinner.h"
#include "ui/skins/segmentation.h"
#include "ui/skins/skin_model.h"

namespace Kelmo {

class AvatarItem : public BehaviourV2, public IVisibility {
    DESCRIBED
public:
    void ApplyModel(const Ref<AvatarItemModel>&, bool rotateZ);
    void OnVisibleChange(bool) override;  // its picture is loaded only while it is in sight
    void UpdateContent();
    void SetAvatarSelected(bool);
    void SetShopItems();  // what depends on the child's coins
    void WhenClicked();
    void Hide() { node->SetActive(false); }
    void Show() { node->SetActive(true); }

    bool is3DAvatar() const { return model && !model->avatar_3d_name.empty(); }
    float GetCurrentProgress(int cost) const;

private:
    void AfterAwake() override;
    void BevelButtonOnStateChanged(ButtonStates);
    void ShowCard(bool rotateZ);
    void Set3DAvatarState();
    void ShowPencil();

    Ref<PlayerDataModel> playerData;
    Ref<ISegmentationProvider> segmentationManager;
    Ref<KelmoColors> kelmoColors;
    std::vector<ColorSegment> colorSegments, bgrColor, bgrDisabledColor, pencilCircleColors, pencilColors;
    Ref<SkinModel> progressBarSkin, whiteColor, goldBtnSkin;
    float shopHeightStep = 48;
    Vec2 avatar2DSize{0, 0}, avatar3DSize{44, 44};  // more than the room that it has
    bool dontRotateAvatar = false;                  // despite its name, only with this the card can be tilted

    Ref<BevelButton> bevelButton;
    Ref<BevelSkinner> bevelSkinner;
    Ref<ContentImage> contentImage;
    Ref<Picture> polaroidImage, background, shimmer;
    Ref<Node> lockedImage, text3D, wornMark;
    LaizyComponent coinBubble, levelBubble, infoLabel, pencilCircle, progressBar;

    Ref<AvatarItemModel> model;
    Ref<ButtonModel> buttonModel;
    Vec2 defaultSize;
    bool visible = true;
};

}  // namespace Kelmo
