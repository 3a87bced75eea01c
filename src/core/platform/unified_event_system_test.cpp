#include "core/platform/unified_event_system.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Door : public Component, public ClickHandler {
    DESCRIBED
public:
    void OnClick(Pointer&) override { ++knocks; }
    int knocks = 0;
};
DESCRIBE(Door)

TEST(UnifiedEventSystemTest, ScenesCanSwitchFingersOff) {
    TestApp app;
    const Ref<Door> door = app.OpenText("door: anchors=fill\n    Picture\n    Door")->Get<Door>();
    auto& fingers = app.stage.Shared<UnifiedEventSystem>();
    for (const bool enabled : {false, true}) {
        fingers.ToggleEventSystem(enabled);
        app.Tap("door");
        EXPECT_EQ(door->knocks, enabled);
    }
    const float usual = app.stage.pointers.dragThreshold;
    fingers.DisableDragThreshold();
    EXPECT_EQ(app.stage.pointers.dragThreshold * app.stage.screen.PixelsPerUnit(), 8);
    fingers.EnableDragThreshold();
    EXPECT_EQ(app.stage.pointers.dragThreshold, usual);
}

}  // namespace
}  // namespace Kelmo
