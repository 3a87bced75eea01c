#include "home/tiles/category_progress.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo::App::Mission {

DESCRIBE(CategoryProgress, inject<&T::babel>(), child<&T::progress>(), child<&T::count>())

void CategoryProgress::ApplyModel(const Ref<ContentNavigationModel>& shown) {
    category = shown;
    Show();
}

void CategoryProgress::Show() {
    const bool hasRoom = category && category->missions_count > 0 && WideScreen::Is(*node);
    progress->node->SetActive(hasRoom);
    count->node->SetActive(hasRoom);
    if (!hasRoom) return;
    const int done = category->missions_completed, all = category->missions_count;
    progress->UpdateProgress(static_cast<float>(done) / static_cast<float>(all));
    count->text = babel->GetText("{0} of {1}", done, all);
    const SkinModel& skin = *node->Get<BevelSkinner>()->Skin();
    progress->node->Get<Picture>()->color = skin.Secondary();
    count->color = skin.Dark();
}

}  // namespace Kelmo::App::Mission
