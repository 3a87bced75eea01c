#include "cardmission/widgets/card_table.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::CardMission {

DESCRIBE(CardTable,
    child<&T::panelImage>(), child<&T::pattern>(), child<&T::band>(), child<&T::bandEdge>(), child<&T::title>("Title"))

void CardTable::Paint(const SkinModel& skin) {
    panelImage->color = skin.panel;
    pattern->color = skin.track.WithAlpha(0.55f);
    band->color = skin.button;
    bandEdge->color = skin.bevel;
    title->color = skin.button_text;
}

}  // namespace Kelmo::App::CardMission
