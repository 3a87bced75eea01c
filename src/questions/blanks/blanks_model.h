// A sentence with gaps, written "The [cat] sat on the [mat].", and the words to drag into them.
#pragma once

#include "mission/question/question_builders.h"
#include "questions/choice/question_models.h"
#include "questions/drag/answer_sheet.h"

namespace Kelmo::App::Mission {

// Its answers are the words that fit no gap.
class FillInBlanksModel : public AnswerSheet, public RouteType<"fillintheblanks_standard"> {
    DESCRIBED
public:
    bool hasColorInfo() const { return Content()->hasColorInfo(); }
    bool hasImageInfo() const { return Content()->hasImageInfo(); }
    std::string AnswerText() const { return Content()->AnswerText(); }

    std::string exercise;
    std::string text, background_color, foreground_color;

private:
    Ref<ContentModel> Content() const;
};

class FillInBlanksQuestionModelBuilder : public Object {
    DESCRIBED
public:
    using Items = std::vector<Ref<DropItemModel>>;

    Ref<FillInBlanksModel> Build(const Ref<FillInBlanksModel>& data);  // a new one
    static Items PreprocessExercise(std::string_view exercise);        // the gaps, and the texts around them
    static Items RefineDropItemModel(const DropItemModel& segment);    // the words of such a text

private:
    void AddExtraAnswers(FillInBlanksModel&, const FillInBlanksModel& data) const;
    static void AddSentence(FillInBlanksModel&, std::string_view exercise);

    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<QuestionImageBuilder> questionImageBuilder;
    Ref<AnswersBuilder> answersBuilder;
};

}  // namespace Kelmo::App::Mission
