// A text in which words are to be marked with coloured pens, written "Mark [the dog|yellow] and [ran|pink]."
#pragma once

#include "mission/question/question_builders.h"
#include "questions/choice/question_models.h"

namespace Kelmo::App::Mission {

class PenModel : public Object {
    DESCRIBED
public:
    PenModel(std::string color_name, Color color) : color_name(std::move(color_name)), color(color) {}

    const std::string color_name;
    const Color color;
};

// A word or a space.
class HighlightAnswerModel : public ContentStateModel {
    DESCRIBED
public:
    void UserHighlighted(const std::string& colorName);  // the same pen again takes the mark away
    bool IsCorrectlyAnswered() const { return is_correct && is_answered && user_color == color; }

    std::string color;       // of the pen that it needs
    std::string user_color;  // of the one that it has got
    bool is_answered = false;
    bool is_correct = false;  // it is to be marked
    bool canHighlight = true;
    int colorGroupId = 0;  // those with the same one are marked together
    bool isSeparator = false;
};

using HighlightAnswerModels = std::vector<Ref<HighlightAnswerModel>>;
using PenModels = std::vector<Ref<PenModel>>;

class HighlightQuestionModel : public QuestionLite, public RouteType<"highlight_standard"> {
    DESCRIBED
public:
    void Init();  // once it is built
    std::size_t AnsweredCount() const;
    std::size_t CorrectlyAnsweredCount() const;
    bool DoesAllAnswered() const { return AnsweredCount() == choiceCount; }
    bool IsAnsweredCorrect() const { return DoesAllAnswered() && CorrectlyAnsweredCount() == choiceCount; }

    std::string exercise;

    Ref<ContentModel> question_text, question_image;  // these are built
    HighlightAnswerModels answers;                    // the whole text
    PenModels pens;
    std::size_t choiceCount = 0;  // how many words and spaces are to be marked
};

class HighlightQuestionModelBuilder : public Object {
    DESCRIBED
public:
    Ref<HighlightQuestionModel> Build(const Ref<HighlightQuestionModel>&);       // fills it
    static HighlightAnswerModels PreprocessExercise(std::string_view exercise);  // what is to be marked, and the rest
    HighlightAnswerModels Refine(const HighlightAnswerModel& segment);           // its words and spaces
    static PenModels GetPens();

private:
    Ref<HighlightAnswerModel> GetWordModelItem(const HighlightAnswerModel& segment, const std::string& word) const;
    Ref<HighlightAnswerModel> GetNewSeparatorModelItem(const HighlightAnswerModel& segment,
                                                       const std::string& separator) const;

    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<QuestionImageBuilder> questionImageBuilder;
    int colorGroupId = 0;  // of the group that is being made
};

}  // namespace Kelmo::App::Mission
