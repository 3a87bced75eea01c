#include "cardmission/widgets/fitted_page.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::CardMission {

DESCRIBE(FittedPage, property<&T::page>())

void FittedPage::Fit() {
    const Vec2 screen = node->RealSize();
    if (screen.x <= 0 || screen.y <= 0) return;
    const Vec2 room = screen / (WideScreen::Is(*node) ? Vec2{1920, 1200} : Vec2{1080, 2400});
    const float scale = std::min(room.x, room.y);
    page->scale = Evenly(scale);
    page->size = screen * (1 / scale);
}

}  // namespace Kelmo::App::CardMission
