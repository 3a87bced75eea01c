#include "questions/story/story_qt.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(StoryTest, APageMovesWhileItIsReadAndCountsOnce) {
    const std::string text = "Het plantje groeit de hele zomer. Hoger dan Mivo. Hoger dan Kelmo. Een zonnebloem!";
    for (const Vec2 canvas : {TestApp::phone, Vec2{2560, 1440}}) {
        QuestionApp app(canvas);
        for (const char* picture : {"stories/seed-3", "stories/seed-4"}) {
            app.Show({{"question_type", "select"}, {"display_type", "story"}, {"question", text},
                      {"image_url", picture}});
            const Ref<Node> scene = app.Find("scene"), frame = app.Find("frame");
            EXPECT_GT(frame->Get<App::Mission::StoryScreen>()->ImageScale(), 1.3f);
            app.Step(static_cast<int>(text.size() * 0.07 * 60) + 5);
            const Rect shown = scene->Get<Picture>()->uv;
            EXPECT_EQ(shown.max, Vec2(1, 1));
            EXPECT_EQ(shown.min.y, 0);
            EXPECT_NEAR(shown.Size().x, frame->RealSize().x / frame->RealSize().y, 0.01) << "it is not distorted";
            app.SavePicture(FormatText("story-{0}", canvas.x));
            app.Tap("next");
            app.Step(60);
            EXPECT_EQ(app.Reports(), "right \"\"");
        }
    }
}

}  // namespace
}  // namespace Kelmo
