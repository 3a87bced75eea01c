#include "minigames/feeder/screen/game_layout.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(MonsterFeederGameLayout,
    child<&T::progressHeader>("jellies"),
    child<&T::progressHeaderContainer>("jellies"),
    property<&T::gameChannel, &T::answerChannel>())
DESCRIBE(JellyCounter, property<&T::answerChannel, &T::counterText>())
DESCRIBE(PlayerActivityChecker,
    inject<&T::babel>(),
    child<&T::message>("instruction"),
    child<&T::messageText>("instruction_text"),
    property<&T::gameChannel, &T::inactivityThreshold>())

// ---- progress ----

void MonsterFeederGameLayout::OnCreated() {
    answerChannel->AnsweredCorrectly.Add(*this, [this](const Ref<FeedableItemModel>&, int left) {
        UpdateCounter(left);
    });
    gameChannel->EndGame.Add(*this, [this] { HideCounter(); });
}

void MonsterFeederGameLayout::ApplyModel(const Ref<GameMode>& mode) {
    model = mode;
    const auto header = Make<App::Mission::DiscreteProgressHeaderModel>();
    header->max_count = model->number_of_words;
    header->header_icon_type = "jelloColor";
    header->offIcon = "emptyJelly";
    header->skin_code = "white";
    header->shouldShowCoins = header->shouldShowPauseButton = false;
    progressHeaderContainer->SetActive(true);
    progressHeader->ApplyModel(header);
    Animate(EndsWhen::SwitchedOff).Wait(0.5f).Call([this] { gameChannel->OnStartGame(model, node->stage.clock); });
}

void MonsterFeederGameLayout::UpdateCounter(int wordsLeftToPlay) {
    const auto progress = Make<App::Mission::DiscreteProgressHeaderModel>();
    progress->current_count = model->number_of_words - wordsLeftToPlay;
    progressHeader->ApplyModelProgress(progress);
}

void JellyCounter::OnCreated() {
    answerChannel->AnsweredCorrectly.Add(*this, [this](const Ref<FeedableItemModel>&, int left) {
        counterText->text = std::to_string(left);
    });
}

// ---- the hint ----

void PlayerActivityChecker::AfterAwake() {
    messageText->text = babel->GetText("Feed the cakes to the right monster");
    gameChannel->StartGame.Add(*this, [this](const GameMode&) { IndicateInGame(); });
    gameChannel->EndGame.Add(*this, [this] { IndicateOutOfGame(); });
}

void PlayerActivityChecker::IndicateInGame() {
    isInGame = true;
    ShowInstruction(false);
}

void PlayerActivityChecker::IndicateOutOfGame() {
    isInGame = false;
    ShowInstruction(false);
}

void PlayerActivityChecker::OnUpdate(float) {
    const Stage& stage = node->stage;
    const auto touches = [](const Pointer& pointer) { return pointer.isDown || pointer.wentUp; };
    if (std::ranges::any_of(stage.pointers.All(), touches) || !stage.keyboard.presses.empty())
        ShowInstruction(false);
    else if (isInGame && stage.clock.game - lastActivityTime >= inactivityThreshold)
        ShowInstruction(true);
}

void PlayerActivityChecker::ShowInstruction(bool show) {
    message->SetActive(show);
    lastActivityTime = node->stage.clock.game;
}

}  // namespace Kelmo
