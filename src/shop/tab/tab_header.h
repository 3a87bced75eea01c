// One of the keys above the shop's awning.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "ui/buttons/toggle_groups.h"
#include "ui/images/image_set.h"
#include "ui/images/images_enum.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

struct TabHeaderModel {
    Ref<KelmoToggleGroup> toggleGroup;  // null for a key on its own
    std::string txt;
    std::string_view cmd;  // published when it is switched on
    ImagesEnum icon = ImagesEnum::NoImage;
};

class TabHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const TabHeaderModel&);
    void SetToggleState(bool on);  // one that is on already publishes its command again

private:
    void AfterAwake() override;
    void WhenValueChanged(bool on);
    void SetSegmentSkins(bool on);

    Ref<IImageSetManager> imageSet;
    Ref<ISegmentationProvider> segmentationProvider;
    std::vector<ColorSegment> onTextColors, offTextColors;  // their skins paint the key, too
    Ref<KelmoToggle> toggle;
    Ref<Text> text;
    Ref<Picture> icon;
    std::string command;
};

}  // namespace Kelmo
