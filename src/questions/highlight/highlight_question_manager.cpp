#include "questions/highlight/highlight_question_manager.h"
#include "core/in_sight.h"
#include "engine/scene/setting.h"
#include "questions/highlight/highlight_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(HighlightQuestionManager,
    inject<&T::modelBuilder>(),
    property<&T::missionContextChannel, &T::area>(),
    child<&T::answerItemsManager>("AnswerContainer"),
    child<&T::pensManager>("PensContainer"),
    applies<&T::ApplyModel>(),
    on<&T::OnAnswerPartPointerDown>(HighlightQuestionSignals::cmd_Answer_PointerDown),
    on<&T::OnAnswerPartPointerUp>(HighlightQuestionSignals::cmd_Answer_PointerUp),
    on<&T::OnAnswerPartClicked>(HighlightQuestionSignals::cmd_Answer_Click),
    on<&T::OnHighlightPenClicked>(HighlightQuestionSignals::cmd_Pen_Click),
    on<&T::OnValidateQuestionClicked>(HighlightQuestionSignals::cmd_Check))

void HighlightQuestionManager::ApplyModel(const Ref<HighlightQuestionModel>& question) {
    if (feedback) feedback->Stop();
    context = missionContextChannel->CurrentContext;
    if (!context) logger->Debug("CurrentContext is not set");
    isAlreadyClicked = false;
    model = modelBuilder->Build(question);
    model->Init();
    area->Show(*model->question_text, *model->question_image);
    pensManager->ApplyModel(model->pens, model->answers);
    answerItemsManager->ApplyModel(model->answers);
    SetHighlightCount(0);
    UpdatePenState(pensManager->Pens().empty() ? model->pens.front() : pensManager->Pens().front()->Model());
    area->ShowAnswers(*pensManager->node, 0.2f);
}

// ---- marking ----

void HighlightQuestionManager::UpdatePenState(const Ref<PenModel>& selected) {
    selectedPenModel = selected;
    for (const Ref<HighlightPen>& pen : pensManager->Pens()) pen->SetSelected(pen->Model() == selected);
}

HighlightAnswerItems HighlightQuestionManager::GetAnswersOfGroupId(int groupId) const {
    HighlightAnswerItems group;
    for (const Ref<HighlightAnswerItem>& item : answerItemsManager->Answers())
        if (item->Model()->colorGroupId == groupId) group.push_back(item);
    return group;
}

// The words of a group move as one.
void HighlightQuestionManager::OnAnswerPartPointerDown(const Ref<HighlightAnswerItem>& pressed) {
    for (const Ref<HighlightAnswerItem>& item : GetAnswersOfGroupId(pressed->Model()->colorGroupId)) {
        if (item == pressed) continue;
        item->Button().IsControlledClickMode = true;
        item->Button().OnPointerDownCustom(false);
    }
}

// No click follows when the finger has slid away, so the others have to hear it again from here on.
void HighlightQuestionManager::OnAnswerPartPointerUp(const Ref<HighlightAnswerItem>& pressed) {
    for (const Ref<HighlightAnswerItem>& item : GetAnswersOfGroupId(pressed->Model()->colorGroupId)) {
        if (item == pressed) continue;
        item->Button().OnPointerUpCustom(false);
        item->Button().IsControlledClickMode = false;
    }
}

void HighlightQuestionManager::OnAnswerPartClicked(const Ref<HighlightAnswerItem>& tapped) {
    if (isAlreadyClicked) return;
    for (const Ref<HighlightAnswerItem>& item : GetAnswersOfGroupId(tapped->Model()->colorGroupId)) {
        if (item != tapped) item->Button().OnPointerClickCustom(false);
        OnAnswerPartClickedItemInGroup(*item);
    }
    SetHighlightCount(static_cast<int>(model->AnsweredCount()));
}

void HighlightQuestionManager::OnAnswerPartClickedItemInGroup(HighlightAnswerItem& item) {
    item.Model()->UserHighlighted(selectedPenModel->color_name);
    item.Model()->is_answered ? item.ChangeColor(selectedPenModel->color) : item.ClearColor();
}

void HighlightQuestionManager::SetHighlightCount(int count) {
    highlightCount = count;
    pensManager->ShowAnswerButton(count > 0);
}

// ---- checking ----

void HighlightQuestionManager::OnValidateQuestionClicked() {
    if (std::exchange(isAlreadyClicked, true)) return;
    pensManager->SetCheckable(false);
    if (context) context->Answer(model->IsAnsweredCorrect());
    if (model->IsAnsweredCorrect()) return OnValidateQuestionEnd();
    HighlightAnswerItems mistakes = answerItemsManager->Answers();
    std::erase_if(mistakes, [](const Ref<HighlightAnswerItem>& item) {
        const HighlightAnswerModel& word = *item->Model();
        return word.is_correct ? word.IsCorrectlyAnswered() : !word.is_answered;
    });
    feedback = Start(ShowMistakes(GroupifyWords(mistakes)), EndsWhen::Destroyed);
}

// Those of a group follow each other in the text.
HighlightQuestionManager::Groups HighlightQuestionManager::GroupifyWords(const HighlightAnswerItems& items) {
    Groups groups;
    for (const Ref<HighlightAnswerItem>& item : items) {
        if (groups.empty() || groups.back().front()->Model()->colorGroupId != item->Model()->colorGroupId)
            groups.emplace_back();
        groups.back().push_back(item);
    }
    return groups;
}

Routine HighlightQuestionManager::ShowMistakes(Groups groups) {
    for (const HighlightAnswerItems& group : groups) {
        for (const Ref<HighlightAnswerItem>& item : group)
            item->Start(item->CallAttention(ColorOf(*item->Model())), EndsWhen::Destroyed);
        if (&group != &groups.back()) co_await Seconds(TIME_BETWEEN_CALLTOACTIONS_GROUPS);
    }
    if (!IsRunning()) co_await InSight(*this);  // nobody would hear the report
    if (context) context->ShowsSolutionIn(HighlightAnswerItem::timeToColour, MissionContext::byReading);
    OnValidateQuestionEnd();
}

Color HighlightQuestionManager::ColorOf(const HighlightAnswerModel& word) const {
    const auto pen = std::ranges::find(model->pens, word.color, &PenModel::color_name);
    return pen != model->pens.end() ? (*pen)->color : Color{0, 0, 0, 0};
}

void HighlightQuestionManager::OnValidateQuestionEnd() {
    if (context) context->AnswerAndNext(model->IsAnsweredCorrect());
}

}  // namespace Kelmo::App::Mission
