// One button at the foot of the child's screens.
#pragma once

#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "ui/buttons/toggle_groups.h"
#include "ui/images/image_reference.h"
#include "ui/skins/segmentation.h"
#include "ui/widgets/tab_items.h"

namespace Kelmo {

struct NavigationButtonTabModel {
    ImagesEnum image = ImagesEnum::NoImage;
    Ref<Sprite> avatar;  // in place of the image
    Ref<KelmoToggleGroup> toggleGroup;
    std::function<void(bool on)> callback;
};

class NavigationButtonTab : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const NavigationButtonTabModel&, const Ref<TabItemModel>&);
    void ApplyCorrectSkin();  // that of the child's age
    void ApplyNewSkin(const Ref<SkinModel>&);
    void Pulse() { ScaleTo(1.05f); }
    void PulseDown() { ScaleTo(1); }
    void UnregisterToggleGroup();
    void Open() { toggle->SetIsOn(true); }

private:
    void AfterAwake() override;
    void OnEnabled() override { ApplyCorrectSkin(); }
    void OnToggleChange(bool on);
    void Paint();
    void ScaleTo(float);

    Ref<ISegmentationProvider> segmentation;
    Ref<Babel> babel;
    std::vector<ColorSegment> segments;
    Ref<KelmoToggle> toggle;
    Ref<Picture> key;  // behind the icon of the tab that is open
    Ref<ImageReference> icon;
    Ref<Node> face;  // the circle around the avatar
    Ref<Picture> avatar;
    Ref<Text> label;
    Ref<SkinModel> skin;
    NavigationButtonTabModel model;
    Ref<Sequence> buttonAnimation;
};

}  // namespace Kelmo
