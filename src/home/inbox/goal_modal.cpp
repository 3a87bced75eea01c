#include "home/inbox/goal_modal.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(GoalModalModel, tells<&T::ProvideSpec>())
DESCRIBE(GoalModal,
    inject<&T::babel>(),
    property<&T::subjectContainer>(),
    applies<&T::ApplyModel>())
DESCRIBE(GoalSubject,
    inject<&T::babel, &T::skinSet>(),
    property<&T::clearSkin>(),
    child<&T::subjectBackground>("subject"),
    child<&T::subjectBevel>("subject"),
    child<&T::subjectImgContentImage>("picture"),
    child<&T::subjectName>("name"),
    child<&T::coinBubble>())

void GoalModal::ApplyModel(const Ref<GoalModalModel>& model) {
    if (model->goalModel) ApplyGoalModel(*model->goalModel);
    if (model->messageModel) ApplyMessageModel(*model->messageModel);
}

void GoalModal::ApplyGoalModel(const App::Mission::GoalModel& model) {
    Show(babel->GetText("Your goal"), "", "Sweet", 500);
    subjectContainer.Get<GoalSubject>(true)->ApplyModel(*model.goal);
}

void GoalModal::ApplyMessageModel(const App::Inbox::MessageModel& model) {
    subjectContainer.Get<GoalSubject>(false);
    const auto* const reached = dynamic_cast<const App::Inbox::GoalAchievedMessageModel*>(&model);
    const auto* const awarded = dynamic_cast<const App::Inbox::AwardUncollectedCoinsMessageModel*>(&model);
    const std::string text = reached ? reached->message : awarded ? awarded->message : "";
    Show(reached || awarded ? model.subject : "", text, "Close", 250);
}

void GoalModal::Show(const std::string& header, const std::string& content, std::string_view button,
                     float headerHeight) {
    const auto model = Make<GenericModalModel>();
    model->header = header;
    model->content = content;
    model->headerTemplate = "goal_target";
    model->buttons = {ButtonFor(babel->GetText(button), ScreenStackSignals::cmd_Back)};
    const Ref<GenericModal> modal = node->Get<GenericModal>();
    modal->ApplyModel(model, false);
    modal->SetHeaderHeight(headerHeight);
}

void GoalSubject::ApplyModel(const App::Mission::Goal& goal) {
    const bool isClear = goal.skin_code.empty();
    const Ref<SkinModel> skin = isClear ? clearSkin : skinSet->NameToSkin(goal.skin_code);
    subjectBackground->ApplyModel(skin);
    subjectBevel->SetBevelColor(isClear ? SkinModel::none : skin->bevel);
    subjectImgContentImage->ApplyModel(goal.image_url);
    subjectName->text = FormatText("{0}\n{1} {2} {3}", goal.subject_name, babel->GetText("for"),
                                   goal.target_time_in_minutes, babel->GetText("minutes"));
    coinBubble->ApplyModel(std::to_string(goal.bonus_coins));
}

}  // namespace Kelmo
