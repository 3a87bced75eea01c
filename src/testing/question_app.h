// The app with one question at a time on its screen, without a mission around it.
//
//     QuestionApp app;
//     app.Show({{"question_type", "select"}, {"layout_v2", true}, {"question", "7 × 8"}, {"answers", ...}});
//     app.TapText("56");
//     EXPECT_EQ(app.Reports(), "right \"56\"");
#pragma once

#include "mission/question/mission_context.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"

namespace Kelmo {

// Its pictures are those of the app: "things/cake".
class ArtCache : public TestCache {
public:
    explicit ArtCache(Stage& stage) : stage(stage) {}
    Ref<Sprite> GetImage(const std::string& url) override;

private:
    Stage& stage;
};

class QuestionPlayer : public Object {
    DESCRIBED
public:
    void Answer(const Ref<App::Mission::AnswerActionParameters>&);
    std::string heard;
    bool mayGoOn = false;
};

class QuestionApp : public OnlineApp {
public:
    explicit QuestionApp(Vec2 canvas = phone);
    void Show(Json question);          // and waits until its screen is there
    std::string Reports() const;       // what the screen has told the player, since the question came
    bool MayGoOn() const;              // it has shown all that follows the answer

    const Ref<TestCache> questionFiles = Make<ArtCache>(stage);

private:
    const Ref<QuestionPlayer> player = Make<QuestionPlayer>();
};

}  // namespace Kelmo
