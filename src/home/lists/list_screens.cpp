#include "home/lists/list_screens.h"
#include "core/audio/audio_signals.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "home/lists/mission_row.h"
#include "home/tiles/category_progress.h"
#include "home/lists/missions_list_screen.h"
#include "home/tiles/content_navigation_tile.h"
#include "navigation/screen_stack_signals.h"
#include "ui/effects/round_effect.h"
#include "ui/layout/growing.h"
#include "ui/layout/scaling.h"
#include "ui/layout/two_columns.h"

namespace Kelmo::App::Mission {

DESCRIBE(CategoryListScreen,
    child<&T::world>(), child<&T::header>(), child<&T::view>(), child<&T::spinner>(), child<&T::list>("items"),
    applies<&T::PreloadModel>(),
    applies<static_cast<void (T::*)(const Ref<SubjectModel>&)>(&T::ApplyModel)>(),
    applies<static_cast<void (T::*)(const Ref<TabCategoryModel>&)>(&T::ApplyModel)>())
DESCRIBE(TrainerListScreen,
    inject<&T::dataManager>(),
    child<&T::header>(), child<&T::spinner>(), child<&T::openMission>("panel"), child<&T::list>("rows"),
    applies<&T::PreloadModel>(), applies<&T::ApplyModel>())

static constexpr auto isCompleted = [](const auto& part) { return part->is_completed; };

template <class Parts>
static void ShowProgress(PageHeader& header, const Parts& parts) {
    header.ShowProgress(static_cast<int>(std::ranges::count_if(parts, isCompleted)), static_cast<int>(parts.size()));
}

// ---- the parts of a subject ----

// Counts the missions in them, as their tiles do, or the parts themselves where the server does not say.
static void ShowProgressOfParts(PageHeader& header, const std::vector<Ref<ContentNavigationModel>>& parts) {
    int done = 0, all = 0;
    for (const Ref<ContentNavigationModel>& part : parts) {
        done += part->missions_completed;
        all += part->missions_count;
    }
    if (all == 0) return ShowProgress(header, parts);
    header.ShowProgress(done, all);
}

void CategoryListScreen::OnEnabled() {
    SetIsStandAlone(false);
    if (shown) ApplyModel(shown);  // one of its parts may have been finished
    if (shownTab) ApplyModel(shownTab);
}

void CategoryListScreen::PreloadModel(const Ref<SubjectModel>& tile) {
    if (!tile) return;
    spinner->StartAnimation();
    header->ApplyModel(tile->title, tile->skin_code, tile->image_url);
    list->Ensure(0);
}

void CategoryListScreen::ApplyModel(const Ref<SubjectModel>& subject) {
    shown = subject;
    shownTab = nullptr;
    header->ShowBackButton(!subject->hideBackButton);
    if (subject->hideBackButton) StandBelowHeader();
    header->ApplyModel(subject->title, subject->skin_code, subject->image_url);
    Show(subject->categories, subject->skin_code);
}

void CategoryListScreen::OnResized() {
    if (shown && shown->hideBackButton) StandBelowHeader();
}

// As a home, the page has the child's own header above it, and its head becomes a card.
void CategoryListScreen::StandBelowHeader() {
    SetIsStandAlone(true);
    const bool isWide = WideScreen::Is(*node);
    const float gap = isWide ? 36 : 90, height = isWide ? 312 : 404, width = node->RealSize().x;
    const float margin = isWide ? (width - WideScreen::FrameWidth(width)) / 2 : 36;
    header->node->SetOffsets({{margin, -gap - height}, {-margin, -gap}});
    header->node->Find("frame")->scale = Evenly(0.93f);  // it is a little wider than the card
    if (isWide) header->node->Find("words")->position.x = 284;  // where no way back keeps it from the emblem
    const Ref<RoundEffect> corners = header->node->Get<RoundEffect>();
    corners->SetLeftRound(true);
    corners->SetRightRound(true);
    view->size.y = -gap - height;
    view->position.y = view->size.y / 2;
}

void CategoryListScreen::ApplyModel(const Ref<TabCategoryModel>& tab) {
    shown = nullptr;
    shownTab = tab;
    header->ApplyModel(tab->title, tab->skin_code, tab->image_url);
    Show(tab->categories, tab->skin_code);
}

void CategoryListScreen::Show(const std::vector<Ref<ContentNavigationModel>>& categories,
                              const std::string& skin_code) {
    spinner->StopAnimation();
    ShowProgressOfParts(*header, categories);
    list->Ensure(categories.size());
    // Two reach from edge to edge as three do, or nothing would hide Kelmo's feet.
    list->node->Get<StretchedCells>()->mostColumns = std::clamp(static_cast<int>(categories.size()), 2, 3);
    for (std::size_t i = 0; i < categories.size(); ++i) {
        const Ref<ContentNavigationTile> tile = list->Resolve<ContentNavigationTile>(i);
        tile->Skinner()->SetPanelSkin(skin_code);
        tile->ApplyModel(categories[i]);
        tile->node->Get<CategoryProgress>()->ApplyModel(*categories[i]);
    }
}

// ---- the missions of one part ----

void TrainerListScreen::OnEnabled() {
    if (category && category->IsAdventure() && category->isComplete()) bus->Publish(ScreenStackSignals::cmd_Back);
}

void TrainerListScreen::PreloadModel(const Ref<CategoryModel>& tile) {
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
    if (!tile) return;
    spinner->StartAnimation();
    header->ApplyModel(tile->title, tile->skin_code, tile->image_url);
    openMission->node->SetActive(false);
    list->Ensure(0);
}

void TrainerListScreen::ApplyModel(const Ref<CategoryModel>& loaded) {
    category = loaded;
    spinner->StopAnimation();
    header->ApplyModel(category->title, category->skin_code, category->image_url);
    ShowMissions();
}

void TrainerListScreen::Refresh() {
    if (category && !category->trainers.empty()) RefreshThemes(*category->trainers.front(), *dataManager, bus);
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
    if (category) ShowMissions();  // one of them has been played
}

void TrainerListScreen::OnResized() {
    if (category) ShowMissions();
}

bool TrainerListScreen::HasDetailsBeside() const { return WideScreen::Is(*node); }

void TrainerListScreen::ShowMissions() {
    ShowProgress(*header, category->trainers);
    const bool isBeside = HasDetailsBeside();
    const Ref<MissionTrainerModel> open = OpenMission();
    openMission->node->SetActive(bool(open));
    if (open) openMission->ApplyModel(open);

    list->Ensure(category->trainers.size() - (open && !isBeside));
    std::size_t row = 0;
    for (const Ref<MissionTrainerModel>& mission : category->trainers) {
        if (mission == open && !isBeside) continue;
        const Ref<MissionRow> tile = list->Resolve<MissionRow>(row++);
        tile->Skinner()->SetPanelSkin(category->skin_code);
        tile->onChosen = nullptr;
        if (isBeside && !mission->IsCardMission())
            tile->onChosen = [this](const Ref<MissionTrainerModel>& tapped) { Choose(tapped); };
        tile->ApplyModel(mission);
        tile->ShowChosen(mission == open);
    }
}

void TrainerListScreen::Choose(const Ref<MissionTrainerModel>& mission) {
    chosen = mission;
    ShowMissions();
}

Ref<MissionTrainerModel> TrainerListScreen::OpenMission() const {
    if (HasDetailsBeside() && std::ranges::count(category->trainers, chosen)) return chosen;
    std::vector<Ref<MissionTrainerModel>> missions = category->trainers;
    std::erase_if(missions, [](const auto& mission) { return !mission->HasLevels(); });
    const auto isBegun = [](const auto& mission) { return mission->levels_progress > 0 && !mission->is_completed; };
    auto found = std::ranges::find_if(missions, isBegun);
    if (found == missions.end()) found = std::ranges::find_if_not(missions, isCompleted);
    if (found != missions.end()) return *found;
    return HasDetailsBeside() && !missions.empty() ? missions.front() : nullptr;
}

}  // namespace Kelmo::App::Mission
