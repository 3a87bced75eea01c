#include "questions/reading/reading_comprehension_question_screen.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "mission/question/question_type.h"

namespace Kelmo::App::Mission {

DESCRIBE(ReadingComprehensionQuestionScreen,
    inject<&T::questionTextBuilder, &T::questionSnippetTextBuilder, &T::choiceModelBuilder, &T::openModelBuilder>(),
    inject<&T::babel>(),
    property<&T::reader, &T::paper, &T::page, &T::mascot, &T::question>(),
    child<&T::multiSelectHintPanel>(),
    child<&T::textAnswers>(),
    child<&T::openAnswerPanel>(),
    child<&T::smoothScroller>("view"),
    on<&T::OnUpdateScroller>(SignalsOpenQuestion::cmd_Update_Scroller_Target))

// Whoever looks something up, by a tap or by scrolling, sees more of the passage.
void ReadingComprehensionQuestionScreen::AfterAwake() {
    paper->onDraggingEvent.Add(*this, [this](bool begins) {
        if (begins) openAnswerPanel->PutKeyboardAway();
    });
}

void ReadingComprehensionQuestionScreen::ApplyModel(const Payload& shown, const Ref<MissionContext>& context) {
    const Json data = shown.As<Json>();
    textInitialized = imagesInitialzed = false;
    mascot->Think();
    page->node->position = {};
    ShowPassage(data);
    const Ref<ContentModel> words = questionTextBuilder->Build(data);
    words->text = DissectReferences(words->text);
    question->ApplyModel(*words);
    ShowAnswers(data, context);
    textInitialized = true;
    CheckReadiness();
}

// ---- the passage ----

// Who gets another question about the same passage finds it where it has left it.
void ReadingComprehensionQuestionScreen::ShowPassage(const Json& data) {
    const Ref<SnippetModel> before = model ? model->textSnippet : nullptr;
    model = questionSnippetTextBuilder->Build(data);
    if (!model->textSnippet) {
        logger->Error("Question {0} has come without its passage", ValueAt<std::string>(data, "id"));
        model->textSnippet = Make<SnippetModel>();
    }
    if (model->textSnippet != before) reader->node->position.y = 0;
    paper->StopMovement();
    reader->SetTextVisible(false);
    reader->ApplyModel(model->textSnippet, [this] { ImageCompleted(); });
    reader->Init();
}

void ReadingComprehensionQuestionScreen::ImageCompleted() {
    imagesInitialzed = true;
    CheckReadiness();
}

void ReadingComprehensionQuestionScreen::CheckReadiness() {
    if (textInitialized && imagesInitialzed) reader->SetTextVisible(true);
}

// ---- references into it ----

std::string ReadingComprehensionQuestionScreen::DissectReferences(std::string text) const {
    constexpr std::string_view closing = "</ref>";
    for (std::size_t at = 0; (at = text.find("<ref", at)) != text.npos;) {
        const std::size_t end = text.find('>', at);
        if (end == text.npos) break;
        const std::string tag = text.substr(at, end + 1 - at);
        text.erase(at, tag.size());
        const std::size_t close = text.find(closing, at);
        if (close != text.npos) text.replace(close, closing.size(), FormatLineString(RetrieveID(tag), tag));
    }
    return text;
}

std::string ReadingComprehensionQuestionScreen::RetrieveID(std::string_view tag) {
    return std::string(Between(tag, "to=\"", "\""));
}

std::string ReadingComprehensionQuestionScreen::FormatLineString(const std::string& refID, std::string_view tag) const {
    const std::string quotation(Between(tag, "data-content=\"", "\""));
    const std::optional<LineReference> lines = reader->LineNumberByReferenceID(refID);
    if (!lines) return "<i>" + quotation + "</i>";
    const auto [first, last] = *lines;
    if (model->textSnippet->IsPerLineIndex())
        return first == last ? babel->GetText("<i>{0} (Line {1})</i>", quotation, first)
                             : babel->GetText("<i>{0} (Line {1} - {2})</i>", quotation, first, last);
    return first == last ? babel->GetText("<i>{0} (Paragraph {1})</i>", quotation, first)
                         : babel->GetText("<i>{0} (Paragraph {1} - {2})</i>", quotation, first, last);
}

// ---- the answers ----

void ReadingComprehensionQuestionScreen::ShowAnswers(const Json& data, const Ref<MissionContext>& context) {
    const QuestionType type = FromApiQType(ValueAt<std::string>(data, "question_type"));
    const bool isMultiselect = type == QuestionType::multiselectreading;
    textAnswers->node->SetActive(isTextReading(type));
    multiSelectHintPanel->node->SetActive(isMultiselect);
    openAnswerPanel->node->SetActive(!isTextReading(type));
    if (!isTextReading(type)) {
        openAnswerPanel->ApplyModel(openModelBuilder->Build(data), context);
        ExecuteInNextFrame([this] { openAnswerPanel->PutKeyboardAway(); });  // there is something to read first
        return OnUpdateScroller(*openAnswerPanel->node);  // below a long question, the keyboard would cover it
    }

    const Ref<ChoiceQuestionModel> choice = choiceModelBuilder->Build(data);
    for (const Ref<ChoiceAnswerModel>& answer : choice->answers) {
        answer->model->is_multiselect = isMultiselect;
        answer->model->text = DissectReferences(answer->model->text);
    }
    textAnswers->ApplyModel(choice, context);
    if (isMultiselect) multiSelectHintPanel->ApplyModel(*choice);
}

}  // namespace Kelmo::App::Mission
