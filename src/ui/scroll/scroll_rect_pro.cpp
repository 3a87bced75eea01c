#include "ui/scroll/scroll_rect_pro.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <numeric>

namespace Kelmo {

DESCRIBE(ScrollRectPro,
    extends<Component>(),
    property<&T::content, &T::viewport, &T::horizontal, &T::vertical, &T::movementType, &T::scrollingEnabled>(),
    property<&T::elasticity, &T::inertia, &T::decelerationRate, &T::scrollSensitivity>(),
    part<&T::horizontalScrollbar, &T::ScrollbarOf::bar>("horizontalScrollbar"),
    part<&T::horizontalScrollbar, &T::ScrollbarOf::visibility>("horizontalScrollbarVisibility"),
    part<&T::horizontalScrollbar, &T::ScrollbarOf::spacing>("horizontalScrollbarSpacing"),
    part<&T::verticalScrollbar, &T::ScrollbarOf::bar>("verticalScrollbar"),
    part<&T::verticalScrollbar, &T::ScrollbarOf::visibility>("verticalScrollbarVisibility"),
    part<&T::verticalScrollbar, &T::ScrollbarOf::spacing>("verticalScrollbarSpacing"))

static constexpr Axis bothAxes[] = {&Vec2::x, &Vec2::y};
static constexpr std::size_t framesOfVelocity = 5;
static constexpr float aHair = 0.01f;  // places that differ by less are the same, but for rounding

static bool IsNothing(Vec2 way) { return way.x * way.x + way.y * way.y < 1e-10f; }

void ScrollRectPro::OnEnabled() {
    const auto follow = [this](const ScrollbarOf& scrollbar, Axis axis) {
        if (!scrollbar.bar) return;
        scrollbar.bar->onValueChanged.Add(*this, [=, this](float value) { SetNormalizedPosition(value, axis); });
    };
    follow(horizontalScrollbar, &Vec2::x);
    follow(verticalScrollbar, &Vec2::y);
}

void ScrollRectPro::OnDisabled() {
    for (const ScrollbarOf& scrollbar : {horizontalScrollbar, verticalScrollbar})
        if (scrollbar.bar) scrollbar.bar->onValueChanged.Remove(*this);
    LetGo();
    StopMovement();
    hasLayout = false;
}

// ---- where the content is ----

static Rect RealRect(const Node& node) {
    const Vec2 size = node.RealSize();
    return {size * node.pivot * -1, size - size * node.pivot};
}

void ScrollRectPro::EnsureLayout() {
    if (!std::exchange(hasLayout, true)) node->LayOut();
}

Rect ScrollRectPro::ViewBounds() const { return RealRect(Viewport()); }

Rect ScrollRectPro::ContentBounds() const {
    Rect bounds = (Viewport().ToStage().Inverse() * content->ToStage()).BoundsOf(RealRect(*content));
    const Vec2 missing = ViewBounds().Size() - bounds.Size();
    for (const Axis axis : bothAxes) {
        if (missing.*axis <= 0) continue;
        bounds.min.*axis -= missing.*axis * content->pivot.*axis;
        bounds.max.*axis += missing.*axis * (1 - content->pivot.*axis);
    }
    return bounds;
}

float ScrollRectPro::NormalizedPosition(Axis axis) const {
    const Rect view = ViewBounds(), all = ContentBounds();
    const float hidden = all.Size().*axis - view.Size().*axis;
    const float before = view.min.*axis - all.min.*axis;
    if (hidden < aHair) return before > 0 ? 1.0f : 0.0f;
    return before / hidden;
}

void ScrollRectPro::SetNormalizedPosition(Vec2 position) {
    SetNormalizedPosition(position.x, &Vec2::x);
    SetNormalizedPosition(position.y, &Vec2::y);
}

void ScrollRectPro::SetNormalizedPosition(float value, Axis axis) {
    EnsureLayout();
    const Rect view = ViewBounds(), all = ContentBounds();
    const float hidden = all.Size().*axis - view.Size().*axis;
    const float way = view.min.*axis - value * hidden - all.min.*axis;
    if (std::abs(way) <= aHair) return;
    content->position.*axis += way;
    velocity.*axis = 0;
}

float ScrollRectPro::VerticalPosition() const {
    return (content->RealSize().y - node->RealSize().y) * (1 - VerticalNormalizedPosition());
}

bool ScrollRectPro::HasMore() const {
    constexpr float enoughToNotice = 2;
    if (!content) return false;
    const Vec2 hidden = ContentBounds().Size() - ViewBounds().Size();
    return (vertical && hidden.y > enoughToNotice) || (horizontal && hidden.x > enoughToNotice);
}

void ScrollRectPro::SetContentAnchoredPosition(Vec2 position) {
    if (horizontal) content->position.x = position.x;
    if (vertical) content->position.y = position.y;
}

Vec2 ScrollRectPro::OffsetFrom(Vec2 position) const {
    if (movementType == MovementType::Unrestricted) return {};
    const Rect view = ViewBounds(), all = ContentBounds();
    Vec2 offset;
    for (const Axis axis : bothAxes) {
        if (!(axis == &Vec2::x ? horizontal : vertical)) continue;
        const float moved = position.*axis - content->position.*axis;
        const float before = view.min.*axis - all.min.*axis - moved, after = view.max.*axis - all.max.*axis - moved;
        offset.*axis = before < 0 ? before : std::max(after, 0.0f);
    }
    return offset;
}

// ---- fingers and wheels ----

void ScrollRectPro::SetDragging(bool on) {
    if (std::exchange(dragging, on) != on) onDraggingEvent(on);
}

void ScrollRectPro::OnPotentialDrag(Pointer& pointer) {
    finger = pointer.id;
    startDragging = true;
    StopMovement();
    velocities.clear();
}

void ScrollRectPro::LetGo() {
    finger.reset();
    startDragging = false;
    SetDragging(false);
}

// Follows the finger from its first frame on, and not only beyond the threshold from which buttons give up their press.
void ScrollRectPro::OnUpdate(float) {
    if (!finger) return;
    const std::vector<Pointer>& pointers = node->stage.pointers.All();
    const auto pointer = std::ranges::find(pointers, *finger, &Pointer::id);
    if (pointer == pointers.end() || !pointer->isDown) return LetGo();
    if (std::exchange(startDragging, false)) OnBeginScrollDrag(*pointer);
    if (dragging) OnDragScroll(*pointer);
}

void ScrollRectPro::OnBeginScrollDrag(const Pointer& pointer) {
    if (!scrollingEnabled || !content) return;
    dragStart = Viewport().ToStage().Inverse() * pointer.position;
    contentStart = content->position;
    SetDragging(true);
}

// How much less than the finger the content moves beyond its edge.
static float RubberDelta(float offset, float viewSize) {
    return (1 - 1 / (std::abs(offset) * 0.55f / viewSize + 1)) * viewSize * (offset < 0 ? -1.0f : 1.0f);
}

void ScrollRectPro::OnDragScroll(const Pointer& pointer) {
    if (!scrollingEnabled) return;
    Vec2 position = contentStart + Viewport().ToStage().Inverse() * pointer.position - dragStart;
    const Vec2 offset = OffsetFrom(position);
    position = position + offset;
    if (movementType == MovementType::Elastic)
        for (const Axis axis : bothAxes)
            if (offset.*axis != 0) position.*axis -= RubberDelta(offset.*axis, ViewBounds().Size().*axis);
    SetContentAnchoredPosition(position);
}

void ScrollRectPro::OnScroll(Pointer& pointer) {
    if (!content) return;
    EnsureLayout();
    Vec2 way{pointer.scrolled.x, -pointer.scrolled.y};
    const float larger = std::abs(way.x) > std::abs(way.y) ? way.x : way.y;
    if (vertical && !horizontal) way = {0, larger};
    if (horizontal && !vertical) way = {larger, 0};
    const Vec2 position = content->position + way * scrollSensitivity;
    SetContentAnchoredPosition(movementType == MovementType::Clamped ? position + OffsetFrom(position) : position);
}

// ---- movement ----

void ScrollRectPro::OnLateUpdate(float) {
    if (!content) return;
    EnsureLayout();
    KeepPlace();
    const float seconds = node->stage.clock.realSeconds;
    if (!dragging)
        MoveOn(seconds);
    else if (inertia && seconds > 0)
        MeasureVelocity(seconds);
    TellChanges();
    ShowScrollbar(horizontalScrollbar, &Vec2::x);
    ShowScrollbar(verticalScrollbar, &Vec2::y);
}

// A screen that lies on its side shows the content elsewhere, or all of it. Once it stands again, so does the content.
void ScrollRectPro::KeepPlace() {
    const Vec2 screen = node->stage.Root().rect.Size(), view = ViewBounds().Size();
    isAway = !dragging && (isAway || (place.screen != Vec2() && place.screen != screen));
    if (isAway && (place.screen != screen || place.view != view)) return;
    if (std::exchange(isAway, false)) {
        StopMovement();
        SetContentAnchoredPosition(place.position);
    }
    place = {screen, view, content->position};
}

void ScrollRectPro::MoveOn(float seconds) {
    const Vec2 offset = OffsetFrom(content->position);
    if (IsNothing(offset) && IsNothing(velocity)) return;
    Vec2 position = content->position;
    for (const Axis axis : bothAxes) position.*axis = Coast(axis, position.*axis, offset.*axis, seconds);
    if (movementType == MovementType::Clamped) position = position + OffsetFrom(position);
    SetContentAnchoredPosition(position);
}

// One step of a spring that comes to rest without swinging. Returns what is left of the way.
static float Spring(float way, float& speed, float smoothTime, float seconds) {
    const float stiffness = 2 / smoothTime;
    const float fade = std::exp(-stiffness * seconds);
    const float pull = (speed - stiffness * way) * seconds;
    speed = (speed - stiffness * pull) * fade;
    return (way - pull) * fade;
}

float ScrollRectPro::Coast(Axis axis, float position, float offset, float seconds) {
    float& speed = velocity.*axis;
    if (movementType == MovementType::Elastic && std::abs(offset) > aHair) {
        const float left = Spring(offset, speed, elasticity, seconds);
        if (std::abs(speed) < 1) speed = 0;
        return position + offset - (speed == 0 && std::abs(left) < 0.1f ? 0 : left);
    }
    const float before = speed;
    speed *= inertia ? std::pow(decelerationRate, seconds) : 0;
    if (std::abs(speed) < 1) speed = 0;
    if (!inertia) return position;
    return position + (speed - before) / std::log(decelerationRate);  // as far, however long the frames take
}

void ScrollRectPro::MeasureVelocity(float seconds) {
    velocities.push_back((content->position - lastPosition) * (1 / seconds));
    if (velocities.size() > framesOfVelocity) velocities.pop_front();
    const Vec2 sum = std::accumulate(velocities.begin(), velocities.end(), Vec2());
    velocity = sum * (1 / static_cast<float>(velocities.size()));
}

void ScrollRectPro::TellChanges() {
    const Rect view = ViewBounds(), all = ContentBounds();
    if (view == lastView && all == lastContent && content->position == lastPosition) return;
    lastView = view;
    lastContent = all;
    lastPosition = content->position;
    Follow(horizontalScrollbar, &Vec2::x);
    Follow(verticalScrollbar, &Vec2::y);
    onValueChanged(NormalizedPosition());
}

// ---- scrollbars ----

void ScrollRectPro::Follow(const ScrollbarOf& scrollbar, Axis axis) {
    if (!scrollbar.bar) return;
    const float beyond = std::abs(OffsetFrom(content->position).*axis);
    const float share = (lastView.Size().*axis - beyond) / lastContent.Size().*axis;
    scrollbar.bar->Show(NormalizedPosition(axis), std::clamp(share, 0.0f, 1.0f));
}

void ScrollRectPro::ShowScrollbar(const ScrollbarOf& scrollbar, Axis axis) {
    if (!scrollbar.bar || scrollbar.visibility == ScrollbarVisibility::Permanent) return;
    const bool isNeeded = lastContent.Size().*axis > lastView.Size().*axis + aHair;
    Node& bar = *scrollbar.bar->node;
    if (bar.IsSwitchedOn() != isNeeded) bar.SetActive(isNeeded);
    if (scrollbar.visibility != ScrollbarVisibility::AutoHideAndExpandViewport || !viewport) return;
    Rect offsets = viewport->Offsets();
    if (axis == &Vec2::x)
        offsets.min.y = isNeeded ? bar.RealSize().y + scrollbar.spacing : 0;
    else
        offsets.max.x = isNeeded ? -bar.RealSize().x - scrollbar.spacing : 0;
    viewport->SetOffsets(offsets);
}

}  // namespace Kelmo
