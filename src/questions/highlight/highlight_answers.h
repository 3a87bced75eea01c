// The text of the exercise, in which each word and each space can be tapped.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/drawing/picture.h"
#include "questions/highlight/highlight_model.h"
#include "ui/buttons/generic_button.h"
#include "ui/text/fast_contextual_paragraph_creator.h"

namespace Kelmo::App::Mission {

class HighlightAnswerItem : public BehaviourV2, public IParagraphObjectConvertable {
    DESCRIBED
public:
    void ApplyModel(const Ref<HighlightAnswerModel>&);
    void JoinNeighbours(bool left, bool right);  // into one stroke
    void ChangeColor(Color color) { background->color = color; }
    void ClearColor() { ChangeColor({0, 0, 0, 0}); }
    void ClearUnderlineAnimator() { animUnderline->node->SetActive(false); }

    static constexpr float timeToUnderline = 0.8f, timeToColour = 1.1f;
    Routine CallAttention(Color colorTo);  // underlines it, and then marks it as it should have been

    Ref<ParagraphObject> ToParagraphObject() override { return Make<ParagraphObjectText>(*this, *node, text); }

    const Ref<HighlightAnswerModel>& Model() const { return model; }
    GenericButton& Button() const { return *genericButton; }

private:
    void AfterAwake() override;
    void AnswerPartOnClick();

    Ref<Text> text;
    Ref<Picture> background;
    Ref<GenericButton> genericButton;
    Ref<Animator> animUnderline;
    Ref<HighlightAnswerModel> model;
};

using HighlightAnswerItems = std::vector<Ref<HighlightAnswerItem>>;

class HighlightAnswerItemsManager : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const HighlightAnswerModels&);
    const HighlightAnswerItems& Answers() const { return answers; }

private:
    Ref<ListBuilder> answerItemsBuilder;
    Ref<FastContextualParagraphCreator> paragraphCreator;
    HighlightAnswerItems answers;
};

}  // namespace Kelmo::App::Mission
