/*
 * Follows questions from the server's Json to what a screen gets: the name of the screen, the Json
 * put in order, the content models, and the state of an item once it is corrected. Preprocessing
 * is checked through its public functions by comparing Json or text. The builders run against a
 * test cache that holds only some of the files, so both found and missing pictures occur.
 */
#include "mission/question/preprocess.h"
#include "mission/question/question_builders.h"
#include "mission/question/question_type.h"
#include "testing/test_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

TEST(QuestionType, TheServersNamesLeadToTheScreen) {
    // Type and display decide together: speech has a screen as a story but none in the standard
    // display. An empty name is expected for pairs without a screen and for unknown types.
    // "Select" shows that case does not matter.
    const struct {
        const char *question_type, *display_type, *href_type;
    } cases[] = {
        {"Select", "standard", "select_text_answer_standard"},
        {"matching", "connect_dots", "memory_connect_dots"},
        {"select_image_answer", "catapult_boards", "select_image_answer_catapult"},
        {"fillInTheBlanks", "standard", "fillintheblanks_standard"},
        {"speech", "story", "story"},
        {"speech", "standard", ""},
        {"multiselectreading", "standard", ""},
        {"puzzle", "runner", ""},
        {"select", "", ""},
        {"something new", "standard", ""},
    };
    for (const auto& [question_type, display_type, href_type] : cases)
        EXPECT_EQ(CheckMigratedTypes(FromApiQType(question_type), display_type), href_type)
            << question_type << " " << display_type;
    EXPECT_EQ(FromApiQType("OpenNoFeedback"), QuestionType::openNoFeedback);
    EXPECT_EQ(FromApiQType("something new"), QuestionType::unknown);
}

TEST(Preprocess, PutsQuestionsInOrder) {
    // The results are compared as text, so the order of keys counts too: added keys stand at the
    // end, while a question that is emptied keeps its place.
    const struct {
        const char *question, *inOrder;
    } cases[] = {
        {R"({"question": "2 + 2", "question_type": "select", "can_display_question_text": false})",
         R"({"question":"2 + 2","question_type":"select","did_you_know":"","did_you_know_audio_url":null})"},
        {R"({"question": "2 + 2", "did_you_know": "m<sup>2</sup>", "did_you_know_audio_url": "a"})",
         R"({"question":"","did_you_know":"m2","did_you_know_audio_url":"a"})"},
        {R"({"question_type": "open", "answers": [{"answer": "a"}, {"answer": "b", "is_preferred": false}]})",
         R"({"question_type":"open","answers":[{"answer":"a","is_preferred":true},)"
         R"({"answer":"b","is_preferred":false}],"question":"","did_you_know":"","did_you_know_audio_url":null})"},
        {R"({"question_type": "open", "answers": []})",
         R"({"question_type":"open","answers":[],"question":"","did_you_know":"","did_you_know_audio_url":null})"},
        {R"({"question_type": "puzzle", "can_allow_image_full_screen": true, "image_url": "/400x0/a.png"})",
         R"({"question_type":"puzzle","image_url":"/460x460/a.png","question":"","did_you_know":"",)"
         R"("did_you_know_audio_url":null,"pieces_count":4})"},
        {R"({"text_image_url": "t", "image_url": "i", "question": 7, "can_display_question_text": true})",
         R"({"text_image_url":"t","question":"7","did_you_know":"","did_you_know_audio_url":null})"},
    };
    for (const auto& [text, inOrder] : cases) {
        Json question = Json::parse(text);
        Preprocess::PreprocessQuestion(question);
        EXPECT_EQ(ToText(question), inOrder);
    }
}

TEST(Preprocess, ChoosesTheSizeOfPictures) {
    // The third address holds both sizes, and only the larger is replaced. The last one stays,
    // because colouring pictures are not resized.
    const struct {
        const char *type, *url, *chosen;
    } cases[] = {
        {"select", "/400x0/a.png", "/800x0/resp/a.png"},
        {"select", "/800x0/a.png", "/1024x0/a.png"},
        {"select", "/400x0/800x0/a.png", "/400x0/1024x0/a.png"},
        {"coloringpicture", "/400x0/a.png", "/400x0/a.png"},
    };
    for (const auto& [type, url, chosen] : cases) {
        Json question = {{"question_type", type}, {"image_url", url}};
        Preprocess::PreprocessQuestion(question);
        EXPECT_EQ(question["image_url"], chosen);
    }
}

