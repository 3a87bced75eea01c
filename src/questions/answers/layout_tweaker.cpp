#include "questions/answers/layout_tweaker.h"
#include "engine/scene/setting.h"
#include "questions/tiles/answer_button_text.h"
#include "questions/tiles/same_letters.h"

namespace Kelmo::App::Mission {

DESCRIBE(ImageQuestionPanelTweaker)
DESCRIBE(TextQuestionPanelTweaker)

Routine ImageQuestionPanelTweaker::EvenOut(AnswerFaces faces) {
    co_await EndOfFrame();
    std::erase_if(faces, [](const auto& face) {
        return !face || face->GetFontSize() == IChoiceAnswerDelegate::noFontSize;
    });
    GiveSameLetters(faces);
}

// The answers to the question before have gone by the next frame, and these still have to appear. Once their letters are
// as small as the tiles ask, they stay so while a finger presses a tile down.
Routine TextQuestionPanelTweaker::EvenOut() {
    co_await NextFrame();
    const std::vector<Ref<AnswerButtonText>> words = node->GetAllBelow<AnswerButtonText>();
    if (words.empty()) co_return;
    const auto keepHeight = [&](bool on) {
        for (const Ref<AnswerButtonText>& text : words) text->KeepHeight(on);
    };
    keepHeight(false);
    AnswerButtonText::GiveSameFont(words);
    node->LayOut();
    GiveSameLetters(words);
    keepHeight(true);
}

}  // namespace Kelmo::App::Mission
