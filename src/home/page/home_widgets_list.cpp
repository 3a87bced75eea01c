#include "home/page/home_widgets_list.h"
#include "core/audio/audio_signals.h"
#include "core/signals/content_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"
#include "home/page/home_widget_slot.h"
#include "net/assets/cache_names.h"

namespace Kelmo::App::Mission {

DESCRIBE(HomeWidgetsList,
    inject<&T::dataManager, &T::featuredMissions, &T::featuredTrainers, &T::contentRoot>(),
    child<&T::localSpinner>("spinner"), child<&T::scroller>("view"), child<&T::container>("view"),
    child<&T::ranks>("items"), child<&T::featuredMissionGrid>("featured"), child<&T::subjectGrid>("subjects"),
    on<&T::ShowFeaturedMissions>(ContentSignals::model_content_root_featured_trainers),
    on<&T::ShowSubjects>(ContentSignals::cmd_content_root),
    on<&T::WhenGradeChanged>(UserSignals::cmd_GradeChanged),
    on<&T::Flush>(HomeSignals::cmd_flush))

void HomeWidgetsList::AfterAwake() {
    localSpinner->StartAnimation();
    ranks->SetRank(*featuredMissionGrid->node, 1);  // until the server's own ranks arrive
    ranks->SetRank(*subjectGrid->node, 2);
}

void HomeWidgetsList::OnEnabled() {
    bus->Publish(AudioSignals::cmd_Music_Switch, AudioSwitchModel{"sfx://music/bossanova", "sfx://music/menu", 4});
    ExecuteInNextFrame([this] { container->RecheckSize(); });
    // One of them may have been finished. Choosing a grade takes their ranking, even if it is the same grade.
    if (apisCalled && contentRoot->ranking > 0) ShowSubjects(contentRoot);
}

// A widget that fails must not take the others from the child.
void HomeWidgetsList::ApplyModel(const Ref<StudentHomeModelV3>& home) {
    localSpinner->StopAnimation();
    if (!std::exchange(apisCalled, true)) {
        RequestWidgets(*home);
        Attempt("featured missions", [&] { RequestFeaturedMissions(*home); });
    }
    Attempt("subjects", [&] { ShowSubjects(contentRoot); });
    for (const Ref<Component>& component : node->Components())
        if (const auto slot = component.As<HomeWidgetSlot>())
            Attempt(slot->Class().name, [&] { slot->ApplyHome(*home); });
    constexpr float nudge = 60;
    scroller->SetVerticalNormalizedPosition(1);
    scroller->velocity = {0, nudge};
}

// ---- what the widgets show ----

void HomeWidgetsList::RequestWidgets(const StudentHomeModelV3& home) {
    const struct {
        std::string_view name;
        const Ref<GETRequest>& link;
        bool background;
    } widgets[] = {{"subjects", home.subjects, true},           {"week_goal", home.week_goal, true},
                   {"weekend_streak", home.weekend_streak, true}, {"live_battle", home.live_battle, false},
                   {"splash_battle", home.splash_battle, false}, {"banners", home.banners, true}};
    for (const auto& [name, link, background] : widgets) {
        if (!link) {
            logger->Warning("Request info is missing from v3/home! request field name: \"{0}\"", name);
            continue;
        }
        link->background = background;
        dataManager->GET(link, nullptr);
    }
}

void HomeWidgetsList::RequestFeaturedMissions(const StudentHomeModelV3& home) {
    if (home.featured_trainers) return featuredMissions->FetchTrainers(home.featured_trainers->href, nullptr, false);
    featuredTrainers->Hide();
    bus->Publish(ContentSignals::model_content_root_featured_trainers, featuredTrainers);
}

void HomeWidgetsList::Flush() {
    using namespace CacheNames;
    for (const std::string_view cache : {Avatar, Achievement, Navigation, Boss, Questions})
        graph->Get<IImageDownloader>(cache)->Flush();
}

// ---- the widgets ----

void HomeWidgetsList::Place(Node& holder, int ranking) {
    holder.SetActive(ranking != 0);
    if (ranking != 0) ranks->SetRank(holder, ranking);
}

void HomeWidgetsList::ShowFeaturedMissions(const Ref<FeaturedTrainers>& featured) {
    Place(*featuredMissionGrid->node, featured->ranking);
    using enum FeaturedMissionGrid::MissionTypeGrid;
    if (featured->ranking > 0) featuredMissionGrid->ApplyModel(featured, Featured);
}

void HomeWidgetsList::ShowSubjects(const Ref<ContentRootModel>& root) {
    Place(*subjectGrid->node, root->ranking);
    if (root->ranking > 0) subjectGrid->ApplyModel(root);
}

}  // namespace Kelmo::App::Mission
