// The first trophies, and the way to all of them.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/list_builder.h"
#include "core/i18n/babel.h"
#include "home/trophies/trophy_models.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo {

class AchievementsWidgetScreen : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<AchievementsModel>&);  // null changes nothing
    void ApplyAchievementsModel(AchievementsWidgetScreenModel trophies) { widgetModel = std::move(trophies); }
    void TrophyCollected() { ApplyModel(model); }
    void CollectAchievement() { ApplyModel(model); }

private:
    void OnEnabled() override { ApplyModel(model); }
    void OnResized() override { ApplyModel(model); }
    std::size_t MostShown() const;

    Ref<Babel> babel;
    Ref<KelmoButtonContent> achievementsButton;
    Ref<ListBuilder> trophyItemPreviews;
    Ref<AchievementsModel> model;
    AchievementsWidgetScreenModel widgetModel;
};

}  // namespace Kelmo
