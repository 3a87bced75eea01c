// Cards to drag into the gaps of a row, and which of them belongs where.
#pragma once

#include "mission/question/question_builders.h"
#include "questions/choice/question_models.h"

namespace Kelmo::App::Mission {

class DropItemModel : public ContentStateModel {
    DESCRIBED
public:
    bool drop_target = false;  // a gap, whose content is what belongs there; else it is in sight
    int display_order = 0;
};

class DragItemModel : public ContentStateModel {
    DESCRIBED
public:
    int order = 0;                   // of the gap that it was dropped on last
    bool match_by_text = false;      // else by its picture
    bool isVirtuallyDragged = false;  // has its place in the correction

    using ContentStateModel::UserAnswered;
    void UserAnswered(bool is_correct, int order);
    void Reset() override;
    bool Match(const DropItemModel&) const;
};

class DragnDropQuestionModel : public QuestionLite, public RouteType<"draganddrop_standard"> {
    DESCRIBED
public:
    std::vector<Ref<AnswerLite>> answers;
    std::vector<Ref<QuestionMediaLite>> question_medias;

    Ref<ContentModel> question_text;  // these are built
    std::vector<Ref<DragItemModel>> draggables;
    std::vector<Ref<DropItemModel>> possible_droppables;
    std::vector<Ref<DropItemModel>> droppables;  // the gaps among them

    void Process(DragItemModel&, DropItemModel&) const;  // one lies on the other
    bool IsCorrect(const DragItemModel&, const DropItemModel&) const;
    bool IsPossibleCorrectAnswer(const DragItemModel&) const;  // belongs somewhere
    std::size_t AnsweredCount() const;
    std::size_t CorrectlyAnsweredCount() const;
    bool DoesAllAnswered() const { return AnsweredCount() == droppables.size(); }
    bool IsAnsweredCorrect() const { return DoesAllAnswered() && CorrectlyAnsweredCount() == AnsweredCount(); }
};

class DragnDropQuestionModelBuilder : public Object {
    DESCRIBED
public:
    Ref<DragnDropQuestionModel> Build(const Ref<DragnDropQuestionModel>&);  // fills it

private:
    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<AnswersBuilder> answersBuilder;
    Ref<QuestionMediasBuilder> qmBuilder;
};

}  // namespace Kelmo::App::Mission
