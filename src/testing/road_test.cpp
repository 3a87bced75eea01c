// The road of a child: log in, find a mission at home, play it, be rewarded, and find everything again later.
#include "testing/real_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(RoadTest, AChildLogsInOnThePageAndComesHome) {
    Outside outside;
    RealApp app(outside);
    EXPECT_TRUE(app.page->isShown);
    app.LogIn("noor", "kikker");
    app.Until([&] { return !app.Sees("scene_app_loader"); }, 600);
    app.SavePicture("road-home");
}

}  // namespace
}  // namespace Kelmo
