#include "home/trophies/trophy_screen.h"
#include "core/builders/list_builder.h"
#include "core/signals/analytics_signals.h"
#include "engine/scene/setting.h"
#include "home/trophies/trophy_item.h"

namespace Kelmo {

DESCRIBE(TrophyHeader, inject<&T::babel>(), child<&T::collectContainer>(), child<&T::achievementsCollect>())
DESCRIBE(TrophyGrid,
    on<&T::ApplyModel>(ActivitySignals::model_Achievements_Ready),
    on<&T::UpdateModel>(ActivitySignals::cmd_Trophies_Update))
DESCRIBE(TrophyScreen,
    child<&T::localSpinner>("spinner"), child<&T::header>("Header"),
    applies<&T::PreloadModel>(), applies<&T::ApplyModel>(),
    on<&T::UpdateModel>(ActivitySignals::cmd_Achievements_Update),
    on<&T::UpdateChangedModel>(ActivitySignals::model_Achievements_Ready))

void TrophyHeader::SetAchievementsText(int amount) {
    achievementsCollect->text = amount == 1 ? babel->GetText("Collect your achievement reward below!")
                                            : babel->GetText("Collect {0} rewards below!", amount);
}

void TrophyGrid::ApplyModel(const Ref<AchievementsModel>& list) {
    model = list;
    bus->DelayedPublish(ActivitySignals::cmd_Trophies_Update);
}

void TrophyGrid::UpdateModel() {
    if (!model) return;
    const Ref<ListBuilder> trophies = node->Get<ListBuilder>();
    const Ref<TrophyModel> nearest = model->Nearest();
    trophies->Ensure(model->achievements.size());
    for (std::size_t i = 0; i < trophies->Ensured; ++i)
        trophies->Resolve<TrophyItem>(i)->ApplyModel(model->achievements[i], model->achievements[i] == nearest);
}

void TrophyScreen::OnEnabled() {
    if (!model) return;
    bus->Publish(AnalyticsSignals::cmd_LogEvent, model->eventData);
    UpdateModel();
}

void TrophyScreen::ApplyModel(const Ref<AchievementsModel>& list) {
    if (!list) return;
    UpdateChangedModel(list);
    bus->Publish(ActivitySignals::model_Achievements_Ready, list);
}

void TrophyScreen::UpdateChangedModel(const Ref<AchievementsModel>& list) {
    model = list;
    UpdateModel();
}

void TrophyScreen::UpdateModel() {
    if (!model) return;
    localSpinner->StopAnimation();
    const auto waiting = std::ranges::count_if(model->achievements, [](const auto& one) { return one->IsWaiting(); });
    header->ShowCollectTrophies(waiting > 0);
    header->SetAchievementsText(static_cast<int>(waiting));
}

}  // namespace Kelmo
