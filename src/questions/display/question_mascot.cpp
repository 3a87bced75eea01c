#include "questions/display/question_mascot.h"
#include "core/signals/avatar_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "core/wide_screen.h"
#include "engine/canvas/gives_way.h"
#include "engine/drawing/sprites.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "mission/question/did_you_know_model.h"
#include "ui/keyboard/keyboard.h"

namespace Kelmo {

DESCRIBE(QuestionMascot,
    property<&T::kelmo, &T::thinks, &T::cheers, &T::comforts, &T::besideQuestion, &T::isBesideCard>(),
    property<&T::mivo, &T::mivoWaits, &T::mivoCheers>(),
    on<&T::React>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk),
    on<&T::MakeRoom>(Signals3DEssentials::cmd_toggle_avatar),
    on<&T::LeaveToFact>(MissionSignals::cmd_mission_playlist_didyouknow_show))

static constexpr Vec2 drawnSize{470, 520};
static constexpr float hidden = 150;  // of him, behind the card
static constexpr float below = 24;    // his feet, in each picture
static constexpr float raised = 55;   // or the card would hide the arm with which he points
static constexpr float withoutTail = 385;
static constexpr float smallest = 0.65f, largest = 1.5f;  // by what he is drawn
static constexpr float leastRoom = 240, enoughRoom = 340, margin = 24;

void QuestionMascot::Think(bool besideFilm) {
    isAway = false;
    isBesideFilm = besideFilm;
    if (mivo) mivo->sprite = mivoWaits;
    Show(besideQuestion && WideScreen::Is(*node) ? besideQuestion : thinks, false);
    DrawPosesAhead();
    if (isBesideCard) ComeUpBehindKeys();
}

// Before they are there, only half of him would hang in the air.
void QuestionMascot::ComeUpBehindKeys() {
    const auto sink = [this](float below) {
        sunk = below;
        Place();
    };
    const float height = kelmo->node->size.y;
    sink(height);
    SafeKill(coming);
    coming = Animate().Wait(Keyboard::secondsToCome).Append(FromTo(height, 0, 0.3f, sink, ease::OutBack));
}

// Or he would be gone for a moment when he takes one of them.
void QuestionMascot::DrawPosesAhead() {
    const float onScreen = node->ToStage().Scale().x * node->stage.screen.PixelsPerUnit();
    const float scale = kelmo->node->size.x / drawnSize.x * onScreen;
    for (const Ref<Sprite>& pose : {cheers, comforts}) node->stage.Shared<Sprites>().PixelsOf(*pose, scale, false);
}

// A picture or a film comes first, and he only gets what it leaves.
bool QuestionMascot::LeavesRoom() const {
    return GivesWay::On(*node) || isBesideFilm || (mivo && mivo->node->Parent()->IsActive());
}

float QuestionMascot::MinimumLength(Axis axis) const {
    return axis == &Vec2::x ? -1 : LeavesRoom() ? margin : leastRoom;
}

float QuestionMascot::PreferredLength(Axis axis) const {
    return axis == &Vec2::x ? -1 : LeavesRoom() ? margin : enoughRoom;
}

void QuestionMascot::React(const Ref<App::Mission::AnswerActionParameters>& answer) {
    if (!answer->is_no_feedback) answer->is_correct ? Cheer() : Comfort();
}

void QuestionMascot::Cheer() {
    if (mivo) mivo->sprite = mivoCheers;
    Show(cheers, isBesideCard);
}

void QuestionMascot::Show(const Ref<Sprite>& pose, bool standsOnCard) {
    kelmo->sprite = pose;
    stands = standsOnCard;
    Place();
}

// The more room, the larger he is.
void QuestionMascot::Place() {
    const float room = node->rect.Size().y, behindCard = stands ? below : hidden;
    const float widest = std::min(node->rect.Size().x / withoutTail, largest);
    const float scale = std::clamp(room / (drawnSize.y - behindCard), smallest, std::max(widest, smallest));
    const bool hasRoom = room >= leastRoom;
    kelmo->node->SetActive(hasRoom && !isAway);
    kelmo->node->size = drawnSize * scale;
    const float lift = besideQuestion && kelmo->sprite == besideQuestion ? raised : 0;
    kelmo->node->position.y = (lift - std::max(behindCard, drawnSize.y - room / scale)) * scale - sunk;
    if (mivo) mivo->node->SetActive(!hasRoom);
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
