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

void TouchInputManager::OnStarted() { _dragDistance = std::floor(node->stage.screen.pixels.y * 5 / 100); }

SwipeType TouchInputManager::ProcessInput() {
    const auto touches = [](const Pointer& pointer) { return pointer.isDown || pointer.wentUp; };
    const std::vector<Pointer>& pointers = node->stage.pointers.All();
    if (std::ranges::count_if(pointers, touches) != 1) return SwipeType::None;
    const Pointer& finger = *std::ranges::find_if(pointers, touches);
    if (finger.wentDown) start = finger.pressedAt, last = SwipeType::None;

    const Vec2 way = (finger.position - start) * node->stage.screen.PixelsPerUnit();
    const SwipeType swipe = last == SwipeType::None ? SwipeAlong(way, _dragDistance) : SwipeAfterBend(way);
    if (swipe != SwipeType::None) last = swipe;
    if (swipe != SwipeType::None || GoesOn(way)) start = finger.position;
    if (finger.wentUp && last == SwipeType::None) SmartLogger::GetLogger<TouchInputManager>().Debug("Tap");
    return swipe;
}

SwipeType TouchInputManager::SwipeAlong(Vec2 way, float least) {
    if (std::max(std::abs(way.x), std::abs(way.y)) <= least) return SwipeType::None;
    if (std::abs(way.x) > std::abs(way.y)) return way.x > 0 ? SwipeType::RightSwipe : SwipeType::LeftSwipe;
    return way.y > 0 ? SwipeType::UpSwipe : SwipeType::DownSwipe;
}

// Whether the finger is still about its last swipe.
bool TouchInputManager::GoesOn(Vec2 way) const {
    const bool isUpright = last == SwipeType::UpSwipe || last == SwipeType::DownSwipe;
    return last != SwipeType::None && std::abs(isUpright ? way.y : way.x) > _dragDistance;
}

SwipeType TouchInputManager::SwipeAfterBend(Vec2 way) const {
    return GoesOn(way) ? SwipeType::None : SwipeAlong(way, 2 * _dragDistance);
}

}  // namespace Kelmo::Runner
