#include "battle/live/play/countdown_screen.h"

#include "battle/live/room/live_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::LiveBattle {

DESCRIBE(LiveBattle_CountDown,
    inject<&T::skins, &T::babel, &T::roomModel>(),
    child<&T::headerText>(), child<&T::closeButton>(), child<&T::skinImageContainer>("subject"),
    child<&T::skinImage>("square"), child<&T::disc>(), child<&T::subjectIcon>("picture"),
    applies<&T::ApplyModel>())

void LiveBattle_CountDown::AfterAwake() {
    closeButton->SetCommand(SignalsLiveBattle::cmd_LiveBattle_LeaveRoomModal_Open);
    Lean(*skinImageContainer);
}

void LiveBattle_CountDown::ApplyModel(const Ref<BaseRoomModel>& room) {
    headerText->text = babel->GetText("Get ready for the next round !");
    const Ref<SkinModel> skin = skins->NameToSkin(room->skin_code);
    skinImage->color = skin->button;
    disc->color = skin->panel;
    subjectIcon->ApplyModel(room->image_url);
    bus->Publish(TimeBarSignals::cmd_ApplyModel,
                 LiveBattle_TimeBarModel{.seconds_left = roomModel->seconds_left,
                                         .total_seconds = roomModel->total_seconds,
                                         .threeSecRemainingSignal = TimeBarSignals::cmd_Countdown_Depleted,
                                         .shouldReactTo3SecLeft = true});
}

}  // namespace Kelmo::App::LiveBattle
