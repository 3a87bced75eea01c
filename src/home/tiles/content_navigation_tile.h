// A tile that leads to a subject or a category.
#pragma once

#include "core/builders/laizy_component.h"
#include "home/content/content_tree.h"
#include "engine/text/text.h"
#include "ui/images/content_audio.h"
#include "ui/images/content_image.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo::App::Mission {

class ContentNavigationTile : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<ContentNavigationModel>&);
    void WhenClicked();
    const Ref<BevelSkinner>& Skinner() const { return bevelSkinner; }

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override { ShowAsIcon(); }

    void ApplySkinCodeAndImage(const std::string& skin, const std::string& image);
    void OnSpriteSet(const Ref<Sprite>&);
    void ShowAsIcon();
    void ShowAsPicture(const Ref<Sprite>&);

    Ref<Text> label;
    Ref<BevelSkinner> bevelSkinner;
    Ref<Picture> buttonImage;        // the whole face, for pictures without a transparent ground
    Ref<ContentImage> contentImage;  // an icon on the colour of the skin
    Ref<ContentAudio> contentAudio;
    Ref<SkinModel> whiteSkin;
    Ref<Node> betaItem, checkmarkBackground;
    LaizyComponent newItem;

    Ref<ContentNavigationModel> model;
    std::string imageUrl, skinCode;
};

}  // namespace Kelmo::App::Mission
