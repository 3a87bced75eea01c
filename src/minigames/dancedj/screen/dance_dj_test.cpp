/*
 * Plays whole questions at the booth through GamesApp: strokes of a pointer stand for the child's
 * hand, and the tests step frames until something is seen, heard or answered. Most waits have a
 * limit in frames, so seconds are multiplied by the frame rate. The tests look at where the record
 * lies, where the sleeves stand and what the mission was told, and TourListener writes down the
 * order of the reading.
 */
#include "core/audio/audio_signals.h"
#include "minigames/dancedj/game/test_dj.h"
#include "minigames/hosting/test_games.h"

#include <gtest/gtest.h>

namespace Kelmo::App::DanceDJ {
namespace {

TEST(DanceDJ, RecordsLandHoweverTheyAreLetGoAndAnswerTheMission) {
    GamesApp app(true);
    app.Turn();
    app.Play("spelling/spellingkermis/3");
    // The move per frame times the frames gives the stroke: a press that stays in place, 80 right
    // and 480 up, 640 right and 480 up in only four frames, and 600 left and 1800 down. One throw
    // is made with the wrong answer, so that both results reach the mission.
    const struct {
        bool isRight;
        Vec2 perFrame;
        int frames;
    } throws[] = {{true, {}, 0}, {false, {10, 60}, 8}, {true, {160, 120}, 4}, {true, {-20, -60}, 30}};
    for (int number = 0; const auto& [isRight, perFrame, frames] : throws) {
        app.Pass(2);
        app.SavePicture(FormatText("dj-{0}-asked", ++number));
        const Ref<Mission::PlayItem> question = app.Question();
        const VinylAnswer& sleeve = SleeveOf(app, isRight);
        Stroke(app, PlaceOf(*sleeve.node), perFrame, frames);
        app.Step(6);
        app.SavePicture(FormatText("dj-{0}-flying", number));
        app.Until([&] { return app.Sees("ceiling-spotlights"); }, 4 * app.frameRate);
        // The record moves with the input receptor's node, so that is measured and not the
        // sleeve's own node.
        const Vec3 landed = sleeve.inputReceptor->node->StagePosition();
        EXPECT_LT((landed - app.Find("on_platter")->StagePosition()).Length(), 0.01);
        app.Pass(1);
        app.SavePicture(FormatText("dj-{0}-show", number));
        EXPECT_NEAR(sleeve.inputReceptor->node->scale.x, 1, 0.01) << "it fits the turntable";
        app.Until([&] { return question->isAnswered; }, 2 * app.frameRate);
        // The mission must have got the answer of the sleeve that was used, not just an answer.
        EXPECT_EQ(question->context->answerAction->is_correct, isRight);
        app.AwaitQuestion();
    }
}

TEST(DanceDJ, NoRecordIsLostHoweverItIsFlung) {
    GamesApp app;
    app.Play("spelling/spellingkermis/3");
    // Fewer frames make a faster throw: the same 1100 down is done in one frame, or at about 183
    // in each of six.
    for (const int frames : {1, 2, 4, 6}) {
        const bool isThrownOut = frames == 6;
        app.Pass(2.5f);
        const VinylAnswer& sleeve = SleeveOf(app, true);
        const Vec2 place = PlaceOf(*sleeve.node);
        app.stage.pointers.Press(0, place);
        app.Step();
        for (int i = 1; i <= 12; ++i)
            app.stage.pointers.Move(0, place + Vec2{0, 60.0f * static_cast<float>(i)}), app.Step();
        // The finger starts 720 above the sleeve, where the drag upwards ended, and lets go 380
        // below it.
        Vec2 finger = place + Vec2{0, 720};
        for (int i = 0; i < frames; ++i)
            app.stage.pointers.Move(0, finger = finger - Vec2{0, 1100 / static_cast<float>(frames)}), app.Step();
        app.stage.pointers.Release(0, finger);
        app.Step();
        // In the last round the record is put far below the booth by hand, and the question must
        // still come to its end.
        if (isThrownOut) sleeve.inputReceptor->node->SetStagePosition({0, -300, 0});
        app.Until([&] { return app.Sees("ceiling-spotlights"); }, 8 * app.frameRate);
        app.AwaitQuestion();
    }
}

TEST(DanceDJ, SleevesStandApartInAWindowOfAnotherShape) {
    GamesApp app(true);
    app.Play("spelling/spellingkermis/3");
    for (const Vec2 window : {Vec2{1280, 800}, Vec2{768, 1024}}) {
        // The question stays open while the window goes from wide to tall, so the sleeves on show
        // have to find new places.
        app.stage.screen.pixels = window;
        app.Pass(3);
        for (const Ref<VinylAnswer>& sleeve : app.Find("booth_root")->GetAllBelow<VinylAnswer>()) {
            const Vec2 place = PlaceOf(*sleeve->node);
            EXPECT_TRUE(app.stage.Root().Bounds().Contains(place));
            for (const Ref<VinylAnswer>& other : app.Find("booth_root")->GetAllBelow<VinylAnswer>()) {
                // The distance is between the middles of two sleeves, and is compared with their
                // scale because they may be made smaller to fit.
                const Vec3 way = other->node->StagePosition() - sleeve->node->StagePosition();
                if (other != sleeve) EXPECT_GT(way.Length(), 1.4f * sleeve->node->scale.x);
            }
        }
    }
}

TEST(DanceDJ, TheRightSleeveIsSeenAboveTheCardWithTheReason) {
    GamesApp app(true);
    app.Turn();
    app.Play("sums/telkermis/3");
    app.Pass(2);
    const VinylAnswer& right = SleeveOf(app, true);
    // The wrong record is played, while the sleeve that is measured below is the right one.
    Stroke(app, PlaceOf(*SleeveOf(app, false).node));
    app.Pass(8);
    const Rect card = app.Find("did_you_know.card")->Bounds();
    // Without this the next check could pass with the card still below the screen.
    EXPECT_GT(card.max.y, app.stage.Root().Bounds().min.y) << "it has come up";
    EXPECT_GT(PlaceOf(*right.node).y, card.max.y);
    app.SavePicture("dj-reason");
}

// Writes the tour of the answers as a string: the number of an answer when the spotlight points at
// it, r when a clip is played, and a dot at the end. A question and two answers that are read give
// r0r1r and then the dot.
class TourListener : public Object {
    DESCRIBED
public:
    void Point(int answer) { heard += std::to_string(answer); }
    void Read() { heard += "r"; }
    void Done() { heard += "."; }
    std::string heard;
};
DESCRIBE(TourListener,
    on<&T::Point>(SignalsDanceDJ::cmd_Spotlight_Point),
    on<&T::Read>(AudioSignals::cmd_Clip_Play),
    on<&T::Done>(SignalsDanceDJ::cmd_Spotlight_Done))

TEST(DanceDJ, ReadsWhatHasAVoiceUntilARecordIsTakenAndShowsWordsForALostPicture) {
    GamesApp app(true);
    app.Turn();
    const Ref<TourListener> listener = Make<TourListener>();
    app.bus->Register(*listener);
    app.Play("spelling/spellingkermis/3");
    app.Until([&] { return listener->heard.ends_with("."); }, 3000);
    EXPECT_TRUE(listener->heard.starts_with("r0r1r")) << "the question, and each answer under the spotlight";
    listener->heard.clear();
    // The booth's own data is changed in place and started again, without the proxy screen, which
    // would fill in the mission's answers.
    QuestionData& data = *app.stage.assets.Get<QuestionData>("dance_dj_question");
    const Ref<AudioClip> clip = app.stage.Shared<AudioClips>().All().at("catapult/hit");
    data.questionAudioClip = clip;
    // Answers 0 and 2 have a voice, 1 has only a picture that can't be loaded, and 3 has only its
    // word. The tour must therefore go from 0 to 2 and then end.
    data.answers = {{.answer = "maan", .audioClip = clip},
                    {.answer = "huis", .image_url = app.RealApp::backend.Address() + "/lost.png", .is_correct = true},
                    {.answer = "kaas", .audioClip = clip},
                    {.answer = "mus"}};
    data.OnStartQuiz();
    // Stops in the middle of the tour, at answer 2, for the picture.
    app.Until([&] { return listener->heard.ends_with("2r"); }, 300);
    app.SavePicture("dj-tablet");
    app.Until([&] { return listener->heard.ends_with("."); }, 300);
    EXPECT_EQ(listener->heard, "r0r2r.");
    EXPECT_EQ(SleeveOf(app, true).label->text, "huis");

    app.Pass(0.3f);
    Stroke(app, PlaceOf(*app.Find("replay-button")) + Vec2{0, 60});
    Stroke(app, PlaceOf(*SleeveOf(app, true).node));
    app.Pass(3);
    // The replay adds one r for the question. Taking the record ends the tour there, so neither a
    // 0 nor a dot follows in three seconds.
    EXPECT_EQ(listener->heard, "r0r2r.r");
}

}  // namespace
}  // namespace Kelmo::App::DanceDJ
