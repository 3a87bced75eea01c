// What the main scene gives to all widgets: skins, colours, and how old the child is.
#pragma once

#include "core/bus.h"
#include "ui/skins/segmentation.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo {

class TestLooks : public Object, public ISegmentationProvider {
    DESCRIBED
public:
    TestLooks(Assets& assets, const Ref<Bus>& bus) : assets(assets), bus(bus) {}

    SegmentsEnum GetCurrentSegmentation() const override { return segment; }
    void SwitchSegmentation(SegmentsEnum, std::function<void()> callback, float transitionDuration) override;

private:
    Ref<SkinSetData> Skins() { return assets.Get<SkinSetData>("skins"); }
    Ref<KelmoColors> Colors() { return assets.Get<KelmoColors>("palette"); }
    Ref<ISegmentationProvider> Segmentation() { return Ref<TestLooks>(*this); }

    Assets& assets;
    const Ref<Bus> bus;
    SegmentsEnum segment = SegmentsEnum::junior;
};

}  // namespace Kelmo
