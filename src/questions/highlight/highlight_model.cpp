#include "questions/highlight/highlight_model.h"
#include "engine/objects/json.h"
#include "engine/objects/unicode.h"
#include "mission/question/exercise.h"
#include "ui/text/word_parser.h"

namespace Kelmo::App::Mission {

DESCRIBE(PenModel)
DESCRIBE(HighlightAnswerModel)
DESCRIBE(HighlightQuestionModel, extends<QuestionLite>(), json<&T::exercise>(), tells<&T::ProvideSpec>())
DESCRIBE(HighlightQuestionModelBuilder, inject<&T::questionTextBuilder, &T::questionImageBuilder>())

void HighlightAnswerModel::UserHighlighted(const std::string& colorName) {
    if (!canHighlight) return;
    is_answered = user_color != colorName;
    user_color = is_answered ? colorName : "";
    is_answered ? UserAnswered(IsCorrectlyAnswered()) : Reset();
}

void HighlightQuestionModel::Init() { choiceCount = std::ranges::count_if(answers, &HighlightAnswerModel::is_correct); }

std::size_t HighlightQuestionModel::AnsweredCount() const {
    return std::ranges::count_if(answers, &HighlightAnswerModel::isAnswered);
}

std::size_t HighlightQuestionModel::CorrectlyAnsweredCount() const {
    return std::ranges::count_if(answers, &HighlightAnswerModel::isCorrectlyAnswered);
}

// ---- building ----

static Ref<HighlightAnswerModel> MakeItem(std::string_view text, bool is_correct, std::string_view color) {
    const auto item = Make<HighlightAnswerModel>();
    item->model = Make<ContentModel>();
    item->model->text = text;
    item->is_correct = is_correct;
    item->color = color;
    return item;
}

Ref<HighlightQuestionModel> HighlightQuestionModelBuilder::Build(const Ref<HighlightQuestionModel>& model) {
    colorGroupId = 0;
    model->question_text = questionTextBuilder->Build(model);
    model->question_image = questionImageBuilder->Build(model);
    model->answers.clear();
    for (const Ref<HighlightAnswerModel>& segment : PreprocessExercise(model->exercise))
        std::ranges::move(Refine(*segment), std::back_inserter(model->answers));
    model->pens = GetPens();
    return model;
}

HighlightAnswerModels HighlightQuestionModelBuilder::PreprocessExercise(std::string_view exercise) {
    HighlightAnswerModels segments;
    for (const ExerciseSegment& segment : SplitExercise(exercise)) {
        const auto [words, pen] = SplitOffPen(segment.text);
        segments.push_back(segment.isMarked ? MakeItem(words, true, pen) : MakeItem(segment.text, false, ""));
    }
    return segments;
}

HighlightAnswerModels HighlightQuestionModelBuilder::Refine(const HighlightAnswerModel& segment) {
    HighlightAnswerModels items;
    for (const Word& word : WordParser().ParseWord(segment.model->text)) {
        const bool isSeparator = std::ranges::count(WordParser::SEPARATORS, word.text) > 0;
        const auto make = isSeparator ? &HighlightQuestionModelBuilder::GetNewSeparatorModelItem
                                      : &HighlightQuestionModelBuilder::GetWordModelItem;
        items.push_back((this->*make)(segment, word.text));
        if (!segment.is_correct) ++colorGroupId;
    }
    if (segment.is_correct) ++colorGroupId;
    return items;
}

// A finger that lands on the full stop behind the last word marks nothing wrong.
Ref<HighlightAnswerModel> HighlightQuestionModelBuilder::GetWordModelItem(const HighlightAnswerModel& segment,
                                                                          const std::string& word) const {
    const Ref<HighlightAnswerModel> item = MakeItem(word, segment.is_correct, segment.color);
    item->canHighlight = segment.is_correct || HasLetterOrDigit(word);
    item->colorGroupId = colorGroupId;
    return item;
}

Ref<HighlightAnswerModel> HighlightQuestionModelBuilder::GetNewSeparatorModelItem(const HighlightAnswerModel& segment,
                                                                                  const std::string& separator) const {
    const Ref<HighlightAnswerModel> item = GetWordModelItem(segment, separator);
    item->isSeparator = true;
    item->canHighlight = segment.is_correct;
    return item;
}

PenModels HighlightQuestionModelBuilder::GetPens() {
    return {Make<PenModel>("yellow", Color{1, 0.92156863f, 0.015686275f, 1}),
            Make<PenModel>("pink", Color{1, 0.6117647f, 0.972549f, 1}),
            Make<PenModel>("orange", Color{1, 0.7254902f, 0, 1})};
}

}  // namespace Kelmo::App::Mission
