// The child picks a pen and taps words. When it has them checked, it is shown one by one what it has got wrong.
#pragma once

#include "questions/basic/question_area.h"
#include "questions/highlight/highlight_answers.h"
#include "questions/highlight/highlight_pens.h"

namespace Kelmo::App::Mission {

class HighlightQuestionManager : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<HighlightQuestionModel>&);
    int HighlightCount() const { return highlightCount; }

    void OnHighlightPenClicked(const Ref<PenModel>& pen) { UpdatePenState(pen); }
    void OnAnswerPartPointerDown(const Ref<HighlightAnswerItem>&);
    void OnAnswerPartPointerUp(const Ref<HighlightAnswerItem>&);
    void OnAnswerPartClicked(const Ref<HighlightAnswerItem>&);
    void OnValidateQuestionClicked();

private:
    using Groups = std::vector<HighlightAnswerItems>;

    void UpdatePenState(const Ref<PenModel>&);
    HighlightAnswerItems GetAnswersOfGroupId(int groupId) const;
    void OnAnswerPartClickedItemInGroup(HighlightAnswerItem&);
    void SetHighlightCount(int);

    static Groups GroupifyWords(const HighlightAnswerItems&);
    Routine ShowMistakes(Groups);
    Color ColorOf(const HighlightAnswerModel&) const;
    void OnValidateQuestionEnd();

    static constexpr float TIME_BETWEEN_CALLTOACTIONS_GROUPS = 2.2f;

    Ref<HighlightQuestionModelBuilder> modelBuilder;
    Ref<MissionContextChannel> missionContextChannel;
    Ref<QuestionArea> area;
    Ref<HighlightAnswerItemsManager> answerItemsManager;
    Ref<HighlightPensManager> pensManager;

    Ref<MissionContext> context;
    Ref<HighlightQuestionModel> model;
    Ref<PenModel> selectedPenModel;
    int highlightCount = 0;
    bool isAlreadyClicked = false;
    Ref<RoutineJob> feedback;
};

}  // namespace Kelmo::App::Mission
