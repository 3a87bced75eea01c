/*
 * Gives the answers to one question even letters: ImageQuestionPanelTweaker waits for the end of
 * the frame, while TextQuestionPanelTweaker does it at once.
 */
#include "questions/answers/layout_tweaker.h"
#include "engine/scene/setting.h"
#include "questions/display/question_page.h"
#include "questions/tiles/same_letters.h"

namespace Kelmo::App::Mission {

DESCRIBE(ImageQuestionPanelTweaker)
DESCRIBE(TextQuestionPanelTweaker)

Routine ImageQuestionPanelTweaker::EvenOut(AnswerFaces faces) {
    // The list is passed by value because the caller's may be gone after this wait.
    co_await EndOfFrame();
    std::erase_if(faces, [](const auto& face) {
        return !face || face->GetFontSize() == IChoiceAnswerDelegate::noFontSize;
    });
    GiveSameLetters(faces);
}

// New answers may need more of the page than those before.
void TextQuestionPanelTweaker::TweakLayout(const AnswerFaces&) {
    const Ref<QuestionPage> page = node->GetAbove<QuestionPage>();
    AnswerButtonText::EvenOut(*node, page ? *page->node : *node);
}

}  // namespace Kelmo::App::Mission
