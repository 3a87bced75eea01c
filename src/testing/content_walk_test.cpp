// Every question that the server has opens the screen of its own type, and its right answer is judged right there.
// A new type of question gets a row in `types`.
#include "backend/school/catalogue.h"
#include "engine/text/input_field.h"
#include "minigames/catapult/game/targets.h"
#include "minigames/dancedj/game/test_dj.h"
#include "mission/session/quiz_session_manager.h"
#include "questions/answers/choice_answer.h"
#include "questions/bubbles/bubble.h"
#include "questions/calculator/answer_inputs.h"
#include "questions/dots/dots_answer.h"
#include "questions/drag/item_managers.h"
#include "questions/highlight/highlight_answers.h"
#include "questions/highlight/highlight_pens.h"
#include "questions/jigsaw/jigsaw_test.h"
#include "questions/mathgrid/grid_view.h"
#include "questions/memory/memory_item.h"
#include "questions/speech/speech_test.h"
#include "questions/tiles/answer_button.h"
#include "testing/question_app.h"
#include "ui/buttons/contracts.h"

#include <gtest/gtest.h>

#include <regex>

namespace Kelmo {
namespace {

using namespace App::Mission;

// ---- How each type is answered rightly

template <class T>
std::vector<Ref<T>> OnScreen(QuestionApp& app) {
    return app.stage.Root().GetAllBelow<T>();
}

void Choose(QuestionApp& app, const Json& question) {
    const auto tiles = OnScreen<ChoiceAnswer>(app);
    for (std::size_t i = 0; i < question["answers"].size(); ++i)
        if (question["answers"][i]["is_correct"]) app.Tap(*tiles.at(i)->node);
}

void Select(QuestionApp& app, const Json& question) {
    for (const Ref<AnswerButton>& button : OnScreen<AnswerButton>(app))
        for (const Json& answer : question["answers"])
            if (answer["is_correct"] && answer["answer"] == button->node->GetBelow<Text>()->text)
                return app.Tap(*button->node);
}

void Write(QuestionApp& app, const Json& question) {
    app.Type(question["answers"][0]["answer"].get<std::string>());
    app.Type(Key::Enter);
}

void TurnThePage(QuestionApp& app, const Json&) { app.Tap("next"); }

void FindPairs(QuestionApp& app, const Json& question) {
    const auto cards = OnScreen<MemoryItem>(app);
    app.Until([&] { return app.CanTap(*cards[0]->Face()->node); }, 100);
    app.Step(2);  // they are not all dealt at the same moment
    for (const Json& pair : question["matching_pairs"])
        for (const Ref<MemoryItem>& card : cards)
            if (card->Model()->pair_id == pair["pair_id"]) {
                card->WhenClicked();
                app.Step();
            }
}

void ConnectDots(QuestionApp& app, const Json&) {
    auto halves = OnScreen<ConnectTheDotsAnswer>(app);
    std::ranges::sort(halves, {}, [](const Ref<ConnectTheDotsAnswer>& half) { return half->Model().pair_id; });
    for (const Ref<ConnectTheDotsAnswer>& half : halves) app.Tap(*half->node);
}

// The steps of a guided sum open one after the other.
void FillInColumns(QuestionApp& app, const Json&) {
    const Ref<GridView> paper = OnScreen<GridView>(app).at(0);
    for (int round = 0; round < 20 && app.Reports().empty(); ++round) {
        for (const Ref<Cell>& cell : paper->InputCells()) {
            if (cell->ActiveModel().locked || cell->IsFilled() || !app.Reports().empty()) continue;
            app.Tap(*cell->node);
            app.Type(cell->ActiveModel().value);
        }
        app.Type(Key::Enter);
    }
}

void Calculate(QuestionApp& app, const Json& question) {
    const std::string answer = question["answers"][0]["answer"];
    const std::regex number("[0-9,]+");
    std::sregex_token_iterator part(answer.begin(), answer.end(), number);
    for (const Ref<nonTypingInputField>& field : OnScreen<nonTypingInputField>(app)) {
        app.Tap(*field->node);
        for (const char key : (part++)->str()) app.Type(std::string{key});
    }
    app.Tap("confirm");
}

void PopBubbles(QuestionApp& app, const Json&) {
    if (app.Sees("onboarding")) app.Tap("onboarding.start");
    app.Step(2);
    app.Tap("continue");
    const auto popsTheLast = [&] {
        for (const Ref<Bubble>& bubble : OnScreen<Bubble>(app))
            if (bubble && bubble->Model()->is_correct && bubble->node->position.y > 0 && app.CanTap(*bubble->node))
                app.Tap(*bubble->node);
        return !app.Reports().empty();
    };
    app.Until(popsTheLast, 2000);
}

void ReadCards(QuestionApp& app, const Json& question) {
    for (std::size_t card = 0; card < question["answers"].size(); ++card) {
        app.Step(2);
        app.Until([&] { return !app.Sees("flashCard.face"); }, 20);
        app.Tap("answerButton");
    }
}

void FillGaps(QuestionApp& app, const Json&) {
    if (app.Sees("onboarding")) {
        app.Tap("onboarding.start");
        app.Step(2);
    }
    for (const Ref<DropItem>& gap : OnScreen<DropItem>(app))
        for (const Ref<DragItem>& chip : OnScreen<DragItem>(app)) {
            if (!gap->Model()->drop_target || chip->Dropped() || !chip->Model()->Match(*gap->Model())) continue;
            const Vec2 to = gap->node->Bounds().Centre();
            app.stage.pointers.Press(0, chip->node->Bounds().Centre());
            app.stage.pointers.Move(0, to);
            app.stage.pointers.Release(0, to);
            app.Step();
            break;
        }
    if (app.Sees("check")) app.Tap("check");
}

void Mark(QuestionApp& app, const Json&) {
    for (const Ref<HighlightPen>& pen : OnScreen<HighlightPen>(app)) {
        app.Tap(*pen->node);
        for (const Ref<HighlightAnswerItem>& word : OnScreen<HighlightAnswerItem>(app))
            if (word->Model()->color == pen->Model()->color_name && !word->Model()->is_answered) app.Tap(*word->node);
    }
    app.Tap("CheckButton");
}

void Assemble(QuestionApp& app, const Json&) { JigsawPlayer(app).Assemble(); }

void HandInThePage(QuestionApp& app, const Json&) { app.Tap("NextButton"); }

void Watch(QuestionApp& app, const Json& question) {
    EXPECT_TRUE(std::regex_match(question.value("video_url", ""), std::regex(R"(http.+/art/films/[\w-]+\.mp4)")));
    app.Until([&] { return !app.Reports().empty(); }, 2000);
}

void SpeakUp(QuestionApp& app, const Json& question) {
    if (app.Sees("onboarding")) {
        app.Until([&] { return app.CanTap("onboarding.start"); }, 20);
        app.Tap("onboarding.start");
    }
    for (const char* voice : {"en-us", "en-us+f3", "en"}) {  // not each is understood at once, as with children
        Say(app, question["answers"][0]["answer"], voice);
        app.Until([&] { return !app.Reports().empty() || app.CanTap("record") || app.Sees("errorModal"); }, 20);
        if (app.Sees("errorModal")) app.Tap("errorButton");
        if (!app.Reports().empty()) return;
    }
}

// Its own tests see to it that every answer can be hit.
void HitTheTarget(QuestionApp& app, const Json&) {
    for (const Ref<Catapult::CatapultTarget>& target : OnScreen<Catapult::CatapultTarget>(app))
        if (target->GetCorrectTarget())
            return app.bus->Publish(ChoiceQuestionSignals::QUESTION_CLICKED, target->Model());
}

void PlayTheRecord(QuestionApp& app, const Json&) {
    using namespace App::DanceDJ;
    app.Step(3);
    Stroke(app, PlaceOf(*SleeveOf(app, true).node));
}

struct Type {
    std::string_view name;  // question_type/display_type
    const char* screen;
    void (*answer)(QuestionApp&, const Json& question);
};

constexpr Type types[] = {
    {"select/standard", "select_question_screen", Select},
    {"select/story", "story_question_screen", TurnThePage},
    {"select/catapult_cans", "catapult_question_screen", HitTheTarget},
    {"select/catapult_boards", "catapult_question_screen", HitTheTarget},
    {"select/catapult_panels", "catapult_question_screen", HitTheTarget},
    {"select_image_answer/catapult_boards", "catapult_question_screen", HitTheTarget},
    {"select/minigame_01", "dance_dj_question_screen", PlayTheRecord},
    {"multiselect/standard", "basic_text_answer_question_screen", Choose},
    {"open/standard", "typed_question_screen", Write},
    {"open/no_feedback", "open_no_feedback_screen", Write},
    {"dictation/standard", "dictation_screen", Write},
    {"select_image_answer/standard", "basic_image_answer_question_screen", Choose},
    {"multiselect_image_answer/standard", "basic_image_answer_question_screen", Choose},
    {"memory/memory", "memory_question_screen", FindPairs},
    {"memory/standard", "memory_question_screen", FindPairs},
    {"memory/connect_dots", "dots_screen", ConnectDots},
    {"mathgrid/standard", "math_grid_screen", FillInColumns},
    {"open/calculator", "calculator_screen", Calculate},
    {"extrememultiselect/bubble_popper", "bubble_popper_screen", PopBubbles},
    {"extrememultiselect/flashcards", "flashcards_screen", ReadCards},
    {"draganddrop/standard", "drag_question_screen", FillGaps},
    {"fillintheblanks/standard", "blanks_question_screen", FillGaps},
    {"highlight/standard", "highlight_question_screen", Mark},
    {"selectreading/standard", "reading_question_screen", Choose},
    {"multiselectreading/standard", "reading_question_screen", Choose},
    {"openreading/standard", "reading_question_screen", Write},
    {"speech/standard", "speech_screen", SpeakUp},
    {"open_speech/standard", "speech_screen", SpeakUp},
    {"videoshow/standard", "video_show_screen", Watch},
    {"puzzle/standard", "puzzle_question_screen", Assemble},
    {"coloringpicture/standard", "coloring_picture_question_screen", HandInThePage},
    {"coloringpicture/freedraw", "coloring_picture_question_screen", HandInThePage},
};

// ---- The walk

void Ask(QuestionApp& app, const Json& question) {
    const std::string name = question.value("question_type", "") + "/" + question.value("display_type", "");
    const Type* const type = std::ranges::find(types, name, &Type::name);
    if (type == std::end(types)) throw std::runtime_error("nobody knows how to answer " + name);
    app.Show(question);
    if (!app.Sees(type->screen)) throw std::runtime_error("it has not opened its screen");
    type->answer(app, question);
    app.Until([&] { return app.MayGoOn(); }, 600);
    if (!app.Reports().starts_with("right")) throw std::runtime_error("it was judged " + app.Reports());
}

void PlayLevel(QuestionApp& app, const Backend::LevelRef& level) {
    const auto quiz = Make<QuizModel>();
    quiz->start = Make<ApiAction>("/v3/missions/" + level.Name() + "/start");
    const Ref<QuizSessionManager> session = app.graph.Get<QuizSessionManager>();
    bool hasStarted = false;
    session->StartQuiz(quiz, [&] { hasStarted = true; });
    app.Until([&] { return hasStarted; }, 100);
    ASSERT_EQ(session->playlist->NumberOfQuestions(), std::ssize(level->questions));
    for (int i = 0; i < session->playlist->NumberOfQuestions(); ++i) {
        session->playlist->GoToQuestion(i);
        const Json question = session->playlist->currentItem()->missionQuestionModel->data;
        try {
            Ask(app, question);
        } catch (const std::exception& error) {
            ADD_FAILURE() << question["id"] << ": " << std::string_view(error.what()).substr(0, 200);
        }
    }
}

class ContentWalk : public testing::TestWithParam<std::tuple<std::string, std::string>> {};

TEST_P(ContentWalk, EachQuestionCanBeAnsweredOnItsOwnScreen) {
    const auto& [language, subject] = GetParam();
    const Backend::School& school = *std::ranges::find(SchoolsOfTests(), language, &Backend::School::language);
    QuestionApp app;
    app.frameRate = 2;  // nothing here depends on how smooth it looks
    app.questionFiles->isFast = true;
    app.Open("audio_manager");
    app.Open("games_module");
    app.LogIn(school.children[0]["username"], school.children[0]["password"]);
    for (const Backend::Mission& mission : school.Find(subject)->missions)
        for (int number = 1; number <= std::ssize(mission.levels); ++number) PlayLevel(app, {&mission, number});
}

INSTANTIATE_TEST_SUITE_P(
    All, ContentWalk,
    testing::Combine(testing::Values("nl", "de", "pl"),
                     testing::Values("sums", "reading", "spelling", "clock", "animals", "earth", "shapes", "money",
                                     "body", "music", "english", "traffic")),
    [](const auto& one) { return std::get<0>(one.param) + "_" + std::get<1>(one.param); });

}  // namespace
}  // namespace Kelmo
