// The goal of the week: how far the child is, or the button that collects its coins.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/laizy_component.h"
#include "core/i18n/babel.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "home/content/home_widgets.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/buttons/kelmo_content.h"
#include "ui/images/content_image.h"
#include "ui/skins/segmentation.h"
#include "ui/skins/skin_model.h"
#include "ui/skins/skin_set_data.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo::App::Mission {

inline constexpr Command<Ref<GoalModel>> cmd_CollectReward{"cmd://collect/reward"};

class GoalTileSectionMessage : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<GoalModel>&);

private:
    Ref<Babel> babel;
    Ref<Text> textMessage;
    Ref<KelmoButtonContent> collectBtn;
};

// What both cards of a goal that is under way have: subject, minutes, days, bar and coins.
class GoalCard : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Goal&);

private:
    Ref<Babel> babel;
    Ref<ISegmentationProvider> segmentation;
    std::vector<ColorSegment> trackColors;
    Ref<Text> subjectLabel, minPlayedText, dateLabel;
    Ref<TheProgressBar> progressBar;
    Ref<KelmoContent> coins;
};

class GoalTileProgress : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Goal&);

private:
    Ref<SkinSetData> skinSet;
    Ref<SkinModel> clearSkin;  // for subjects without one
    Ref<Picture> subjectBackground;
    Ref<ContentImage> subjectImage;
    Ref<Node> dateImage;
};

// Its subject can be tapped.
class GoalWidgetThemedHome : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Goal&);

private:
    LaizyComponent subjectButtonComponent;
    Ref<Node> playAnything;
};

class GoalTile : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<GoalModel>&);

private:
    LaizyComponent goalProgressLaizy, goalMessageLaizy;
};

}  // namespace Kelmo::App::Mission
