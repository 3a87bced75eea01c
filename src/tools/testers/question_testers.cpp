#include "questions/answers/image_answer_button.h"
#include "questions/answers/multiselect_hint_panel.h"
#include "questions/answers/text_answer_button.h"
#include "questions/dictation/dictation_screen.h"
#include "questions/dictation/validator.h"
#include "questions/dictation/virtual_keyboard.h"
#include "questions/display/question_card.h"
#include "questions/display/question_image.h"
#include "questions/display/question_text.h"
#include "questions/display/thumbnail_and_question.h"
#include "questions/dots/dots_screen.h"
#include "questions/flashcards/flashcards_screen.h"
#include "questions/mathgrid/cell.h"
#include "questions/mathgrid/math_grid_screen.h"
#include "questions/onboarding/onboarding_qt.h"
#include "questions/open/open_answer_panel.h"
#include "questions/open/open_no_feedback_screen.h"
#include "questions/reading/reader.h"
#include "questions/reading/reading_comprehension_question_screen.h"
#include "questions/select/select_question_screen.h"
#include "questions/story/story_screen.h"
#include "questions/tiles/answer_button.h"
#include "tools/harness/test_data_sets.h"
#include "tools/testers/case_data.h"
#include "tools/testers/testers.h"

namespace Kelmo::TDD {

using namespace App::Mission;

class ux_Validator : public ComponentTesterV2 {
    DESCRIBED

    void ApplyModel(const Json& data) {
        word->text.clear();
        validator.ApplyModel({ValueAt(data, "mode", ValidatorModel::ValidatorMode::Keyboard),
                              ValueAt<std::vector<std::string>>(data, "phonemes"),
                              ValueAt<std::vector<Ref<DictationAnswerModel>>>(data, "answers")});
        error->node->SetActive(false);
    }

    void TestValue(const Json& data) {
        if (!data.contains("key")) return;
        const std::string key = TextAt(data, "key");
        const bool isRight = validator.Validate(key);
        error->node->SetActive(!isRight);
        error->text = FormatText("Wrong key {0}", key);
        if (!isRight) return;
        word->text += key;
        validator.Next();
    }

