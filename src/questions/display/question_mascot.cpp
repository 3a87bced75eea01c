#include "questions/display/question_mascot.h"
#include "app/signals/avatar_signals.h"
#include "app/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "mission/question/did_you_know_model.h"

namespace Kelmo {

DESCRIBE(QuestionMascot,
    property<&T::kelmo, &T::thinks, &T::cheers, &T::comforts>(),
    on<&T::MakeRoom>(AvatarSignals::cmd_toggle_avatar),
    on<&T::LeaveToFact>(MissionSignals::cmd_mission_playlist_didyouknow_show))

static constexpr float hidden = 150;     // of him, behind the card
static constexpr float below = 24;       // his feet, in each picture
static constexpr float leastRoom = 250;  // that shows his face

void QuestionMascot::Think() {
    isAway = false;
    Show(thinks, false);
}

void QuestionMascot::Show(const Ref<Sprite>& pose, bool standsOnCard) {
    kelmo->sprite = pose;
    stands = standsOnCard;
    Place();
}

// Where there is little room, less of him looks over the card.
void QuestionMascot::Place() {
    const float room = node->rect.Size().y;
    kelmo->node->SetActive(room >= leastRoom && !isAway);
    kelmo->node->position.y = -std::max(stands ? below : hidden, kelmo->node->size.y - room);
}

// Message boxes bring a Kelmo of their own, and so does the card with a fact.
void QuestionMascot::MakeRoom(bool isAlone) {
    isAway = !isAlone;
    Place();
}

void QuestionMascot::LeaveToFact(const App::Mission::IMissionScreenModel& panel) {
    MakeRoom(!panel.model.As<Ref<App::Mission::DidYouKnowModel>>()->dykLite->avatar_visible);
}

}  // namespace Kelmo
