#include "testing/test_looks.h"

namespace Kelmo {

DESCRIBE(TestLooks,
    singletonModule(),
    provides<&T::Skins>(),
    provides<&T::Colors>(),
    provides<&T::Segmentation>(),
    provides<&T::Images>(),
    provides<&T::Chooser>(),
    provides<&T::IsTablet>("isTablet"))

void TestLooks::SwitchSegmentation(SegmentsEnum to, std::function<void()> callback, float) {
    segment = to;
    bus->Publish("cmd://segmentation/switch");
    if (callback) callback();
}

}  // namespace Kelmo
