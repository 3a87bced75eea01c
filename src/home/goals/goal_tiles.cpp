#include "home/goals/goal_tiles.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "home/content/content_tree.h"
#include "home/tiles/content_navigation_tile.h"
#include "net/request/requests.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::Mission {

DESCRIBE(GoalTileSectionMessage, inject<&T::babel>(), child<&T::textMessage>(), child<&T::collectBtn>())
DESCRIBE(GoalCard,
    inject<&T::babel, &T::segmentation>(),
    property<&T::trackColors>(),
    child<&T::subjectLabel>(), child<&T::minPlayedText>(), child<&T::dateLabel>(), child<&T::progressBar>(),
    child<&T::coins>())
DESCRIBE(GoalTileProgress,
    inject<&T::skinSet>(),
    property<&T::clearSkin>(),
    child<&T::subjectBackground>(), child<&T::subjectImage>(), child<&T::dateImage>())
DESCRIBE(GoalWidgetThemedHome, property<&T::subjectButtonComponent>(), child<&T::playAnything>())
DESCRIBE(GoalTile, property<&T::goalProgressLaizy, &T::goalMessageLaizy>())

void GoalTileSectionMessage::ApplyModel(const Ref<GoalModel>& model) {
    textMessage->text = model->goal->message;
    collectBtn->ApplyModel(ButtonFor(babel->GetText("Collect"), cmd_CollectReward, model));
}

void GoalCard::ApplyModel(const Goal& goal) {
    const ColorSegment* const track = Find(trackColors, segmentation->GetCurrentSegmentation());
    progressBar->ApplyModel({.progress = goal.percentage_completed / 100.0f, .skin = track ? track->skin : nullptr},
                            ESkinColor::Secondary, ESkinColor::Primary);
    coins->ApplyModel(std::to_string(goal.bonus_coins));
    subjectLabel->text = goal.subject_name;
    minPlayedText->text = babel->GetText("{0} minutes", goal.target_time_in_minutes);
    dateLabel->text = goal.days_left;
}

void GoalTileProgress::ApplyModel(const Goal& goal) {
    node->Get<GoalCard>()->ApplyModel(goal);
    subjectImage->ApplyModel(goal.image_url);
    subjectBackground->color = (goal.skin_code.empty() ? clearSkin : skinSet->NameToSkin(goal.skin_code))->Secondary();
    subjectBackground->node->rotation.z = Random::Between(2, 10);
    dateImage->rotation.z = Random::Between(-5, 5);
}

void GoalWidgetThemedHome::ApplyModel(const Goal& goal) {
    node->Get<GoalCard>()->ApplyModel(goal);
    const Ref<GETTypedRequest>& target = goal.goal_target_href;
    playAnything->SetActive(!target);
    const auto tile = subjectButtonComponent.Get<ContentNavigationTile>(bool(target));
    if (!tile) return;
    const auto subject = Make<ContentNavigationModel>();
    subject->href = target->href;
    subject->href_type = target->href_type;
    subject->title = goal.subject_name;
    subject->skin_code = goal.skin_code;
    subject->image_url = goal.image_url;
    tile->ApplyModel(subject);
}

void GoalTile::ApplyModel(const Ref<GoalModel>& model) {
    const bool isReached = model->goal->is_accomplished;
    if (const auto message = goalMessageLaizy.Get<GoalTileSectionMessage>(isReached)) message->ApplyModel(model);
    if (const auto progress = goalProgressLaizy.Get<GoalTileProgress>(!isReached)) progress->ApplyModel(*model->goal);
}

}  // namespace Kelmo::App::Mission
