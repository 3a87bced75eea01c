// How many missions of a category are done, on its tile, once there is one.
#pragma once

#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "home/content/content_tree.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo::App::Mission {

class CategoryProgress : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ContentNavigationModel&);

private:
    Ref<Babel> babel;
    Ref<Node> measure;
    Ref<ProgressBar> progress;
    Ref<Text> count;
};

}  // namespace Kelmo::App::Mission
