#include "core/signals/avatar_signals.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(QuestionMascotTest, StepsAsideForTheKelmoOfAMessageBox) {
    TestApp app;
    app.OpenText("room: question_mascot size=1000,600");
    app.Step();
    for (const bool isAlone : {false, true}) {
        app.bus->Publish(Signals3DEssentials::cmd_toggle_avatar, isAlone);
        EXPECT_EQ(app.Sees("kelmo"), isAlone);
    }
}

}  // namespace
}  // namespace Kelmo
