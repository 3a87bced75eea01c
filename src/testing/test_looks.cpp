#include "testing/test_looks.h"

namespace Kelmo {

DESCRIBE(TestLooks,
    singletonModule(),
    provides<&T::Skins>(),
    provides<&T::Colors>(),
    provides<&T::IsTablet>("isTablet"),
    provides<&T::IsLandscape>("isLandscape"),
    provides<&T::Self<IScreenTemplateChooser>>(),
    provides<&T::Self<ISegmentationProvider>>(),
    provides<&T::Self<IImageSetManager>>(),
    provides<&T::Self<ILocaleManager>>(),
    provides<&T::Self<ITranslationProvider>>())

void TestLooks::SwitchSegmentation(SegmentsEnum to, std::function<void()> callback, float) {
    segment = to;
    bus->Publish("cmd://segmentation/switch");
    if (callback) callback();
}

}  // namespace Kelmo
