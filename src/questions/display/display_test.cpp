#include "questions/display/resizeable_image.h"
#include "questions/display/text_audio.h"
#include "questions/display/zoom_helper.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(Display, StoriesHaveWordsOrASpeakerOrBoth) {
    TestApp app;
    const Ref<TextAudio> piece = app.Open("text_audio")->Get<TextAudio>();
    const AudioModel voice{.clip = Make<AudioClip>("story", Samples())};
    const struct {
        TextAudioModel model;
        bool words, speaker;
        float height;
    } cases[] = {{{"Er was eens", voice}, true, true, 112},
                 {{"", voice}, false, true, 180},
                 {{"Er was eens", {}}, true, false, 112}};
    for (const auto& [model, words, speaker, height] : cases) {
        piece->ApplyModel(model);
        EXPECT_EQ(app.Sees("words"), words);
        EXPECT_EQ(app.Sees("speaker"), speaker);
        EXPECT_EQ(piece->node->Find("speaker")->preferred.y, height);
    }
}

TEST(Display, APictureIsAsHighAsItsWidthMakesIt) {
    TestApp app;
    const Ref<Node> page = app.OpenText(R"(page: size=600,900
    Column expand=0
    photo:
        Picture
        ResizeableImage image=photo)");
    const Ref<ResizeableImage> photo = page->Find("photo")->Get<ResizeableImage>();
    photo->ApplyModel(app.stage.Shared<Sprites>().Get("things/cake"));
    app.Step(2);
    const Vec2 shape = photo->node->Get<Picture>()->sprite->size;
    EXPECT_FLOAT_EQ(photo->node->rect.Size().y, 600 * shape.y / shape.x);
    photo->ApplyModel(nullptr);
    app.Step(2);
    EXPECT_EQ(photo->node->rect.Size().y, 0);
}

Rect CardIn(const std::vector<Vec2>& windows, const char* type) {
    QuestionApp app;
    app.stage.screen.pixels = windows.front();
    app.Step();
    app.Show({{"question_type", type}, {"display_type", "standard"}, {"layout_v2", true}, {"question", "Good morning!"},
              {"answers", {{{"answer", "Good morning!"}, {"is_correct", true}}, {{"answer", "Good night!"}}}}});
    app.stage.screen.pixels = windows.back();
    app.Step(3);
    return app.Find("question")->Bounds();
}

TEST(Display, ATurnedWindowShowsAQuestionAsIfItHadAlwaysBeenSo) {
    const Vec2 upright = TestApp::phone, onItsSide{upright.y, upright.x};
    for (const char* type : {"select", "speech"}) {
        EXPECT_EQ(CardIn({upright, onItsSide}, type), CardIn({onItsSide}, type)) << type;
        EXPECT_EQ(CardIn({onItsSide, upright}, type), CardIn({upright}, type)) << type;
    }
}

TEST(Display, TwoFingersZoomAroundWhatIsBetweenThem) {
    TestApp app;
    const Ref<Node> table = app.OpenText("table: size=400\n    Picture");
    app.stage.pointers.multiTouch = true;
    ZoomHelper zoom(*table, 1, 4, 0.01f);
    const auto touch = [&](void (Pointers::*event)(int, Vec2), float left, float right) {
        (app.stage.pointers.*event)(0, {left, 100});
        (app.stage.pointers.*event)(1, {right, 100});
        app.Step();
        zoom.ZoomUnzoomMove();
    };
    touch(&Pointers::Press, 50, 150);
    EXPECT_EQ(table->scale.x, 1);
    touch(&Pointers::Move, 0, 200);
    EXPECT_FLOAT_EQ(table->scale.x, 2);
    const Vec2 middle = table->ToStage().Inverse() * Vec2{100, 100};
    EXPECT_NEAR(middle.x, 0, 0.01f) << "the pivot lies between the fingers";
    zoom.ZoomUnzoomMove();
    EXPECT_FLOAT_EQ(table->scale.x, 2) << "fingers that rest change nothing";
    touch(&Pointers::Move, 95, 105);
    EXPECT_FLOAT_EQ(table->scale.x, 0.1f);
}

}  // namespace
}  // namespace Kelmo
