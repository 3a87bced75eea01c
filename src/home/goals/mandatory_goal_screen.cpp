#include "home/goals/mandatory_goal_screen.h"
#include "core/signals/content_signals.h"
#include "core/signals/home_signals.h"
#include "engine/scene/setting.h"
#include "home/tiles/content_navigation_tile.h"
#include "home/tiles/play_tile.h"
#include "navigation/route.h"
#include "net/request/requests.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/button_model.h"
#include "ui/buttons/contracts.h"
#include "ui/images/images_enum.h"

namespace Kelmo::App::Mission {

static constexpr Command<std::string> cmd_SetBackgroundColor{"cmd://student-home/mandatory/set-background-color"};

DESCRIBE(MandatoryGoalScreen,
    inject<&T::babel, &T::skinSet, &T::dataManager, &T::goalModel, &T::featuredMissions>(),
    child<&T::instructionsText>(), child<&T::goalTile>(), child<&T::contentContainer>(),
    child<&T::featuredMissionGrid>("featured"), child<&T::backgroundImage>(), child<&T::skipButton>(),
    child<&T::playSomethingElseButton>(),
    applies<&T::ApplyModel>(),
    on<&T::SetBackgroundColor>(cmd_SetBackgroundColor))
DESCRIBE(ContentGridScreen,
    child<&T::header>(), child<&T::subjectItemsListBuilder>("pages"), child<&T::categoryItemsListBuilder>("missions"),
    child<&T::localSpinner>("spinner"),
    applies<static_cast<void (T::*)(const Ref<CategoryModel>&)>(&T::ApplyModel)>(),
    applies<static_cast<void (T::*)(const Ref<SubjectModel>&)>(&T::ApplyModel)>())

void MandatoryGoalScreen::AfterAwake() {
    for (const Ref<KelmoButtonContent>& button : {skipButton, playSomethingElseButton})
        button->node->Get<IButton>()->onClick.Add(*this, [this] { SkipGoal(); });
}

void MandatoryGoalScreen::ApplyModel(const Ref<MandatoryGoalModel>& home) {
    model = home;
    instructionsText->text = home->title;
    ShowButtons();
    ShowGoal();
    ShowFeaturedMissions();
    const Ref<Route> content = home->mandatory_content ? Make<Route>(home->mandatory_content) : nullptr;
    if (content) content->route_key = "contentGrid";
    contentContainer->ApplyRoute(content);
}

void MandatoryGoalScreen::SetBackgroundColor(const std::string& skin) {
    backgroundImage->color = skinSet->NameToSkin(skin)->Secondary();
}

void MandatoryGoalScreen::ShowGoal() {
    if (goalModel->goal) goalTile->ApplyModel(*goalModel->goal);
}

void MandatoryGoalScreen::ShowButtons() {
    const bool isFree = model->mandatory_time_reached;
    skipButton->node->SetActive(!isFree);
    playSomethingElseButton->node->SetActive(isFree);
    const auto& words = isFree ? model->skip_goal_mandatory_time_reached : model->skip_goal;
    const auto button = Make<ButtonModel>();
    if (words) button->text = words->title;
    if (isFree) button->skin_code = "kelmo_sr_ctc_white";
    button->imageEnum = isFree ? ImagesEnum::TavikHome : ImagesEnum::NoImage;
    button->iconPosition = EIconPosition::Left;
    KelmoButtonContent& shown = isFree ? *playSomethingElseButton : *skipButton;
    shown.ApplyModel(button);
    shown.ChangeIconColor(skinSet->NameToSkin("kelmo_sr")->VeryDark());
}

void MandatoryGoalScreen::ShowFeaturedMissions() {
    featuredMissionGrid->node->SetActive(bool(model->featured_trainers));
    if (!model->featured_trainers) return;
    const auto show = Guarded(*this, [this](const Ref<FeaturedTrainers>& featured) {
        featuredMissionGrid->ApplyModel(featured, FeaturedMissionGrid::MissionTypeGrid::Featured);
    });
    featuredMissions->FetchTrainers(model->featured_trainers->href, show, false);
}

void MandatoryGoalScreen::SkipGoal() {
    if (!model || !model->skip_goal) return;
    const auto request = Make<POSTRequest>(Make<ApiAction>(model->skip_goal->href));
    request->onSuccess = [bus = bus](const Json&) { bus->Publish(HomeSignals::cmd_student_home_reload); };
    dataManager->POST(request);
}

// ---- its content ----

void ContentGridScreen::Begin(const std::string& title, const std::string& skin_code, std::size_t pages,
                              std::size_t missions) {
    localSpinner->StopAnimation();
    header->text = title;
    subjectItemsListBuilder->Ensure(pages);
    categoryItemsListBuilder->Ensure(missions);
    bus->Publish(cmd_SetBackgroundColor, skin_code);
}

void ContentGridScreen::ApplyModel(const Ref<CategoryModel>& category) {
    Begin(category->title, category->skin_code, 0, category->trainers.size());
    for (std::size_t i = 0; i < category->trainers.size(); ++i) {
        const Ref<PlayTile> tile = categoryItemsListBuilder->Resolve<PlayTile>(i);
        tile->Skinner()->SetPanelSkin(category->skin_code);
        tile->ApplyModel(category->trainers[i]);
    }
}

void ContentGridScreen::ApplyModel(const Ref<SubjectModel>& subject) {
    Begin(subject->title, subject->skin_code, subject->categories.size(), 0);
    for (std::size_t i = 0; i < subject->categories.size(); ++i) {
        const Ref<ContentNavigationTile> tile = subjectItemsListBuilder->Resolve<ContentNavigationTile>(i);
        tile->Skinner()->SetPanelSkin(subject->skin_code);
        tile->ApplyModel(subject->categories[i]);
    }
}

}  // namespace Kelmo::App::Mission
