#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

Json BasicQuestion(const std::string& question_type, const std::string& question, Json answers) {
    return {{"question_type", question_type}, {"display_type", "standard"}, {"can_display_question_text", true},
            {"question", question}, {"answers", std::move(answers)}};
}

Json Answer(const char* text, bool is_correct) { return {{"answer", text}, {"is_correct", is_correct}}; }

TEST(BasicQuestions, SeveralAnswersAreReportedTogether) {
    QuestionApp app;
    app.Show(BasicQuestion("multiselect", "Welke euromunten bestaan echt?",
                           {Answer("20 cent", true), Answer("50 cent", true), Answer("25 cent", false), Answer("3 cent", false)}));
    app.Step(80);
    app.SavePicture("question-multiselect");
    app.TapText("25 cent");
    EXPECT_EQ(app.Reports(), "");
    app.TapText("25 cent");
    app.TapText("50 cent");
    app.Step(20);
    app.TapText("3 cent");
    app.Step(80);
    EXPECT_EQ(app.Reports(), "wrong \"\"");
    app.SavePicture("question-multiselect-wrong");
}

TEST(BasicQuestions, TypedAnswersCountWhateverTheirCase) {
    QuestionApp app;
    app.Show(BasicQuestion("open", "Wat is de hoofdstad van Nederland?", {Answer("Amsterdam", true), Answer("A'dam", true)}));
    app.Step(60);
    app.SavePicture("question-open");
    app.Type(" a’dam");
    app.Tap("check");
    app.Step(60);
    EXPECT_EQ(app.Reports(), "right \" a’dam\"");
    app.SavePicture("question-open-right");
}

TEST(BasicQuestions, PicturesCanBeAnswers) {
    QuestionApp app;
    Json answers = {Answer("taart", true), Answer("auto", false), Answer("sleutel", false)};
    for (int i = 0; const char* picture : {"things/cake", "things/car", "things/key"}) answers[i++]["image_url"] = picture;
    app.Show(BasicQuestion("select_image_answer", "Wat koop je bij de bakker?", answers));
    app.Step(80);
    app.SavePicture("question-images");
    app.Tap("image_choice_answer");
    app.Step(60);
    EXPECT_EQ(app.Reports().substr(0, 5), "right");
    app.SavePicture("question-images-right");
}

}  // namespace
}  // namespace Kelmo
