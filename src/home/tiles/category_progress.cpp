#include "home/tiles/category_progress.h"
#include "engine/scene/setting.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo::App::Mission {

DESCRIBE(CategoryProgress, inject<&T::babel>(), child<&T::measure>(), child<&T::progress>(), child<&T::count>())

void CategoryProgress::ApplyModel(const ContentNavigationModel& category) {
    const int done = category.missions_completed, all = category.missions_count;
    measure->SetActive(done > 0);
    if (done == 0) return;
    progress->UpdateProgress(static_cast<float>(done) / static_cast<float>(all));
    count->text = babel->GetText("{0} of {1}", done, all);
    const SkinModel& skin = *node->Get<BevelSkinner>()->Skin();
    progress->node->Get<Picture>()->color = skin.Secondary();
    count->color = skin.Dark();
}

}  // namespace Kelmo::App::Mission
