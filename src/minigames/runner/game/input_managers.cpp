#include "minigames/runner/game/input_managers.h"

#include "core/smart_logger.h"
#include "engine/scene/game_keys.h"

namespace Kelmo::Runner {

DESCRIBE(InputManager)
DESCRIBE(KeyboardInputManager, extends<InputManager>())
DESCRIBE(TouchInputManager, extends<InputManager>())

SwipeType KeyboardInputManager::ProcessInput() {
    static constexpr std::pair<GameKey, SwipeType> swipes[] = {
        {GameKey::Left, SwipeType::LeftSwipe}, {GameKey::Right, SwipeType::RightSwipe},
        {GameKey::Up, SwipeType::UpSwipe},     {GameKey::Space, SwipeType::UpSwipe},
        {GameKey::Down, SwipeType::DownSwipe},
    };
    const GameKeys& keys = node->stage.Shared<GameKeys>();
    for (const auto& [key, swipe] : swipes)
        if (keys.WentDown(key)) return swipe;
    return SwipeType::None;
}

static bool GoesUpright(SwipeType swipe) { return swipe == SwipeType::UpSwipe || swipe == SwipeType::DownSwipe; }

void TouchInputManager::OnStarted() { _dragDistance = std::floor(node->stage.screen.pixels.y * 5 / 100); }

SwipeType TouchInputManager::ProcessInput() {
    if (secondHalf != SwipeType::None) return std::exchange(secondHalf, SwipeType::None);
    const auto touches = [](const Pointer& pointer) { return pointer.isDown || pointer.wentUp; };
    const std::vector<Pointer>& pointers = node->stage.pointers.All();
    if (std::ranges::count_if(pointers, touches) != 1) return SwipeType::None;
    const Pointer& finger = *std::ranges::find_if(pointers, touches);
    if (finger.wentDown) way = {finger.pressedAt};
    way.push_back(finger.position);
    if (finger.isDown) return SwipeType::None;

    const Vec2 bend = Bend(finger.position);
    const SwipeType first = SwipeAlong(bend - finger.pressedAt, 2 * _dragDistance);
    const SwipeType second = SwipeAlong(finger.position - bend, 2 * _dragDistance);
    if (first != SwipeType::None && second != SwipeType::None && GoesUpright(first) != GoesUpright(second)) {
        secondHalf = second;
        return first;
    }
    const SwipeType swipe = SwipeAlong(finger.position - finger.pressedAt, _dragDistance);
    if (swipe == SwipeType::None) SmartLogger::GetLogger<TouchInputManager>().Debug("Tap");
    return swipe;
}

SwipeType TouchInputManager::SwipeAlong(Vec2 units, float least) const {
    const Vec2 pixels = units * node->stage.screen.PixelsPerUnit();
    if (std::max(std::abs(pixels.x), std::abs(pixels.y)) <= least) return SwipeType::None;
    if (std::abs(pixels.x) > std::abs(pixels.y)) return pixels.x > 0 ? SwipeType::RightSwipe : SwipeType::LeftSwipe;
    return pixels.y > 0 ? SwipeType::UpSwipe : SwipeType::DownSwipe;
}

// Where its way was furthest from a straight one.
Vec2 TouchInputManager::Bend(Vec2 end) const {
    const Vec2 straight = end - way.front();
    return *std::ranges::max_element(way, {}, [&](Vec2 place) {
        const Vec2 gone = place - way.front();
        return std::abs(gone.x * straight.y - gone.y * straight.x);
    });
}

}  // namespace Kelmo::Runner
