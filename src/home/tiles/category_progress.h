// How many missions of a category are done, on its tile. Only wide screens have room for that.
#pragma once

#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "home/content/content_tree.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo::App::Mission {

class CategoryProgress : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<ContentNavigationModel>&);

private:
    void OnResized() override { Show(); }
    void Show();

    Ref<Babel> babel;
    Ref<ProgressBar> progress;
    Ref<Text> count;
    Ref<ContentNavigationModel> category;
};

}  // namespace Kelmo::App::Mission
