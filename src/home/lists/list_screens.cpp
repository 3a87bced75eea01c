#include "home/lists/list_screens.h"
#include "app/navigation/screen_stack_signals.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "home/tiles/content_navigation_tile.h"
#include "home/tiles/play_tile.h"

namespace Kelmo::App::Mission {

DESCRIBE(CategoryListScreen,
    child<&T::header>(), child<&T::spinner>(), child<&T::list>("items"),
    applies<&T::PreloadModel>(),
    applies<static_cast<void (T::*)(const Ref<SubjectModel>&)>(&T::ApplyModel)>(),
    applies<static_cast<void (T::*)(const Ref<TabCategoryModel>&)>(&T::ApplyModel)>())
DESCRIBE(TrainerListScreen,
    child<&T::header>(), child<&T::spinner>(), child<&T::list>("items"),
    applies<&T::PreloadModel>(), applies<&T::ApplyModel>())

// ---- the parts of a subject ----

void CategoryListScreen::PreloadModel(const Ref<SubjectModel>& tile) {
    if (!tile) return;
    spinner->StartAnimation();
    header->ApplyModel(tile->title, tile->skin_code);
    list->Ensure(0);
}

void CategoryListScreen::ApplyModel(const Ref<SubjectModel>& subject) {
    header->ShowBackButton(!subject->hideBackButton);
    header->ApplyModel(subject->title, subject->skin_code);
    Show(subject->categories);
}

void CategoryListScreen::ApplyModel(const Ref<TabCategoryModel>& tab) {
    header->ApplyModel(tab->title, tab->skin_code);
    Show(tab->categories);
}

void CategoryListScreen::Show(const std::vector<Ref<ContentNavigationModel>>& categories) {
    spinner->StopAnimation();
    list->Ensure(categories.size());
    for (std::size_t i = 0; i < categories.size(); ++i) list->Resolve<ContentNavigationTile>(i)->ApplyModel(categories[i]);
}

// ---- the missions of one part ----

void TrainerListScreen::OnEnabled() {
    if (category && category->IsAdventure() && category->isComplete) bus->Publish(ScreenStackSignals::cmd_Back);
}

void TrainerListScreen::PreloadModel(const Ref<CategoryModel>& tile) {
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
    if (!tile) return;
    spinner->StartAnimation();
    header->ApplyModel(tile->title, tile->skin_code);
    list->Ensure(0);
}

void TrainerListScreen::ApplyModel(const Ref<CategoryModel>& loaded) {
    category = loaded;
    spinner->StopAnimation();
    header->ApplyModel(category->title, category->skin_code);
    ShowMissions();
}

void TrainerListScreen::Refresh() {
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
    if (category) ShowMissions();  // one of them has been played
}

void TrainerListScreen::ShowMissions() {
    list->Ensure(category->trainers.size());
    for (std::size_t i = 0; i < category->trainers.size(); ++i) {
        const Ref<PlayTile> tile = list->Resolve<PlayTile>(i);
        tile->Skinner()->SetPanelSkin(category->skin_code);
        tile->ApplyModel(category->trainers[i]);
    }
}

}  // namespace Kelmo::App::Mission
