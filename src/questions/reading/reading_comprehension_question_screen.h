// A passage and a question about it, to which the child picks one answer or several, or types one.
#pragma once

#include "questions/answers/choice_question_panel.h"
#include "questions/answers/multiselect_hint_panel.h"
#include "questions/display/question_mascot.h"
#include "questions/display/question_text.h"
#include "questions/open/open_answer_panel.h"
#include "questions/reading/reader.h"
#include "ui/scroll/scroll_rect_pro.h"
#include "ui/scroll/smooth_scroller.h"

namespace Kelmo::App::Mission {

class ReadingComprehensionQuestionScreen : public BehaviourV2, public IMissionScreen, public ClickHandler {
    DESCRIBED
public:
    void ApplyModel(const Payload& question, const Ref<MissionContext>&) override;

    // Each <ref to="id" data-content="quotation">words</ref> becomes its words, the quotation, and where that stands.
    std::string DissectReferences(std::string text) const;

private:
    void AfterAwake() override;
    void OnClick(Pointer&) override { openAnswerPanel->PutKeyboardAway(); }
    void ShowPassage(const Json& data);
    void ShowAnswers(const Json& data, const Ref<MissionContext>&);
    void ImageCompleted();
    void CheckReadiness();
    void OnUpdateScroller(const Ref<Node>& target) { smoothScroller->SetNewTargetRect(target); }
    static std::string RetrieveID(std::string_view tag);
    std::string FormatLineString(const std::string& refID, std::string_view tag) const;

    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<QuestionSnippetTextBuilder> questionSnippetTextBuilder;
    Ref<ChoiceQuestionModelBuilder> choiceModelBuilder;
    Ref<OpenQuestionModelBuilder> openModelBuilder;
    Ref<Babel> babel;
    Ref<Reader> reader;
    Ref<ScrollRectPro> paper;
    Ref<QuestionPage> page;
    Ref<QuestionMascot> mascot;
    Ref<QuestionText> question;
    Ref<MultiselectHintPanel> multiSelectHintPanel;
    Ref<ChoiceQuestionPanel> textAnswers;
    Ref<OpenAnswerPanel> openAnswerPanel;
    Ref<SmoothScrollerManager> smoothScroller;

    Ref<ReadingComprehensionQuestionModel> model;
    bool textInitialized = false, imagesInitialzed = false;
};

}  // namespace Kelmo::App::Mission
