// What a player's tile says: place, face, name, how it has answered, and its points or coins.
#pragma once

#include "battle/live/room/player_models.h"
#include "engine/text/text.h"
#include "ui/buttons/kelmo_content.h"
#include "ui/images/content_image.h"
#include "ui/images/image_set.h"
#include "ui/skins/segment_colors.h"

namespace Kelmo::App::LiveBattle {

class LiveBattlePlayerDisplay : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<PlayerModel>&, int place);
    void TellOfAnswer();        // by its sound
    void SetPlace(int place);   // from 0
    void SetPoints(int coins, int points, bool disconnected);
    void SetTileColors(Color background, Color text);
    void SetIsFirst(bool isFirst) { firstMark->SetActive(isFirst); }
    bool isCurrentPlayer() const { return player && player->id == currentPlayerId; }

    Ref<PlayerModel> player;
    int coins = 0, points = 0;  // as shown, which lags behind during a count

private:
    void OnDisabled() override { ShowSides(false); }
    void OnCurrentPlayerId(const std::string& id);
    void ShowCoins();
    void ShowLead();
    void ShowSides(bool coinsInPlaceOfPoints);
    void SetStateSprite(bool disconnected);
    void Paint();

    Ref<IImageSetManager> images;
    Ref<ISegmentationProvider> segmentation;
    Ref<KelmoColors> colors;

    Ref<Text> number, name, xp, xpUnit;
    Ref<KelmoContent> coinsText;
    Ref<ContentImage> avatar;
    Ref<Picture> background, stateDisc, stateImage;
    Ref<Node> rim, trophy, shimmer, firstMark, robotThinking, humanThinking, humanDisconnected, xpContainer;
    Color correctColor, wrongColor;
    SegmentedKelmoColor normalBackground, normalText, activeBackground, activeText, robotBackground, robotText;

    std::string currentPlayerId;
    int place = 0;
};

}  // namespace Kelmo::App::LiveBattle
