#include "questions/blanks/blanks_model.h"
#include "core/utilities/extensions.h"
#include "engine/objects/json.h"
#include "mission/question/exercise.h"
#include "ui/text/word_parser.h"

namespace Kelmo::App::Mission {

DESCRIBE(FillInBlanksModel,
    extends<AnswerSheet>(),
    json<&T::exercise, &T::text, &T::background_color, &T::foreground_color>(),
    tells<&T::ProvideSpec>())
DESCRIBE(FillInBlanksQuestionModelBuilder,
    singleton(),
    inject<&T::questionTextBuilder, &T::questionImageBuilder, &T::answersBuilder>())

Ref<ContentModel> FillInBlanksModel::Content() const {
    const auto content = Make<ContentModel>();
    content->text = text;
    content->image_url = image_url;
    content->background_color = background_color;
    content->foreground_color = foreground_color;
    return content;
}

// ---- the exercise ----

using Items = FillInBlanksQuestionModelBuilder::Items;

static DropItemModel& AddItem(Items& items, std::string_view text) {
    DropItemModel& item = *items.emplace_back(Make<DropItemModel>());
    item.model = Make<ContentModel>();
    item.model->text = text;
    return item;
}

Items FillInBlanksQuestionModelBuilder::PreprocessExercise(std::string_view exercise) {
    Items items;
    for (const ExerciseSegment& segment : SplitExercise(exercise)) {
        DropItemModel& item = AddItem(items, segment.text);
        item.model->id = std::to_string(items.size() - 1);
        item.correct_answer = Trim(segment.source);
        item.drop_target = segment.isMarked;
    }
    return items;
}

Items FillInBlanksQuestionModelBuilder::RefineDropItemModel(const DropItemModel& segment) {
    Items items;
    bool followsSpace = false;
    for (const Word& word : WordParser().ParseWord(segment.model->text)) {
        if (Trim(word.text).empty()) {
            followsSpace = true;
            continue;
        }
        DropItemModel& item = AddItem(items, word.text);
        item.isBold = word.isBold;
        item.isItalic = word.isItalic;
        item.isUnderline = word.isUnderline;
        item.followsSpace = std::exchange(followsSpace, false);
    }
    return items;
}

// ---- the question ----

static void AddChip(FillInBlanksModel& model, const Ref<ContentModel>& content) {
    DragItemModel& chip = *model.draggables.emplace_back(Make<DragItemModel>());
    chip.model = content;
    chip.match_by_text = true;
}

Ref<FillInBlanksModel> FillInBlanksQuestionModelBuilder::Build(const Ref<FillInBlanksModel>& data) {
    const auto model = Make<FillInBlanksModel>();
    model->question_text = questionTextBuilder->Build(data);
    model->question_image = questionImageBuilder->Build(data);
    model->validate_matching_images = true;
    model->question_type = data->question_type;
    model->onboarding_type = data->onboarding_type;
    AddExtraAnswers(*model, *data);
    AddSentence(*model, data->exercise);
    Shuffle(model->draggables);
    return model;
}

void FillInBlanksQuestionModelBuilder::AddExtraAnswers(FillInBlanksModel& model, const FillInBlanksModel& data) const {
    const auto answers = Make<AnswersLite>();
    answers->answers = data.answers;
    for (int number = 0; const Ref<ContentModel>& content : answersBuilder->Build(answers)) {
        content->id = std::to_string(++number);
        if (!content->text.empty()) AddChip(model, content);
    }
}

static bool EndsWithSpace(const std::string& text) {
    const std::vector<Word> words = WordParser().ParseWord(text);
    return !words.empty() && Trim(words.back().text).empty();
}

void FillInBlanksQuestionModelBuilder::AddSentence(FillInBlanksModel& model, std::string_view exercise) {
    Items& sentence = model.possible_droppables;
    bool followsSpace = false;
    for (const Ref<DropItemModel>& segment : PreprocessExercise(exercise)) {
        if (segment->drop_target) {
            segment->followsSpace = followsSpace;
            sentence.push_back(segment);
            AddChip(model, segment->model);
        } else {
            std::ranges::move(RefineDropItemModel(*segment), std::back_inserter(sentence));
            followsSpace = EndsWithSpace(segment->model->text);
        }
    }
    for (int order = 0; const Ref<DropItemModel>& item : sentence) item->display_order = order++;
}

}  // namespace Kelmo::App::Mission
