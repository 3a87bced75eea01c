#include "questions/answers/bubble_content.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

TEST(Faces, ABubbleHoldsAPictureOrAWord) {
    TestApp app;
    const Ref<BubbleContent> bubble = app.Open("bubble_content")->Get<BubbleContent>();
    const auto answer = Make<ContentModel>();
    answer->text = "onderzeeboot";
    bubble->ApplyModel(answer);
    app.Step();
    EXPECT_TRUE(app.Sees("word"));
    EXPECT_FALSE(app.Sees("image"));
    EXPECT_LT(bubble->GetFontSize(), 60) << "the whole word fits";
    bubble->SetAnsweredCorrect();
    app.Step(30);
    EXPECT_GT(bubble->node->scale.x, 1);

    answer->image_url = "things/cake";
    answer->image_url_sprite = app.stage.Shared<Sprites>().Get("things/cake");
    bubble->ApplyModel(answer);
    app.Step();
    EXPECT_FALSE(app.Sees("word"));
    EXPECT_TRUE(app.Sees("image"));
    EXPECT_EQ(bubble->GetFontSize(), IChoiceAnswerDelegate::noFontSize);
    EXPECT_EQ(bubble->node->scale.x, 1) << "it begins anew";
}

}  // namespace
}  // namespace Kelmo::App::Mission
