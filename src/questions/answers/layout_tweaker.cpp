#include "questions/answers/layout_tweaker.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(ImageQuestionPanelTweaker)
DESCRIBE(TextQuestionPanelTweaker)

Routine ImageQuestionPanelTweaker::EvenOut(AnswerFaces faces) {
    co_await EndOfFrame();
    int smallest = IChoiceAnswerDelegate::noFontSize;
    for (const Ref<IChoiceAnswerDelegate>& face : faces)
        if (face) smallest = std::min(smallest, face->GetFontSize());
    if (smallest == IChoiceAnswerDelegate::noFontSize) co_return;
    for (const Ref<IChoiceAnswerDelegate>& face : faces)
        if (face) face->SetFontSize(smallest);
}

}  // namespace Kelmo::App::Mission
