#include "battle/live/leaderboard/player_display.h"

#include "battle/live/room/live_signals.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::LiveBattle {

DESCRIBE(LiveBattlePlayerDisplay,
    inject<&T::images, &T::segmentation, &T::colors>(),
    child<&T::number>("Number"), child<&T::name>("Name"), child<&T::xp>("Xp"), child<&T::coinsText>("Coins"),
    child<&T::avatar>("face"), child<&T::xpUnit>(), child<&T::background>(), child<&T::stateDisc>(),
    child<&T::stateImage>(), child<&T::rim>(), child<&T::trophy>(), child<&T::shimmer>(), child<&T::firstMark>(),
    child<&T::robotThinking>(), child<&T::humanThinking>(), child<&T::humanDisconnected>(), child<&T::xpContainer>(),
    property<&T::correctColor, &T::wrongColor, &T::normalBackground, &T::normalText>(),
    property<&T::activeBackground, &T::activeText, &T::robotBackground, &T::robotText>(),
    on<&T::OnCurrentPlayerId>(SignalsLiveBattle::model_Current_Player_Id),
    on<&T::ShowCoins>(JackpotSignals::cmd_jackpot_coin_shower))

void LiveBattlePlayerDisplay::TellOfAnswer() {
    if (!isCurrentPlayer()) return bus->Publish(SignalsLiveBattle::cmd_Player_Other_Answered, player->state);
    if (player->is_first)
        bus->Publish(AudioSignals::cmd_Sfx_Play, SignalsLiveBattleAudio::sfx_Leaderboard_Tile_Player_Answer_Fastest);
}

void LiveBattlePlayerDisplay::ApplyModel(const Ref<PlayerModel>& shown, int at) {
    player = shown;
    name->text = player->display_name;
    avatar->ApplyModel(player->avatar_url);
    SetPlace(at);
    SetPoints(player->coins, player->points, player->IsDisconnected());
    Paint();
    ShowSides(false);
}

void LiveBattlePlayerDisplay::OnCurrentPlayerId(const std::string& id) {
    if (std::exchange(currentPlayerId, id) != id && player) ApplyModel(player, place);
}

void LiveBattlePlayerDisplay::SetPlace(int at) {
    place = at;
    number->text = std::to_string(place + 1);
    ShowLead();
}

// Before the first points, the first place only says whose name begins with an A.
void LiveBattlePlayerDisplay::ShowLead() {
    const bool leads = place == 0 && points > 0;
    number->node->SetActive(!leads);
    trophy->SetActive(leads);
}

void LiveBattlePlayerDisplay::SetPoints(int coinsNow, int pointsNow, bool disconnected) {
    xp->text = std::to_string(points = pointsNow);
    coinsText->ApplyModel(std::to_string(coins = coinsNow));
    ShowLead();
    SetStateSprite(disconnected);
    SetIsFirst(player->is_first);
}

void LiveBattlePlayerDisplay::SetStateSprite(bool disconnected) {
    const std::string_view state = disconnected ? State::Hidden : player->state;
    const bool isRight = state == State::AnsweredCorrect, hasAnswered = isRight || state == State::AnsweredWrong;
    const bool thinks = state == State::Thinking;
    stateDisc->node->SetActive(disconnected || hasAnswered || thinks);
    humanDisconnected->SetActive(disconnected);
    robotThinking->SetActive(thinks && player->is_bot);
    humanThinking->SetActive(thinks && !player->is_bot);
    stateImage->node->SetActive(hasAnswered);
    stateImage->sprite = (*images)[isRight ? ImagesEnum::CorrectvinkChunky : ImagesEnum::XClose];
    stateImage->color = isRight ? correctColor : wrongColor;
}

// ---- colours ----

void LiveBattlePlayerDisplay::Paint() {
    const bool isOwn = isCurrentPlayer(), isRobot = player->is_bot;
    const auto colorOf = [this](const SegmentedKelmoColor& color) {
        return color.GetKelmoColor(*segmentation, *colors);
    };
    SetTileColors(colorOf(isOwn ? activeBackground : isRobot ? robotBackground : normalBackground),
                  colorOf(isOwn ? activeText : isRobot ? robotText : normalText));
    stateDisc->color = (*colors)[isOwn || isRobot ? EKelmoColor::TonesWHITE : EKelmoColor::KelmoSRLight];
    shimmer->SetActive(isRobot);
    rim->SetActive(isOwn);
}

void LiveBattlePlayerDisplay::SetTileColors(Color ground, Color text) {
    background->color = ground;
    xp->color = xpUnit->color = name->color = number->color = text;
}

// ---- the end of a round ----

// Its share slides in when its turn has come.
void LiveBattlePlayerDisplay::ShowCoins() {
    coinsText->ApplyModel("0");
    ShowSides(true);
}

void LiveBattlePlayerDisplay::ShowSides(bool coinsInPlaceOfPoints) {
    if (!xpContainer || !coinsText) return;  // they go first when the screen does
    xpContainer->SetActive(!coinsInPlaceOfPoints);
    coinsText->node->SetActive(coinsInPlaceOfPoints);
}

}  // namespace Kelmo::App::LiveBattle
