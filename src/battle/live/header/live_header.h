// The top of every screen in a room: the way out, a title, and the time bar.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/text.h"
#include "navigation/closes_first.h"
#include "ui/buttons/command_buttons.h"

namespace Kelmo::App::LiveBattle {

struct LiveBattle_MissionHeaderModel {
    std::string header;
    Command<> backButtonCommand;
};

class LiveBattle_MissionHeader : public BehaviourV2, public IClosesFirst {
    DESCRIBED
public:
    void ApplyModel(const LiveBattle_MissionHeaderModel&);
    bool CloseFirst() override;  // the back key asks as the cross does

private:
    Ref<Text> title;
    Ref<CommandButton> closeButton;
};

// Writes a text letter by letter, the newest one larger.
class LiveBattle_MissionHeaderTextAnimator : public BehaviourV2 {
    DESCRIBED
public:
    void AnimateText(const Ref<Text>&, int fontSize = 100, float speed = 0.05f, bool isRepeat = false);

private:
    static Routine Write(Ref<Text>, std::string whole, int fontSize, float stepSeconds, bool isRepeat);

    Ref<RoutineJob> writing;
};

namespace ColorExtension {
// "1, 0.5, 0, 1", where what is missing is 0, or a name such as "Red". Null for what is neither.
std::optional<Color> Parse(std::string_view text);
}

}  // namespace Kelmo::App::LiveBattle
