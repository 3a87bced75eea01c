#include "battle/live/lobby/room_tile.h"

#include "battle/live/header/live_screen.h"
#include "battle/live/room/live_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::LiveBattle {

DESCRIBE(LiveBattleRoomItem,
    inject<&T::babel, &T::skins>(),
    child<&T::numberOfPlayers>("NumberOfPlayers"), child<&T::coinBubble>(), child<&T::subjectIcon>("picture"),
    child<&T::subjectBackground>("subject"), child<&T::disc>(), child<&T::chevron>(), child<&T::lock>(),
    property<&T::maxNumberOfPlayers>())

void LiveBattleRoomItem::AfterAwake() { Lean(*subjectBackground->node); }

void LiveBattleRoomItem::ApplyModel(const Ref<RoomItemModel>& room) {
    const bool isOpen = room->may_join = room->players_count < maxNumberOfPlayers;
    if (!room->image_url.empty()) subjectIcon->ApplyModel(room->image_url);
    numberOfPlayers->text = isOpen ? babel->GetText("{0} Players", room->players_count) : babel->GetText("Full");
    coinBubble->ApplyModel(std::to_string(room->coins));

    const Ref<SkinModel> skin = skins->NameToSkin(room->skin_code);
    subjectBackground->color = skin->button.WithAlpha(isOpen ? 1 : 0.5f);
    disc->color = skin->panel;
    chevron->SetActive(isOpen);
    lock->SetActive(!isOpen);
    node->Get<BevelButton>()->SetInteractable(isOpen);

    node->Get<KelmoButtonContent>()->ApplyModel(ButtonFor("", SignalsLiveBattle::cmd_LiveBattle_Start, room));
}

}  // namespace Kelmo::App::LiveBattle
