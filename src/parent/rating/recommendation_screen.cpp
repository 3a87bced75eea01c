#include "parent/rating/recommendation_screen.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(RatingButton)
DESCRIBE(RatingComponentController,
    child<&T::ratings>(), child<&T::ends>(), property<&T::displayText>(),
    on<&T::ChangeRatingButton>(NPSSignals::cmd_ButtonClicked))
DESCRIBE(RecommendationScreen,
    inject<&T::babel>(), property<&T::scale>(), applies<&T::ApplyModel>(),
    on<&T::WhenRated>(NPSSignals::cmd_ButtonClicked),
    on<&T::WhenDeclined>(NPSSignals::cmd_CloseButtonClicked))
DESCRIBE(NPSScreenWrapper,
    child<&T::modal>("RecommendationModal"), on<&T::WhenResponseReceived>(NPSSignals::cmd_ResponseReceived))

void RatingButton::SetSelected(bool on) {
    const Ref<BevelSkinner> skinner = node->Get<BevelSkinner>();
    skinner->ApplyModel(std::string(on ? SkinModel::SKIN_UX_DEFAULT_BUTTON : SkinModel::SKIN_CTA_SECONDARY));
    node->Get<LabelButton>()->SetTextColor(skinner->Skin()->button_text);
}

void RatingComponentController::OnStarted() {
    constexpr float endRadius = 36;
    ratings->Ensure(BTN_COUNT);
    for (int i = 0; i < BTN_COUNT; ++i) {
        const Ref<LabelButton> button = ratings->Resolve<LabelButton>(i, "rating_" + std::to_string(i));
        button->ApplyModel(ButtonFor(std::to_string(i), NPSSignals::cmd_ButtonClicked, i));
        if (i == 0 || i == BTN_COUNT - 1) button->node->Get<RoundBevelEffect>()->SetRadius(endRadius);
    }
    ends->SetActive(displayText);
}

void RatingComponentController::ChangeRatingButton(int rating) {
    for (int i = 0; i < BTN_COUNT; ++i) ratings->Resolve<RatingButton>(i)->SetSelected(i == rating);
}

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
