#include "tools/examples/runner_test_script.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::TDD {

DESCRIBE(ThreeWayQTestScript,
    property<&T::SwipeExample, &T::QActions, &T::MainTimeline, &T::kelmo, &T::Movetime>(),
    action<&T::ResumeMainTimeline, &T::pauseforswipe, &T::QAction, &T::MoveTo>())

struct ThreeWayQTestScript::Direction {
    Key key;
    float step;  // along x
    const char *action, *example, *swipe;

    static const Direction left, right, up, down;
};

static constexpr float laneWidth = 5.5f;
constexpr ThreeWayQTestScript::Direction
    ThreeWayQTestScript::Direction::left{Key::Left, -laneWidth, "leftkey", "DidLeft", "Left Swipe"},
    ThreeWayQTestScript::Direction::right{Key::Right, laneWidth, "rightkey", "DidRight", "Right Swipe"},
    ThreeWayQTestScript::Direction::up{Key::Up, 0, "upkey", "DidUp", "Up Swipe"},
    ThreeWayQTestScript::Direction::down{Key::Down, 0, "downkey", "DidDown", "Down Swipe"};

void ThreeWayQTestScript::OnStarted() {
    dragDistance = std::floor(node->stage.screen.pixels.y / 10);
    SwipeExample->SetBool("IsFirstRun", true);  // until the first swipe
}

void ThreeWayQTestScript::OnUpdate(float) {
    for (const Direction& direction : {Direction::left, Direction::right, Direction::up, Direction::down})
        if (node->stage.keyboard.WentDown(direction.key) && !(isMoving && direction.step != 0)) Go(direction);
    FollowFinger();
}

void ThreeWayQTestScript::FollowFinger() {
    const std::vector<Pointer>& fingers = node->stage.pointers.All();
    const auto lifted = std::ranges::find_if(fingers, &Pointer::wentUp);
    if (lifted == fingers.end() || std::ranges::any_of(fingers, &Pointer::isDown)) return;
    WhenLifted((lifted->position - lifted->pressedAt) * node->stage.screen.PixelsPerUnit());
}

void ThreeWayQTestScript::WhenLifted(Vec2 way) {
    const float across = std::abs(way.x), along = std::abs(way.y);
    if (across <= dragDistance && along <= dragDistance) {
        Console::Write({ConsoleKind::Plain, "Tap"});
        const Node* scene = node;
        while (scene->Parent() != &node->stage.Root()) scene = scene->Parent();
        return node->stage.scenes.Load(scene->name);
    }
    const Direction& direction = across > along ? (way.x > 0 ? Direction::right : Direction::left)
                                                : (way.y > 0 ? Direction::up : Direction::down);
    Console::Write({ConsoleKind::Plain, direction.swipe});
    Go(direction);
}

void ThreeWayQTestScript::Go(const Direction& direction) {
    if (direction.step != 0) Start(MoveOverSeconds(kelmo, kelmo->position.x + direction.step, Movetime));
    QActions->SetTrigger(direction.action);
    SwipeExample->SetBool("IsFirstRun", false);
    SwipeExample->SetTrigger(direction.example);
}

Routine ThreeWayQTestScript::MoveOverSeconds(Ref<Node> object, float endX, float seconds) {
    isMoving = true;
    const float startX = object->position.x;
    for (float elapsed = 0; elapsed < seconds; co_await NextFrame()) {
        object->position.x = std::lerp(startX, endX, elapsed / seconds);
        elapsed += node->stage.clock.seconds;
    }
    object->position.x = endX;
    isMoving = false;
}

void ThreeWayQTestScript::pauseforswipe(const std::string& whatTrigger) {
    if (SwipeExample->Value("IsFirstRun") == 0) return;
    node->Get<Animator>()->SetEnabled(false);
    SwipeExample->SetEnabled(true);
    SwipeExample->SetTrigger(whatTrigger);
}

}  // namespace Kelmo::TDD
