// Title bars and labels that screens fill with plain values.
#pragma once

#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "ui/images/image_reference.h"
#include "ui/skins/skin_builder.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo {

// A title with an icon or without; shimmers as long as there is nothing to show.
class NavigationHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& title, ImagesEnum, Color, bool isShimmer);
    void ApplyModel(const std::string& title, Color, bool isShimmer);
    void ToggleShimmer(bool isShimmer);
    void SetGraphicColor(Color);

private:
    Ref<Text> title;
    Ref<ImageReference> icon;
    Ref<Node> shimmer, backGround;
    Ref<Graphic> graphic;  // takes the colour, too
};

// What screens fill the header with, as a server would write it.
class NavigationHeaderModel : public Object {
    DESCRIBED
public:
    std::string title, imageEnum;
    bool isShimmer = false;
};

// "New Quiz", in the colour of what it hangs on.
class NewLabel : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& skinCode, bool isQuiz);  // else it is a shelf of them
    void OverWriteColor(EKelmoColor);

private:
    void AfterAwake() override;

    Ref<Babel> babel;
    Ref<SkinSetData> skinSet;
    Ref<KelmoColors> colors;
    Ref<Text> label;  // that of its own node, unless told otherwise
};

class SkinableMissionHeader : public Component, public ISkinable {
    DESCRIBED
public:
    void ApplySkin(const Ref<SkinModel>&, bool enabled) override;

private:
    void OnCreated() override { ApplySkin(nullptr, true); }

    Ref<SkinModel> skin;
    Ref<Picture> img;
};

}  // namespace Kelmo
