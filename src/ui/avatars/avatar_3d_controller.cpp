/*
 * Asks the selector for an avatar, puts the arriving figure in place, starts its animation and
 * then tells the caller. From there the rotation takes over: a turn of 160 degrees, a wait, then
 * an endless spin, which the input rotator interrupts and its end starts waiting for again.
 * Requests are numbered so that late answers can be told apart, and all turning goes through one
 * shared sequence.
 */
#include "ui/avatars/avatar_3d_controller.h"
#include "core/signals/avatar_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(Avatar3DController, property<&T::selector, &T::inputRotator, &T::fullRotationTime>())

void Avatar3DController::AfterAwake() {
    if (!inputRotator) return;
    inputRotator->StartInputRotation.Add(*this, [this] { StopRotation(); });
    inputRotator->EndInputRotation.Add(*this, [this] { RotateLater(); });
}

void Avatar3DController::OnEnabled() { bus->Publish(Signals3DEssentials::cmd_avatar_ready_to_load); }

// ---- which avatar ----

void Avatar3DController::SetAvatar(const std::string& avatar, Callback done, const Ref<Node>& parent,
                                   EAvatarAnimation defaultAnimation) {
    Load({avatar, parent, defaultAnimation}, std::move(done));
}

void Avatar3DController::SetAvatarOrDefault(const std::string& avatar, Callback done, const Ref<Node>& parent,
                                            EAvatarAnimation defaultAnimation) {
    Load({avatar, parent, defaultAnimation, true}, std::move(done));
}

// Stops the turning and takes the target from the rotator first, because the selector removes the
// present figure at once.
void Avatar3DController::Load(Request request, Callback done) {
    StopRotation();
    if (inputRotator) inputRotator->SetRotatingTarget(nullptr);
    callback = std::move(done);
    request.number = ++latestRequest;
    selector->LoadAsset(request.avatar,
                        Guarded(*this, [this, request](const Ref<Node>& made) { Show(request, made); }));
}

void Avatar3DController::Show(const Request& request, const Ref<Node>& instance) {
    const bool isLatest = request.number == latestRequest;
    logger->Info("Avatar {0} loaded", request.avatar);
    if (!instance) {
        logger->Error("Avatar is null");
        // The callback has not been used up yet, so it goes along to the default avatar. That
        // request has no fallback of its own, so a default that fails ends here instead of asking
        // for itself for ever.
        if (isLatest && request.fallsBack)
            SetAvatar(AssetAddressSelector::defaultAvatar, callback, request.parent, request.defaultAnimation);
        return;
    }
    // The selector does not keep an overtaken figure, so it has to be destroyed here.
    if (!isLatest) return instance->DestroyNow();
    activeAvatar = instance;
    animator = instance->Get<CharacterAnimatorComponent>();
    if (request.parent) SetParent(*instance, *request.parent);
    SetAnimation(request.defaultAnimation);
    // Emptied before the call, so that a callback which asks for another avatar does not lose the
    // new one. It runs last, and may therefore change the scale that SetParent has reset.
    if (const Callback done = std::exchange(callback, {})) done(instance);
}

void Avatar3DController::SetParent(Node& avatar, Node& parent) {
    avatar.SetParent(parent);
    avatar.SetLocalPosition({});
    avatar.rotation = {};
    avatar.scale = {1, 1, 1};
}

void Avatar3DController::UnloadAvatar() {
    EnableRotation(false);
    selector->UnloadCachedAsset();
    // Makes a figure that is still loading count as overtaken, so Show destroys it.
    ++latestRequest;
    activeAvatar = nullptr;
}

void Avatar3DController::SetAnimation(EAvatarAnimation animation) {
    if (animator) animator->SetAnimation(animation);
}

// ---- rotation ----

static Tween TurnAboutOwnAxis(Node& avatar, float degrees, float seconds, Ease ease) {
    // Multiplies the angle rather than blending two rotations: a full turn ends where it began,
    // and a blend between equal ends would not move. At progress 0.5 of 360 it stands at 180.
    const auto turned = [degrees](Quaternion start, float progress) {
        return start * Quaternion::About(way::up, degrees * progress);
    };
    return Change<&Node::LocalRotation, &Node::SetLocalRotation>(avatar, seconds, std::move(ease), turned);
}

void Avatar3DController::EnableRotation(bool enable) {
    StopRotation();
    if (!inputRotator) return;
    inputRotator->SetEnabled(enable);
    enable ? PlayRotationAnimation() : inputRotator->SetRotatingTarget(nullptr);
}

// The rotator receives the figure only when the turn is done.
void Avatar3DController::PlayRotationAnimation() {
    if (!activeAvatar) return;
    activeAvatar->SetStageRotation({});
    NextRotation().Append(TurnAboutOwnAxis(*activeAvatar, 160, 0.8f, ease::OutQuad)).WhenDone([this] {
        inputRotator->SetRotatingTarget(activeAvatar);
        RotateLater();
    });
}

// Uses the rotator unchecked, since it is reached only from the rotator's own signal or after
// EnableRotation has checked for one.
void Avatar3DController::RotateLater() {
    if (!inputRotator->IsEnabled()) return;
    NextRotation().Wait(DelayBeforeRotation).WhenDone([this] { StartEndlessRotation(); });
}

// At the preset 14 seconds a round, this is about 25.7 degrees a second.
Ref<Sequence> Avatar3DController::StartEndlessRotation() {
    if (!inputRotator || !inputRotator->IsEnabled() || !activeAvatar) return {};
    return NextRotation().Append(TurnAboutOwnAxis(*activeAvatar, 360, fullRotationTime, ease::Linear)).Repeat();
}

void Avatar3DController::SetRotation(float x, float y, float z, std::function<void()> onCompleteCallback) {
    if (!activeAvatar) return;
    const Quaternion goal = Quaternion::FromEuler({x, y, z});
    NextRotation()
        .Append(To<&Node::StageRotation, &Node::SetStageRotation>(*activeAvatar, goal, 0.2f, ease::Linear))
        .WhenDone(std::move(onCompleteCallback));
}

// Ends the former sequence before making the next, so that two never write the rotation at the
// same time.
Sequence& Avatar3DController::NextRotation() {
    StopRotation();
    rotateTween = Animate();
    return *rotateTween;
}

void Avatar3DController::StopRotation() { SafeKill(rotateTween, false); }

}  // namespace Kelmo
