/*
 * Shows a single breathing firefly when the model arrives and adds one with each tap. The first
 * tap also sets the waiting firefly in motion. Each new firefly starts where the last one is and
 * then becomes the last one itself, so lastSpawnedQ links one tap to the next.
 */
#include "ui/fun_loader/fun_loader_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(FunLoaderScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(FunLoaderScreen,
    child<&T::listBuilder>("fireflies"),
    property<&T::minAngleDifference, &T::sizeWhileAlone>(),
    applies<&T::ApplyModel>())

Ref<Route> FunLoaderScreenModel::Route() {
    const auto route = Make<Kelmo::Route>(Type);
    route->model = Make<FunLoaderScreenModel>();
    return route;
}

void FunLoaderScreen::SpawnInitialQ() {
    // A model that is applied again adds nothing, since lastSpawnedQ is not cleared after the
    // first time.
    if (lastSpawnedQ) return;
    lastSpawnedQ = initialQ = listBuilder->Resolve<FunLoaderQ>(0);
    // Keeps the template's size for the launch and puts the larger or smaller waiting size in its
    // place.
    usualSize = std::exchange(initialQ->node->size, sizeWhileAlone);
    initialQ->StartBreathingTween();
}

void FunLoaderScreen::OnClick() {
    // Comes before SpawnQ, which needs the velocity that the launch gives. Later taps skip this,
    // as the launch empties initialQ.
    if (initialQ) LaunchInitialQ();
    if (lastSpawnedQ) SpawnQ();
}

void FunLoaderScreen::LaunchInitialQ() {
    const Ref<FunLoaderQ> q = std::exchange(initialQ, nullptr);
    q->StopBreathingTween();
    q->node->size = usualSize;
    q->ApplyRandomForceAndDirection();
    q->ApplyRandomRotation();
    q->Blink();
}

// Towards where the new one was made, unless the last one flies that way itself.
Vec3 FunLoaderScreen::DirectionFor(const FunLoaderQ& q) const {
    const Vec3 direction = (q.node->StagePosition() - lastSpawnedQ->node->StagePosition()).Normalized();
    const Vec3 ofLast = lastSpawnedQ->GetRigidbody2D().Velocity().Normalized();
    // A zero vector has no direction. The angle then counts as 0, which is below the minimum of
    // 30, so a random turn is taken.
    const bool hasAngle = direction != Vec3() && ofLast != Vec3();
    // Rounding can bring the dot product just above 1, for which acos gives no number.
    const float angle = hasAngle ? Degrees(std::acos(std::clamp(Dot(direction, ofLast), -1.0f, 1.0f))) : 0;
    return angle < minAngleDifference ? RandomTurn() * ofLast : direction;
}

void FunLoaderScreen::SpawnQ() {
    const Ref<FunLoaderQ> q = listBuilder->Resolve<FunLoaderQ>();
    // Has to be worked out before the firefly is moved: afterwards both stand at the same place
    // and their difference is zero.
    const Vec3 direction = DirectionFor(*q);
    q->SetSpawnPosition(lastSpawnedQ->node->StagePosition());
    q->GetRigidbody2D().SetVelocity(direction * q->GetForce());
    q->ApplyRandomRotation();
    q->Blink();
    q->ApplyRandomColor();
    lastSpawnedQ = q;
}

}  // namespace Kelmo
