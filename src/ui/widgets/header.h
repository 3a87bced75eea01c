// The bar at the top of a screen: a title, and at each side a button or none.
//
//     header->ApplyModel({"Kaarten", HeaderModel::CLOSE});
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "ui/images/image_set.h"
#include "ui/skins/skin_model.h"
#include "ui/widgets/data_set.h"

namespace Kelmo::App::UI {

struct HeaderModel {
    static constexpr const char* CLOSE = "close";
    static constexpr const char* NO_BUTTON = "";

    std::string title;
    std::string leftButtonType = {}, rightButtonType = {};  // rows of the HeaderButtonSet
    Ref<SkinModel> skin = {};                               // without one, the template's colours stay
};

}  // namespace Kelmo::App::UI

namespace Kelmo {

using App::UI::HeaderModel;

class HeaderButtonType : public NamedDataObject {
    DESCRIBED
public:
    std::string command, audioClipName;
    ImagesEnum image = ImagesEnum::NoImage;
};

class HeaderButtonSet : public DataSet<HeaderButtonType> {
    DESCRIBED
};

class Header : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const HeaderModel&);
    void OnLeftButtonClick() { Press(model.leftButtonType); }
    void OnRightButtonClick() { Press(model.rightButtonType); }

private:
    void AfterAwake() override;
    void Press(const std::string& buttonType);

    Ref<IImageSetManager> imageSet;
    Ref<HeaderButtonSet> headerButtonSet;
    Ref<Node> leftButton, rightButton;
    Ref<Picture> rightButtonImage;
    Ref<Text> title;
    HeaderModel model;
};

}  // namespace Kelmo
