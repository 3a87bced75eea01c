#include "mission/screens/question_in_sight.h"
#include "core/signals/mission_signals.h"
#include "core/wide_screen.h"
#include "engine/canvas/groups.h"
#include "engine/drawing/picture.h"
#include "engine/scene/stage.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(QuestionInSight,
    child<&T::questions>(),
    on<&T::StandAbove>(MissionSignals::cmd_question_stand_above),
    on<&T::ComeBackAtOnce>(MissionSignals::SHOW_QUESTION))

void QuestionInSight::StandAbove(Vec2 byCard) {
    constexpr float seconds = 0.4f;
    taken = byCard;
    secondsLeft = seconds;
}

// Where it is to stand changes on the way: keys that have been typed on still sink, and so does what stood above them,
// and the question's own Kelmo leaves when another one comes with the card.
void QuestionInSight::OnUpdate(float seconds) {
    if (secondsLeft <= 0) return;
    const float share = std::min(3 * seconds / secondsLeft, 1.0f);  // of the rest: it begins fast, and ends slowly
    secondsLeft -= seconds;
    const auto [scale, position] = PlaceAbove();
    StandAt({std::lerp(node->scale.x, scale, share), node->position + (position - node->position) * share});
}

// In another window it is there at once, when the card and all parts of the question have found their places.
void QuestionInSight::OnResized() {
    constexpr float lessThanAFrame = 0.001f;
    ExecuteInNextFrame([this] { secondsLeft = lessThanAFrame; });
}

void QuestionInSight::StandAt(const Place& place) {
    node->scale = Evenly(place.scale);
    node->position = place.position;
}

QuestionInSight::Place QuestionInSight::PlaceAbove() const {
    constexpr float margin = 30, titleOfCard = 56, smallest = 0.35f;
    const Rect screen = node->rect, seen = Seen();
    const float floor = screen.min.y + taken.y + titleOfCard, ceiling = screen.max.y - HeightOfHeader();
    const float wall = screen.max.x - taken.x - margin;
    const float left = WideScreen::Is(*node) ? -WideScreen::FrameWidth(*node) / 2 : screen.min.x + margin;
    const float scale = std::min(
        {(ceiling - floor) / (std::min(seen.max.y, ceiling) - seen.min.y), (wall - left) / seen.Size().x, 1.0f});
    const bool fillsScreen = seen.Size().x >= screen.Size().x;
    const bool isAbove = seen.min.y >= floor;  // and has only to stand beside the guest, if it can
    if (taken.y <= 0 || fillsScreen || scale < smallest || (isAbove && scale < 1)) return {};
    return {scale, {std::min(wall - seen.max.x * scale, 0.0f), isAbove ? 0 : floor - seen.min.y * scale}};
}

// Both are larger on tablets. So far down reaches the way out.
float QuestionInSight::HeightOfHeader() const { return 170 * questions->scale.y; }

void QuestionInSight::ComeBackAtOnce() {
    secondsLeft = 0;
    taken = {};
    StandAt({});
}

static bool IsFadedOut(const Node& node) {
    for (const Node* at = &node; at; at = at->Parent())
        if (const Ref<CanvasGroup> group = at->Get<CanvasGroup>(); group && group->alpha == 0) return true;
    return false;
}

// On the stage. A passage goes on below the edge of its sheet.
static Rect WithinMasks(const Node& node) {
    Rect seen = node.Bounds();
    for (const Node* at = node.Parent(); at; at = at->Parent())
        if (at->Get<RectMask>()) seen = seen.Overlap(at->Bounds());
    return seen;
}

// In the units of this node, however large it is now.
Rect QuestionInSight::Seen() const {
    constexpr float farAway = std::numeric_limits<float>::max();
    Rect seen{{farAway, farAway}, {-farAway, -farAway}};
    for (const Ref<Picture>& part : node->GetAllBelow<Picture>()) {
        if (part->color.a == 0 || part->node->IsClippedAway() || IsFadedOut(*part->node)) continue;
        const Rect bounds = node->ToStage().Inverse().BoundsOf(WithinMasks(*part->node));
        seen.min = {std::min(seen.min.x, bounds.min.x), std::min(seen.min.y, bounds.min.y)};
        seen.max = {std::max(seen.max.x, bounds.max.x), std::max(seen.max.y, bounds.max.y)};
    }
    return seen;
}

}  // namespace Kelmo::App::Mission
