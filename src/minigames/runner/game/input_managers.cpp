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
    if (finger.isDown) return SwipeType::None;

    const Vec2 way = (finger.position - finger.pressedAt) * node->stage.screen.PixelsPerUnit();
    if (std::max(std::abs(way.x), std::abs(way.y)) <= _dragDistance) {
        SmartLogger::GetLogger<TouchInputManager>().Debug("Tap");
        return SwipeType::None;
    }
    if (std::abs(way.x) > std::abs(way.y)) return way.x > 0 ? SwipeType::RightSwipe : SwipeType::LeftSwipe;
    return way.y > 0 ? SwipeType::UpSwipe : SwipeType::DownSwipe;
}

}  // namespace Kelmo::Runner
