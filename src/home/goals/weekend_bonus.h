// The piggy bank that sleeps through the week, fills at the weekend, and is emptied with a tap.
#pragma once

#include "core/builders/laizy_component.h"
#include "core/i18n/babel.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "home/content/home_widgets.h"
#include "navigation/screen_interfaces.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/buttons/kelmo_content.h"
#include "ui/images/image_set.h"
#include "ui/images/images_enum.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo::App::Mission {

class WeekendBonusWidget : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<WeekendBonusModel>&);

private:
    void Show(const Ref<Node>& container, ImagesEnum picture, float height);

    Ref<Babel> babel;
    Ref<IImageSetManager> imageSet;
    Ref<Text> title, daysLabel, daysLeftLabel, progressTitleLabel;
    Ref<Node> countDownContainer, progressContainer, collectContainer;
    Ref<ProgressBar> progressBar;
    Ref<Picture> backgroundRight;
    Ref<KelmoContent> coinBubble;
    Ref<KelmoButtonContent> getCoinsButton;
    Ref<Node> activeContainer;
};

class WeekendBonusModal : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<WeekendBonusModalModel>&);

private:
    Ref<Babel> babel;
    LaizyComponent coinCounter;
};

}  // namespace Kelmo::App::Mission
