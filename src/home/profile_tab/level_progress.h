// The badge of the child's level, and how far it is to the next one.
#pragma once

#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "home/player/player_data_model.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo {

class LevelProgress : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override { Show(); }
    void Show();

    Ref<PlayerDataModel> player;
    Ref<Babel> babel;
    Ref<Picture> badge;
    Ref<Text> number, caption;
    Ref<ProgressBar> bar;
};

}  // namespace Kelmo
