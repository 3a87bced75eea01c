#include "minigames/golf/golf_screen.h"

#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(GolfQuestionTypeProxyScreen,
    inject<&T::questionTextBuilder>(),
    child<&T::questionText>("question"),
    on<&T::OnAnswerClicked>(SignalsGolfQT::cmd_Game_Ended))

void GolfQuestionTypeProxyScreen::ApplyModel(const Payload& model, const Ref<App::Mission::MissionContext>& value) {
    context = value;
    questionText->ApplyModel(*questionTextBuilder->Build(model.As<Json>()));
    bus->Publish(SignalsGolfQT::cmd_Game_Load, model);
}

void GolfQuestionTypeProxyScreen::OnAnswerClicked(bool answer) {
    if (context) context->AnswerAndNext(answer);
}

}  // namespace Kelmo
