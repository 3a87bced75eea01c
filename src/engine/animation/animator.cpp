#include "engine/animation/animator.h"
#include "engine/objects/console.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace Engine {

DESCRIBE(StateBehaviour)

DESCRIBE(Animator, extends<Component>(), property<&T::animation, &T::speed, &T::inRealTime>())

// ---- what the animation means on this node ----

// Early, since components that are created before this one may already play something.
void Animator::Prepare() {
    data = &node->stage.Shared<Animations>().Get(animation);
    for (const Animation::State& each : data->states)
        for (const Animation::Move& move : each.moves) FindTarget(move);
}

void Animator::FindTarget(const Animation::Move& move) try {
    const Ref<Object> target = TargetOf(move);
    for (const auto& [property, text] : move.values) {
        const auto isIt = [&](const Pose& known) { return known.target == target.Get() && known.property == property; };
        if (property->approach && std::ranges::none_of(pose, isIt))
            pose.push_back({target.Get(), property, property->approach(*target, {text, *node})});
    }
    targets[&move] = target;
} catch (const std::invalid_argument& error) {
    Console::Write({ConsoleKind::Error, "animation " + animation + " on " + node->name + ": " + error.what()});
}

Ref<Object> Animator::TargetOf(const Animation::Move& move) const {
    const Ref<Node> found = move.node == "this" ? Ref<Node>(*node) : node->Find(move.node);
    if (!found) throw std::invalid_argument("there is no node " + move.node);
    if (!move.component) return found;
    for (const Ref<Component>& component : found->Components())
        if (&component->Class() == move.component) return component;
    throw std::invalid_argument(move.node + " has no " + std::string(move.component->name));
}

StateBehaviour& Animator::Made(const Animation::Behaviour& behaviour) {
    Ref<StateBehaviour>& made = behaviours[&behaviour];
    if (!made) {
        const Ref<Object> object = behaviour.type->make();
        made = {dynamic_cast<StateBehaviour*>(object.Get()), object.Block()};
        for (const auto& [property, text] : behaviour.values) property->set(*made, {text, *node});
    }
    return *made;
}

std::vector<Ref<StateBehaviour>> Animator::Behaviours() {
    std::vector<Ref<StateBehaviour>> all;
    for (const Animation::State& each : data->states)
        for (const Animation::Behaviour& behaviour : each.behaviours) all.push_back(Made(behaviour));
    return all;
}

// ---- states ----

float Animator::StateSeconds() const {
    float seconds = 0;
    if (state)
        for (const Animation::Move& move : state->moves) seconds = std::max(seconds, move.at + move.seconds);
    return seconds;
}

void Animator::OnEnabled() {
    if (!state) Begin();
}

void Animator::OnDisabled() {
    state = nullptr;
    sequence = nullptr;
    whenOver = nullptr;
}

void Animator::OnUpdate(float) {
    Decide();
    if (!state) return;
    for (const Animation::Behaviour& behaviour : state->behaviours) Made(behaviour).OnUpdate(*this);
}

void Animator::Begin() {
    if (!data->states.empty()) Enter(data->states.front());
}

void Animator::Play(const std::string& name, std::function<void()> call) {
    if (const Animation::State* found = data->Find(name)) return Enter(*found, std::move(call));
    Animate(EndsWhen::SwitchedOff).WhenDone([this, name, call = std::move(call)] {
        if (call) call();
        over(name);
    });
}

void Animator::Enter(const Animation::State& next, std::function<void()> call) {
    left = {StateSeconds(), Progress()};
    if (sequence) sequence->Stop();
    if (state)
        for (const Animation::Behaviour& behaviour : state->behaviours) Made(behaviour).OnExit(*this);
    state = &next;
    sequence = Animate(EndsWhen::SwitchedOff);
    if (inRealTime) sequence->InRealTime();
    Fill(*sequence);
    for (const Animation::Behaviour& behaviour : next.behaviours) Made(behaviour).OnEnter(*this);
    if (const auto overtaken = std::exchange(whenOver, std::move(call))) overtaken();
}

