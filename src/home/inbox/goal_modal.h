// Tells a child of its goal for the week, or what the inbox says of one: it was reached, or its coins are there.
#pragma once

#include "core/i18n/babel.h"
#include "home/content/home_widgets.h"
#include "home/inbox/message_models.h"
#include "ui/modals/generic_modal.h"

namespace Kelmo {

class GoalModalModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "GoalModalModel";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    Ref<App::Mission::GoalModel> goalModel;  // one of the two is set
    Ref<App::Inbox::MessageModel> messageModel;
};

class GoalModal : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<GoalModalModel>&);
    void ApplyGoalModel(const App::Mission::GoalModel&);
    void ApplyMessageModel(const App::Inbox::MessageModel&);

private:
    void Show(const std::string& header, const std::string& content, std::string_view button, float headerHeight);

    Ref<Babel> babel;
    LaizyComponent subjectContainer;
};

// The subject of the goal, how long it is to be played, and the coins for it.
class GoalSubject : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const App::Mission::Goal&);

private:
    Ref<Babel> babel;
    Ref<SkinSetData> skinSet;
    Ref<SkinModel> clearSkin;  // for subjects without one
    Ref<Skinner> subjectBackground;
    Ref<RoundBevelEffect> subjectBevel;
    Ref<ContentImage> subjectImgContentImage;
    Ref<Text> subjectName;
    Ref<KelmoContent> coinBubble;
};

}  // namespace Kelmo
