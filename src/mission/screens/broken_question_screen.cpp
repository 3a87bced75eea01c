#include "mission/screens/broken_question_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(BrokenQuestionScreen, inject<&T::babel>(), property<&T::message, &T::next>())

void BrokenQuestionScreen::AfterAwake() {
    message->text = babel->GetText("This question got lost. Tap the arrow to go on.");
    next->onClick.Add(*this, [this] { context->AnswerAndNext(true); });
}

void BrokenQuestionScreen::ApplyModel(const Payload&, const Ref<MissionContext>& given) { context = given; }

}  // namespace Kelmo::App::Mission
