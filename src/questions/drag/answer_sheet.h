// Chips, the places where they can be dropped, and which of them belongs where.
#pragma once

#include "mission/question/content_model.h"
#include "mission/question/question_lite.h"

namespace Kelmo::App::Mission {

class DropItem;

class DropItemModel : public ContentStateModel {
    DESCRIBED
public:
    void UpdateState(bool is_correct) { UserAnswered(is_correct); }

    Weak<DropItem> controller;   // that shows it
    bool drop_target = false;    // a gap, whose content is what belongs there; else it is in sight
    int display_order = 0;
    std::string correct_answer;  // as it stands in the exercise; it and the rest are for sentences
    bool isBold = false, isItalic = false, isUnderline = false;
    bool followsSpace = false;   // else it goes on with the word before it
};

class DragItemModel : public ContentStateModel {
    DESCRIBED
public:
    using ContentStateModel::UserAnswered;
    void UserAnswered(bool is_correct, int order);
    void UserCorrected() { UpdateCorrected(true); }
    void Reset() override;
    bool Match(const DropItemModel&) const;

    int order = 0;                    // of the gap that it was dropped on last
    bool match_by_text = false;       // else by its picture
    bool isVirtuallyDragged = false;  // has its place in the correction
};

// What the models of all questions with chips share.
class AnswerSheet : public QuestionLite {
    DESCRIBED
public:
    void Init();  // once the lists are built

    void Process(DragItemModel&, const Ref<DropItemModel>& liesOn) const;  // null at home
    bool IsCorrect(const DragItemModel&, const DropItemModel&) const;
    bool IsPossibleCorrectAnswer(const DragItemModel&) const;  // belongs somewhere
    std::size_t AnsweredCount() const;
    std::size_t CorrectlyAnsweredCount() const;
    bool DoesAllAnswered() const { return AnsweredCount() == choiceCount; }
    bool IsAnsweredCorrect() const { return DoesAllAnswered() && CorrectlyAnsweredCount() == choiceCount; }

    std::vector<Ref<AnswerLite>> answers;

    Ref<ContentModel> question_text, question_image;  // these are built
    std::vector<Ref<DragItemModel>> draggables;
    std::vector<Ref<DropItemModel>> possible_droppables;
    std::vector<Ref<DropItemModel>> droppables;  // the gaps among them
    std::size_t choiceCount = 0;                 // how many those are

private:
    bool HasBlanks() const { return question_type == "fillintheblanks"; }
    Ref<DropItemModel> GetMatchedDroppableFillinTheBlanks(const DragItemModel&, const DropItemModel&) const;
    Ref<DropItemModel> GetMatchedDroppableDnd(const DragItemModel&, const DropItemModel&) const;
};

}  // namespace Kelmo::App::Mission
