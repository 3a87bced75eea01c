// The app's message box; GenericModalModel says what it shows. Screens take it over with the template modal_box.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/canvas/layout.h"
#include "navigation/screen_interfaces.h"
#include "ui/avatars/polaroid_preview.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/buttons/kelmo_content.h"
#include "ui/effects/round_effect.h"
#include "ui/images/content_image.h"
#include "ui/modals/generic_modal_model.h"
#include "ui/modals/modal.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo {

class GenericModal : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<GenericModalModel>&, bool showProgress);
    void SetProgress(float);
    void SetLockedSprite(bool isLocked, Color tint);  // of the picture: a prize that is still to be won
    void SetHeaderHeight(float);                      // of the room above the box

    template <class T>
    Ref<T> GetButton(std::size_t index) const {  // of those after the call to action; null when there is none
        const Ref<Node> button = index < buttons->Ensured ? (*buttons)[index] : nullptr;
        return button ? button->Get<T>() : nullptr;
    }
    const Ref<ListBuilder>& ButtonsCTB() const { return buttons; }
    const Ref<KelmoButtonContent>& ButtonCTA() const { return buttonCTA; }

private:
    void OnEnabled() override;
    void OnDisabled() override;

    void ShowPictures(const GenericModalModel&);
    void ShowAvatarOrPicture(const GenericModalModel&);
    bool ShowIcon(const Ref<Sprite>&);  // whether it stands on the box
    void ShowTexts(const GenericModalModel&);
    void ShowButtons(const std::vector<Ref<ButtonModel>>&);
    void ShowButton(KelmoButtonContent&, const Ref<ButtonModel>&, bool isQuiet);
    void BounceIcon();
    void ShowCoins(int coins);
    void SpreadOnTablet();

    Ref<IImageSetManager> imageManager;
    Ref<ISegmentationProvider> segmentation;
    bool isTablet = false;

    Ref<Modal> modal;
    Ref<RoundEffect> panelRoundEffect;
    Ref<Column> contentContainerLayoutGroup;
    Ref<Node> headerContentHolder, headerRoom;  // what stands on the box, and the room that it takes
    LaizyComponent laizyHeader;
    Ref<Picture> headerImageSVG;
    Ref<Node> headerSign;
    Ref<Picture> headerSymbol;
    Ref<ContentImage> contentImage;
    Ref<App::Avatars::PolaroidPreview> polaroidPreview;
    Ref<Node> portraitHolder;
    Ref<Text> headerLabel, contentLabel;
    Ref<Node> progressBarHolder;
    Ref<ProgressBar> progressBar;
    Ref<SkinModel> progressSkin;
    Ref<Node> coinContainerFilling, coinsFigure;
    Ref<KelmoContent> coinCounter;
    Ref<Node> buttonsContainer;
    LaizyComponent laizyButtonCTA;
    Ref<KelmoButtonContent> buttonCTA;
    Ref<ListBuilder> buttons;
    std::vector<ColorSegment> quietSkins;

    Ref<Sequence> iconAnimation;
};

// The same as a screen of its own, over the one that is there.
class GenericModalNautilo : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<GenericModalModel>& model) { node->Get<GenericModal>()->ApplyModel(model, false); }
};

}  // namespace Kelmo
