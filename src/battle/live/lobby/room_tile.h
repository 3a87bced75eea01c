// A room in the lobby: its subject, how many play there and for how much.
#pragma once

#include "battle/live/room/room_models.h"
#include "core/i18n/babel.h"
#include "ui/buttons/bevel_button.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/buttons/kelmo_content.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::LiveBattle {

class LiveBattleRoomItem : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<RoomItemModel>&);
    void ResetImageRotation() { subjectBackground->node->rotation = {}; }

private:
    void AfterAwake() override;

    Ref<Babel> babel;
    Ref<SkinSetData> skins;

    Ref<Text> numberOfPlayers;
    Ref<KelmoContent> coinBubble;
    Ref<ContentImage> subjectIcon;
    Ref<Picture> subjectBackground, disc;
    Ref<Node> chevron, lock;
    int maxNumberOfPlayers = 23;
};

}  // namespace Kelmo::App::LiveBattle