TEST(Preprocess, FrenchQuotationsStayOnTheirLine) {
    // Two quotations in one sentence show that each is matched by itself; a greedy match would run
    // from the first mark to the last.
    EXPECT_EQ(Preprocess::ApplyLocaleSpecificStrategy("Il dit « oui » et « non ».", "fr-FR"),
              "Il dit «\u00A0oui\u00A0» et «\u00A0non\u00A0».");
    // Any other locale leaves the ordinary spaces alone.
    EXPECT_EQ(Preprocess::ApplyLocaleSpecificStrategy("« oui »", "nl-NL"), "« oui »");
}

TEST(QuestionBuilders, TakeWhatHasBeenFetchedAhead) {
    TestApp app;
    const auto cache = Make<TestCache>();
    // "/q.png", "/r.png" and "/m.mp3" are left out on purpose: what refers to them must come
    // without its sprite or clip.
    cache->files = {"/q.mp3", "/pictures/cat.png", "/text.png"};
    // One object serves as both downloaders, under the name by which the builders inject them.
    app.graph.Provide<IImageDownloader>(cache, "Questions");
    app.graph.Provide<IAudioDownloader>(cache, "Questions");
    const Json question = Json::parse(R"({
        "id": 7, "question": "Who says miaow?",
        "audio_url": "/q.mp3", "image_url": "/q.png", "text_image_url": "/text.png",
        "answers": [{"id": "1", "answer": "the cat", "image_url": "/pictures/cat.png", "is_correct": true},
                    {"id": "2", "answer": "red", "image_url": "/r.png", "background_color": "0xFF000080",
                     "foreground_color": "0xFFFFFFFF"}],
        "question_medias": [{"id": "m", "text": "a cat", "audio_url": "/m.mp3"}]})");

    const auto textBuilder = app.graph.Get<QuestionTextBuilder>();
    const Ref<ContentModel> text = textBuilder->Build(question);
    // The id is a number in the Json and arrives as text.
    EXPECT_EQ(text->id + " " + text->text, "7 Who says miaow?");
    EXPECT_TRUE(text->audio_url_clip);

    const auto answersBuilder = app.graph.Get<AnswersBuilder>();
    const AnswersBuilder::Contents answers = answersBuilder->Build(question);
    // The answer whose picture is in the cache goes by its file name, although it has words as
    // well. The other, whose picture is missing, goes by its words.
    EXPECT_EQ(answers.at(0)->AnswerText(), "cat.png");
    EXPECT_EQ(answers.at(1)->AnswerText(), "red");
    EXPECT_TRUE(answers.at(0)->image_url_sprite);
    EXPECT_FALSE(answers.at(1)->image_url_sprite);
    // The colour is read as red, green, blue and alpha: in 0xFF000080 the last byte, 80, is the
    // alpha of 128.
    EXPECT_EQ(Rgba(answers.at(1)->backgroundColor()), Rgba(255, 0, 0, 128));
    EXPECT_TRUE(answersBuilder->answersLite->answers.at(0)->is_correct);
    // Without answers the result is empty. This call comes last because it replaces the
    // answersLite that the line above reads.
    EXPECT_TRUE(answersBuilder->Build(Json::object()).empty());

    const auto imageBuilder = app.graph.Get<QuestionImageBuilder>();
    // From the Json, the sound is that of the first medium, not the question's own "/q.mp3".
    EXPECT_EQ(imageBuilder->Build(question)->audio_url, "/m.mp3");
    // The lite object left by the text builder is used again, and now the sound is the question's
    // own. The picture is "/text.png", as it goes before "/q.png"; since only the former is in the
    // cache, the sprite shows that the right address was looked up.
    const Ref<ContentModel> image = imageBuilder->Build(textBuilder->lite);
    EXPECT_EQ(image->image_url + " " + image->audio_url, "/text.png /q.mp3");
    EXPECT_TRUE(image->image_url_sprite);
}

TEST(ContentStateModel, OnlyWhatWasMissedIsRevealed) {
    ContentStateModel item;
    // With false nothing is revealed, and the item still counts as unanswered.
    item.UpdateCorrected(false);
    EXPECT_FALSE(item.isAnswered());
    item.UpdateCorrected(true);
    EXPECT_EQ(item.state, AnsweredState::corrected);
    // The child's choice takes the place of the corrected state, and the correction that follows
    // must not undo it.
    item.UserSelected();
    item.UpdateCorrected(true);
    EXPECT_EQ(item.state, AnsweredState::selected);
}

}  // namespace
}  // namespace Kelmo::App::Mission
