#include "engine/drawing/picture.h"
#include "engine/text/input_field.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(PasswordField, ItsEyeShowsAndHidesWhatIsTyped) {
    TestApp app;
    const InputField& field = *app.Open("password_field")->Get<InputField>();
    const Picture& eye = *app.Find("eyeIcon")->Get<Picture>();
    const Color firstColor = eye.color;
    app.Tap("hint");
    app.Type("otter");
    EXPECT_NE(field.shown->text, "otter");

    app.Tap("eye");
    app.Type("s");
    EXPECT_EQ(field.shown->text, "otters");
    EXPECT_EQ(eye.sprite->name, "icons/eye-closed");
    EXPECT_NE(eye.color, firstColor);
    app.SavePicture("password_field");

    app.Tap("eye");
    EXPECT_NE(field.shown->text, "otters");
    EXPECT_EQ(eye.sprite->name, "icons/eye");
    EXPECT_EQ(eye.color, firstColor);
}

}  // namespace
}  // namespace Kelmo
