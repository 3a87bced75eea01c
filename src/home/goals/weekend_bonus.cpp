#include "home/goals/weekend_bonus.h"
#include "core/signals/home_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"
#include "ui/modals/generic_modal.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(WeekendBonusWidget,
    inject<&T::babel, &T::imageSet>(),
    child<&T::title>(), child<&T::daysLabel>(), child<&T::daysLeftLabel>(), child<&T::progressTitleLabel>(),
    child<&T::countDownContainer>(), child<&T::progressContainer>(), child<&T::collectContainer>(),
    child<&T::progressBar>(), child<&T::backgroundRight>(), child<&T::coinBubble>(), child<&T::getCoinsButton>())
DESCRIBE(WeekendBonusModal, inject<&T::babel>(), property<&T::coinCounter>(), applies<&T::ApplyModel>())

void WeekendBonusWidget::ApplyModel(const Ref<WeekendBonusModel>& model) {
    if (activeContainer) activeContainer->SetActive(false);
    coinBubble->ApplyModel(std::to_string(model->coins));
    title->text = model->title;
    if (model->status == "completed") {
        Show(collectContainer, ImagesEnum::WeekendBonusCoinsC, 516);
        getCoinsButton->ApplyModel(ButtonFor(model->cta_reward_text, HomeSignals::cmd_weekend_bonus_reward_modal_show));
    } else if (model->status == "waiting") {
        Show(countDownContainer, ImagesEnum::WeekendBonusCoinsA, 360);
        daysLeftLabel->text = std::to_string(model->days_until_weekend);
        daysLabel->text = model->days_until_weekend > 1 ? babel->GetText("days") : babel->GetText("day");
    } else if (model->status == "in_progress") {
        Show(progressContainer, ImagesEnum::WeekendBonusCoinsB, 420);
        const int left = model->questions_left;
        progressTitleLabel->text = left > 1 ? babel->GetText("Play <size=130%>{0}</size> more questions", left)
                                            : babel->GetText("Play <size=130%>{0}</size> more question", left);
        progressBar->UpdateProgress(model->streak_progress_percentage / 100);
    }
}

void WeekendBonusWidget::Show(const Ref<Node>& container, ImagesEnum picture, float height) {
    activeContainer = container;
    container->SetActive(true);
    backgroundRight->sprite = (*imageSet)[picture];
    node->minimum.y = node->preferred.y = height;
}

void WeekendBonusModal::ApplyModel(const Ref<WeekendBonusModalModel>& model) {
    const auto modal = Make<GenericModalModel>();
    modal->header = model->message;
    modal->imageEnum = ImagesEnum::WeekendBonusCoinsC;
    modal->buttons = {ButtonFor(babel->GetText("Close"), ScreenStackSignals::cmd_Back)};
    node->Get<GenericModal>()->ApplyModel(modal, false);
    coinCounter.Get<Component>(true)->node->GetBelow<KelmoContent>()->ApplyModel(std::to_string(model->coins));
}

}  // namespace Kelmo::App::Mission