static Tween TweenOf(const Animation::Move& move, const Assignment& value, const Weak<Object>& target,
                     Node& scope) {
    const Member& property = *value.property;
    const Setting setting{value.text, scope};
    if (!property.approach)
        return [=, &property] {
            if (target.Get()) property.set(*target.Get(), setting);
        };
    auto apply = [=, &property, approach = std::function<void(float)>()](float progress) mutable {
        if (!target.Get()) return;
        if (!approach) approach = property.approach(*target.Get(), setting);
        approach(progress);
    };
    return {move.seconds, std::move(apply), move.ease};
}

void Animator::Fill(Sequence& steps) {
    for (const Animation::Move& move : state->moves)
        if (const auto target = targets.find(&move); target != targets.end())
            for (const Assignment& value : move.values)
                steps.Insert(move.at, TweenOf(move, value, target->second, *node));
    if (const Ref<ClipPlayer> player = node->Get<ClipPlayer>())
        if (std::optional<Tween> clip = player->ClipOf(*state)) steps.Insert(0, std::move(*clip));
    for (const Animation::Call& call : state->calls) steps.Insert(call.at, [this, &call] { Call(call); });
    steps.Repeat(state->loops ? endless : 1).WhenDone([this] { End(); });
    steps.speed = state->speed * speed;
}

void Animator::Call(const Animation::Call& call) {
    for (const Ref<Component>& component : node->Components())
        for (const Member& member : component->Class().members)
            if (member.role == Role::Action && member.name == call.method) return member.handle(*component, call.text);
    const std::string where = "animation " + animation + " on " + node->name;
    Console::Write({ConsoleKind::Error, where + ": there is no action " + call.method});
}

void Animator::End() {
    const Animation::State& ended = *state;
    sequence = nullptr;
    if (const auto call = std::exchange(whenOver, {})) call();
    over(ended.name);
    if (sequence || state != &ended) return;  // they have played another one
    const auto onward = std::ranges::find_if(ended.ways, [](const auto& way) { return way.conditions.empty(); });
    if (onward != ended.ways.end()) Follow(*onward);
}

// ---- triggers and values ----

void Animator::SetTrigger(const std::string& name) {
    if (!data->parameters.contains(name)) return Play(name);
    triggers.insert(name);
}

float Animator::Value(const std::string& name, float unset) const {
    const auto found = values.find(name);
    return found == values.end() ? unset : found->second;
}

// A way from anywhere leads back to the present state only by a trigger, as a bool would open it for ever.
bool Animator::IsOpen(const Animation::Way& way) const {
    const auto isTriggered = [this](const auto& condition) { return triggers.contains(condition.parameter); };
    const auto holds = [&](const Animation::Condition& condition) {
        const auto value = static_cast<int>(Value(condition.parameter));
        return condition.value ? value == *condition.value : value != 0 || isTriggered(condition);
    };
    return !way.conditions.empty() && std::ranges::all_of(way.conditions, holds) &&
           (way.state != state->name || std::ranges::any_of(way.conditions, isTriggered));
}

void Animator::Decide() {
    if (!state) return;
    for (const auto* ways : {&data->anywhere.ways, &state->ways})
        for (const Animation::Way& way : *ways)
            if (IsOpen(way)) return Follow(way);
}

void Animator::Follow(const Animation::Way& way) {
    for (const Animation::Condition& condition : way.conditions) triggers.erase(condition.parameter);
    Enter(*data->Find(way.state));
}

void Animator::SetSpeed(float value) {
    speed = value;
    if (sequence) sequence->speed = state->speed * speed;
}

void Animator::Update(float seconds) {
    Decide();
    if (sequence) sequence->Skip(seconds);
}

void Animator::Reset() {
    triggers.clear();
    values.clear();
    if (sequence) sequence->Stop();
    for (const Pose& each : pose) each.back(0);
    Begin();
}

}  // namespace Engine