    Validator validator;
    Ref<Text> word, error;
};

DESCRIBE(ux_Validator, extends<ComponentTesterV2>(), child<&T::word>(), child<&T::error>(),
         action<&T::ApplyModel, &T::TestValue>())

// ---- The question

template <class View>
static void AppliesContent(Tester& tester, const Json& data) {
    tester.Subject<View>().ApplyModel(*ContentOf(tester, data));
}

static void ApplyQuestionText(Tester& tester, const Json& data) {
    const auto content = tester.Modelize<ContentModel>(data);
    if (!content->audio_url.empty()) content->audio_url_clip = SampleClip(tester);
    tester.Subject<QuestionText>().ApplyModel(*content);
}

static void ApplyQuestionImage(Tester& tester, const Json& data) {
    const auto show = [&tester](const std::string&, const Ref<Sprite>& sprite) {
        const auto content = Make<ContentModel>();
        content->image_url_sprite = sprite;
        tester.Subject<QuestionImage>().ApplyModel(*content);
    };
    tester.Injected<IImageDownloader>("AvatarCache")->GetImage(TextAt(data, "url"), *tester.node, show);
}

static void ApplySnippet(Tester& tester, const Json& data) {
    tester.Subject<Reader>().ApplyModel(tester.Modelize<SnippetModel>(data), [] {});
}

static void ApplyOnboardingPanel(Tester& tester, const Json& data) {
    tester.Subject<OnboardingQT>().ApplyModel(
        {TextAt(data, "title"), TextAt(data, "button_text"), TextAt(data, "button_command")});
}

// ---- Answers

static Ref<ChoiceAnswerModel> ChoiceOf(const Tester& tester, const Json& data) {
    const auto answer = Make<ChoiceAnswerModel>();
    answer->model = ContentOf(tester, data.at("model"));
    answer->is_correct = ValueAt(data, "is_correct", false);
    return answer;
}

static void ApplyChoice(Tester& tester, const Json& data) {
    tester.Subject<AnswerButton>().ApplyModel(ChoiceOf(tester, data));
}

static void ApplyImageAnswer(Tester& tester, const Json& data) {
    const auto content = tester.Modelize<ContentModel>(data);
    if (!content->image_url.empty()) content->image_url_sprite = Art(tester, "things/elephant");
    content->speaker_visible = !content->audio_url.empty();
    if (content->speaker_visible) content->audio_url_clip = SampleClip(tester);
    tester.node->Find("subject")->size = {455, content->speaker_visible ? 600.0f : 455.0f};
    tester.Subject<ImageAnswerButton>().ApplyModel(content);
    tester.Subject<ImageAnswerButton>().Appear();
}

static void ApplyHint(Tester& tester, const Json& data) {
    const auto question = Make<ChoiceQuestionModel>();
    question->correctCount = ValueAt(data, "correctCount", 0);
    question->answeredCount = ValueAt(data, "answeredCount", 0);
    for (const Json& answer : data.at("answers")) question->answers.push_back(ChoiceOf(tester, answer));
    tester.Subject<MultiselectHintPanel>().ApplyModel(*question);
}

static void ApplyOpenAnswer(Tester& tester, const Json& data) {
    tester.Subject<OpenAnswerPanel>().ApplyModel(tester.Modelize<OpenQuestionModel>(data),
                                                 Make<MissionContext>(tester.bus));
}

static void ApplySoundBoard(Tester& tester, const Json& data) {
    App::UI::VirtualKeyboard& board = tester.Subject<App::UI::VirtualKeyboard>();
    board.ApplyModel({TextAt(data, "type")});
    board.OnKeyPressed.Remove(tester);
    board.OnKeyPressed.Add(tester, [](const std::string& key) {
        Console::Write({ConsoleKind::Plain, "Key pressed: '" + key + "'"});
    });
}

static void HintKey(Tester& tester, const Json& data) {
    tester.Subject<App::UI::VirtualKeyboard>().HintKey(data.at("key").get<std::string>());
}

static void ApplyCell(Tester& tester, const Json& data) {
    const auto cell = Make<CellModel>();
    cell->id = ValueAt(data, "id", CellModel::noId);
    cell->value = TextAt(data, "value");
    cell->locked = ValueAt(data, "locked", false);
    cell->cellType = FindValue<CellType>(TextAt(data, "state2")).value_or(CellType::Empty);
    tester.Subject<Cell>().ApplyModel(cell, false);
}

// ---- Whole screens

// As the mission does for a screen that a route leads to.
template <class Screen, class Model>
static void AppliesQuestion(Tester& tester, const Json& data) {
    const auto channel = tester.node->stage.assets.Get<MissionContextChannel>("mission_context_channel");
    channel->CurrentContext = Make<MissionContext>(tester.bus);
    Applies<Screen, Model>(tester, data);
}

template <class Screen>
static void ShowsQuestion(Tester& tester, const Json& data) {
    tester.Subject<Screen>().ApplyModel(data, Make<MissionContext>(tester.bus));
}

static void PlayMathGrid(Tester& tester, const Json& data) {
    tester.Subject<MathGridQuestionTypeProxyScreen>().PlayGame(data);
}

static void ApplyStory(Tester& tester, const Json& data) {
    const Json& words = data.at("text_audio");
    StoryScreenModel model{.text_audio = {.text = TextAt(words, "text")}, .image_url = TextAt(data, "image_url")};
    model.skin_code = ValueAt(data, "skin_code", model.skin_code);
    model.image = tester.CachedImage(model.image_url);
    if (words.contains("audio_model")) model.text_audio.audio_model = AudioOf(tester, words["audio_model"]);
    tester.Subject<StoryScreen>().ApplyModel(model, [] { Console::Write({ConsoleKind::Plain, "Finished"}); });
}

TesterTable QuestionTesters() {
    return {"questions", {
        {"ux_QuestionCard", InColumn("question_card"), AppliesContent<QuestionCard>},
        {"ux_ThumbnailAndQuestion", InColumn("thumbnail_and_question"), AppliesContent<ThumbnailAndQuestion>},
        {"ux_Question", InColumn("question_text"), ApplyQuestionText},
        {"ux_QuestionImage", InColumn("height=600\nPicture fit=Inside\nQuestionImage image=content"),
         ApplyQuestionImage},
        {"ux_ReadingQuestion", "reader", ApplySnippet},
        {"ux_OnboardingQT", "onboarding_panel", ApplyOnboardingPanel},
        TesterRow{"ux_AnswerButton", "answer_button size=560,222", ApplyChoice}.Photographed(),
        {.name = "ux_AnswerButtonDriver", .subject = "ux_answer_buttons",
         .component = "ux_AnswerButton mockAudio=AudioData"},
        {"ux_ImageAnswerButton", "image_choice_answer", ApplyImageAnswer,
         {{"SetCorrect", Calls<&ImageAnswerButton::SetAnsweredCorrect>},
          {"SetWrong", Calls<&ImageAnswerButton::SetAnsweredWrong>},
          {"SetChecked", Calls<&ImageAnswerButton::SetAnsweredChecked>},
          {"ResetNeutral", AsBuilt}}},
        {"ux_MultiselectHintPanel", InColumn("multiselect_hint"), ApplyHint},
        {"ux_OpenAnswerPanel", InColumn("open_answer_panel"), ApplyOpenAnswer},
        {"ux_VirtualKeyboard", "size=1080,900\nboard: sound_board anchors=fill size=0", ApplySoundBoard,
         {{"HintKey", HintKey}, {"RemoveHint", Calls<&App::UI::VirtualKeyboard::RemoveHint>}}},
        OwnClass("ux_Validator", "size=900,300\nColumn\nword: button_label\n    Text color=KelmoJRVeryDark\n"
                                 "error: button_label\n    Text color=KELMONotificationRed"),
        {"ux_MathGridCell", "math_grid_cell anchors=Centre size=140", ApplyCell},
        {"ux_SelectQuestionV2", "select_question_screen", AppliesQuestion<SelectQuestionScreen, SelectQuestionModel>},
        {"ux_QuestionTypeScreenOpenNoFeedback", "open_no_feedback_screen",
         AppliesQuestion<QuestionTypeScreenOpenNoFeedback, OpenNoFeedbackQuestionModel>},
        {"ux_QuestionTypeScreenDictation", "dictation_screen",
         AppliesQuestion<QuestionTypeScreenDictation, DictactionQuestionModel>},
        {"ux_ConnectTheDotsScreen", "dots_screen", AppliesQuestion<ConnectTheDotsScreen, ConnectTheDotsModel>},
        {"ux_QuestionType_ReadingComprehension", "reading_question_screen",
         ShowsQuestion<ReadingComprehensionQuestionScreen>},
        {"ux_Flashcards", "flashcards_screen", ShowsQuestion<FlashcardsQuestionManager>},
        {"ux_SpeedSettingModal", "speed_setting_modal", AsBuilt},
        {"ux_MathGridQT", "math_grid_screen", PlayMathGrid},
        {"ux_AdaptiveMathCalculator", "calculator_screen", AsBuilt},
        {"ux_Story", "story_question_screen", ApplyStory},
    }};
}

}  // namespace Kelmo::TDD
