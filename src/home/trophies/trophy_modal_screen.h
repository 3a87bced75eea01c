// A trophy on a panel of its own, for the older stack of screens.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/text.h"
#include "home/trophies/trophy_item.h"
#include "home/trophies/trophy_models.h"
#include "ui/images/content_image.h"
#include "ui/skins/skin_set_data.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo {

// How rare it is, in the colour that the server names.
class TrophySignificanceComponent : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const TrophyModel&);

private:
    Ref<SkinSetData> skin_set;
    Ref<Text> txtTrophySignifiance;
};

class TrophyModalScreen : public BehaviourV2, public IWorkflowScreen {
    DESCRIBED
public:
    void WhenBack() override {}
    void ApplyModel(const TrophyModel&);

private:
    void AfterAwake() override { picturePosition = trophyContentImage->node->position; }

    Ref<Text> txtTrophyName, txtDescription;
    Ref<TrophySignificanceComponent> trophySignifianceComponent;
    Ref<ContentImage> trophyContentImage;
    Ref<TheProgressBar> progressBar;
    Ref<TrophyReward> trophyReward;
    Ref<Node> questionMarkLabel;
    Vec2 picturePosition;
};

}  // namespace Kelmo
