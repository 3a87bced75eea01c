// Between two rounds: the next subject, and the time until it begins.
#pragma once

#include "battle/live/header/live_screen.h"
#include "battle/live/room/room_models.h"
#include "core/i18n/babel.h"
#include "ui/buttons/command_buttons.h"
#include "ui/images/content_image.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo::App::LiveBattle {

class LiveBattle_CountDown : public LiveScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<BaseRoomModel>&);
    void ResetImageRotationForTest() { skinImageContainer->rotation = {}; }

private:
    void AfterAwake() override;

    Ref<SkinSetData> skins;
    Ref<Babel> babel;
    Ref<RoomModel> roomModel;

    Ref<Text> headerText;
    Ref<CommandButton> closeButton;
    Ref<Node> skinImageContainer;
    Ref<Picture> skinImage, disc;
    Ref<ContentImage> subjectIcon;
};

}  // namespace Kelmo::App::LiveBattle
