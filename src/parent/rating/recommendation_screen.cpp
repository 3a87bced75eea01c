#include "parent/rating/recommendation_screen.h"
#include "engine/scene/setting.h"
#include "parent/rating/rating_scale.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(RecommendationScreen,
    inject<&T::babel>(), property<&T::scale>(), applies<&T::ApplyModel>(),
    on<&T::WhenRated>(NPSSignals::cmd_ButtonClicked),
    on<&T::WhenDeclined>(NPSSignals::cmd_CloseButtonClicked))
DESCRIBE(NPSScreenWrapper,
    child<&T::modal>("RecommendationModal"), on<&T::WhenResponseReceived>(NPSSignals::cmd_ResponseReceived))

void RecommendationScreen::ApplyModel(const Ref<NPSActionModel>& model) {
    const auto question = Make<GenericModalModel>();
    question->imageEnum = ImagesEnum::QExplains;
    if (model->modal) question->content = babel->GetText(model->modal->rating_text);
    question->buttons = {ButtonFor(babel->GetText("Submit"), NPSSignals::cmd_Submit),
                         ButtonFor(babel->GetText("Not now"), NPSSignals::cmd_CloseButtonClicked)};
    node->Get<GenericModal>()->ApplyModel(question, false);
    scale.Get<RatingComponentController>(true);
    AllowSubmit(false);
}

}  // namespace Kelmo
