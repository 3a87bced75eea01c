#include "minigames/golf/golf_screen.h"

#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(GolfQuestionTypeProxyScreen,
    inject<&T::questionTextBuilder>(),
    child<&T::questionText>("question"),
    on<&T::OnAnswerClicked>(SignalsGolfQT::cmd_Game_Ended))

void GolfQuestionTypeProxyScreen::ApplyModel(const Payload& model, const Ref<App::Mission::MissionContext>& value) {
    context = value;
    const Json question = model.As<Json>();
    questionText->ApplyModel(*questionTextBuilder->Build(question));
    bus->Publish(SignalsGolfQT::cmd_Game_Load, question);
}

void GolfQuestionTypeProxyScreen::OnAnswerClicked(bool answer) {
    if (context) context->AnswerAndNext(answer);
}

}  // namespace Kelmo
