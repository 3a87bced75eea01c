#include "cardmission/widgets/fitted_page.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::CardMission {

DESCRIBE(FittedPage, property<&T::page>())
DESCRIBE(WhenWide,
    part<&T::wide, &T::Pose::anchors>("anchors"),
    part<&T::wide, &T::Pose::position>("position"),
    part<&T::wide, &T::Pose::scale>("scale"),
    part<&T::wide, &T::Pose::rotation>("rotation"))

void FittedPage::Fit() {
    const Vec2 screen = node->RealSize();
    if (screen.x <= 0 || screen.y <= 0) return;
    const bool isWide = screen.x > screen.y;
    const Vec2 room = screen / (isWide ? Vec2{1920, 1200} : Vec2{1080, 2400});
    const float scale = std::min(room.x, room.y);
    page->scale = Evenly(scale);
    page->size = screen * (1 / scale);
    for (const Ref<WhenWide>& part : page->GetAllBelow<WhenWide>(false)) part->Place(isWide);
}

void WhenWide::Place(bool isWide) {
    if (!upright) upright = Pose{node->anchors, node->position, node->scale.y, node->rotation.z};
    const Pose& pose = isWide ? wide : *upright;
    node->anchors = pose.anchors;
    node->position = pose.position;
    node->scale = Evenly(pose.scale);
    node->rotation.z = pose.rotation;
}

}  // namespace Kelmo::App::CardMission
