// The pens that an exercise needs, and the button that hands it in.
#pragma once

#include "core/builders/list_builder.h"
#include "questions/highlight/highlight_model.h"
#include "ui/buttons/command_buttons.h"

namespace Kelmo::App::Mission {

class HighlightPen : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<PenModel>&);
    void WhenClicked();
    void SetSelected(bool);
    const Ref<PenModel>& Model() const { return model; }

private:
    void AfterAwake() override;

    Ref<Picture> background;  // has its colour
    Ref<Node> selectionIndicator;
    Ref<PenModel> model;
    Ref<Sequence> lift;
};

class HighlightPensManager : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const PenModels&, const HighlightAnswerModels&);
    void ShowAnswerButton(bool visible) { checkButton->node->SetActive(visible); }
    void SetCheckable(bool);
    const std::vector<Ref<HighlightPen>>& Pens() const { return pens; }

private:
    static PenModels FilterPens(PenModels, const HighlightAnswerModels&);
    static bool PenColorSorter(const Ref<PenModel>& first, const Ref<PenModel>& second);

    Ref<ListBuilder> pensBuilder;
    Ref<ActionButtonIcon> checkButton;
    std::vector<Ref<HighlightPen>> pens;
};

}  // namespace Kelmo::App::Mission
