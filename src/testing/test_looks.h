// What the main scene gives to all widgets: skins, colours, pictures, how old the child is and how large the device.
#pragma once

#include "core/builders/screen_contracts.h"
#include "core/bus.h"
#include "engine/scene/stage.h"
#include "ui/images/image_set.h"
#include "ui/skins/segmentation.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo {

class TestLooks : public Object, public ISegmentationProvider, public IImageSetManager,
                  public IScreenTemplateChooser {
    DESCRIBED
public:
    TestLooks(Stage& stage, const Ref<Bus>& bus, bool isTablet) : stage(stage), bus(bus), isTablet(isTablet) {}

    SegmentsEnum GetCurrentSegmentation() const override { return segment; }
    void SwitchSegmentation(SegmentsEnum, std::function<void()> callback, float transitionDuration) override;
    Ref<ImageSet> CurrentImageSet() const override { return stage.assets.Get<ImageSet>("image_set"); }
    Ref<Sprite> operator[](ImagesEnum key) const override { return stage.Shared<Sprites>().Get((*CurrentImageSet())[key]); }
    ScreenSize WhichOne() const override { return isTablet ? ScreenSize::Size_3x4 : ScreenSize::Size_9x16; }

private:
    Ref<SkinSetData> Skins() { return stage.assets.Get<SkinSetData>("skins"); }
    Ref<KelmoColors> Colors() { return stage.assets.Get<KelmoColors>("palette"); }
    Ref<ISegmentationProvider> Segmentation() { return Ref<TestLooks>(*this); }
    Ref<IImageSetManager> Images() { return Ref<TestLooks>(*this); }
    Ref<IScreenTemplateChooser> Chooser() { return Ref<TestLooks>(*this); }
    bool IsTablet() { return isTablet; }

    Stage& stage;
    const Ref<Bus> bus;
    const bool isTablet;
    SegmentsEnum segment = SegmentsEnum::junior;
};

}  // namespace Kelmo
