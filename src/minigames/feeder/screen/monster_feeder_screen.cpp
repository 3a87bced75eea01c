#include "minigames/feeder/screen/monster_feeder_screen.h"

#include "core/audio/audio_signals.h"
#include "core/signals/notification_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "minigames/feeder/screen/monster_feeder_signals.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(MonsterFeederScreen,
    inject<&T::dataManager, &T::quizSessionManager, &T::modelizer>(),
    child<&T::monsterFeederStartLayout>("start"),
    child<&T::monsterFeederGameLayout>("game"),
    child<&T::monsterFeederEndLayout>("end"),
    child<&T::background>("kitchen"),
    child<&T::exitButton>("exit"),
    child<&T::localSpinner>("spinner"),
    child<&T::bestScore>("best"),
    property<&T::gameChannel, &T::answerChannel, &T::scoreChannel, &T::pairingChannel, &T::backgroundEndOffset>(),
    applies<&T::ApplyModel>(),
    on<&T::OpenGameLayout>(MonsterFeederSignals::OpenMonsterFeederGame),
    on<&T::PlayAgain>(MonsterFeederSignals::PlayAgain),
    on<&T::OpenStartLayout>(MonsterFeederSignals::OpenMonsterFeederStartLayout))

// The channels outlive their screens, and the last one may still be sliding out.
void MonsterFeederScreen::AfterAwake() {
    gameChannel->ClearEvents();
    answerChannel->ClearEvents();
    scoreChannel->ClearEvents();
    pairingChannel->ClearEvents();
    gameChannel->EndGame.Add(*this, [this] { OpenEndLayout(); });
    exitButton->Get<IButton>()->onClick.Add(*this, [this] { ExitGame(); });
}

void MonsterFeederScreen::OnEnabled() {
    bus->Publish(ScreenStackSignals::cmd_ScaleScreenPhone, ScreenOrientation::Landscape);
    bus->Publish(NotificationSignals::cmd_Pause);
    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
    if (monsterFeederGameModel) OpenStartLayout();  // another screen has ended the round
}

void MonsterFeederScreen::OnDisabled() {
    awaitedRound = 0;
    gameChannel->OnEndGame();
    bus->Publish(AudioSignals::cmd_Music_Resume, 0);
    bus->Publish(NotificationSignals::cmd_Resume);
    bus->Publish(ScreenStackSignals::cmd_ScaleScreenPhone, ScreenOrientation::Portrait);
}

// ---- its layouts ----

void MonsterFeederScreen::ApplyModel(const Ref<MonsterFeederGameModel>& model) {
    monsterFeederGameModel = model;
    ExitGame();
}

void MonsterFeederScreen::SetActive(const Ref<Node>& layout) {
    localSpinner->StopAnimation();
    monsterFeederStartLayout->node->SetActive(false);
    monsterFeederGameLayout->node->SetActive(false);  // also between two rounds, which clears the kitchen
    monsterFeederEndLayout->node->SetActive(false);
    layout->SetActive(true);
    exitButton->SetActive(true);
    MoveBackground(false);
}

void MonsterFeederScreen::OpenStartLayout() {
    awaitedRound = 0;
    SetActive(*monsterFeederStartLayout->node);
    monsterFeederStartLayout->ApplyModel(*monsterFeederGameModel);
}

void MonsterFeederScreen::OpenGameLayout(const Ref<GameMode>& mode) {
    SetActive(*monsterFeederGameLayout->node);
    if (!mode) return;
    gameModel = mode;
    ++round_number;
    SendStartAPI();
}

// It glides along while the monsters are in sight.
void MonsterFeederScreen::MoveBackground(bool isEnd) {
    SafeKill(backgroundMotion);
    background->position.x = 0;
    if (!isEnd) return;
    backgroundMotion = Animate(EndsWhen::SwitchedOff)
        .Append(To<&Node::position, &Vec2::x>(*background, backgroundEndOffset, 0.6f, ease::InOutQuad));
}

// It lies over the game, whose monsters stay to be tickled.
void MonsterFeederScreen::OpenEndLayout() {
    const bool isRecord = bestScore && bestScore->Offer(static_cast<int>(scoreChannel->Score));
    SendBatchAnswers();
    if (!IsRunning()) return;
    exitButton->SetActive(false);
    monsterFeederEndLayout->node->SetActive(true);
    monsterFeederEndLayout->ApplyModel(*gameModel, isRecord);
    MoveBackground(true);
}

void MonsterFeederScreen::ExitGame() {
    gameChannel->OnEndGame();
    OpenStartLayout();
}

bool MonsterFeederScreen::CloseFirst() {
    const bool isOpen = exitButton->IsActive();
    if (isOpen) ExitGame();
    return isOpen;
}

// ---- the server ----

void MonsterFeederScreen::SendStartAPI() {
    if (!gameModel->start) return;
    awaitedRound = round_number;
    localSpinner->StartAnimation();
    const auto request = Make<POSTRequest>(gameModel->start);
    request->background = true;
    request->onSuccess = Guarded(*this, [this, round = round_number](const Json& reply) {
        if (round == awaitedRound) OnAnswerAPIResponse(reply);
    });
    request->onAbort = Guarded(*this, [this, round = round_number] {
        if (round == awaitedRound) OpenStartLayout();
    });
    dataManager->POST(request);
}

void MonsterFeederScreen::OnAnswerAPIResponse(const Json& reply) {
    awaitedRound = 0;
    localSpinner->StopAnimation();
    modelizer->Modelize(*gameModel, reply);
    gameModel->words.clear();
    const auto session = LearningGameQuestionModel::Of(quizSessionManager->monsterFeederQuestionData, *modelizer);
    session->SetWords(gameModel->words);
    monsterFeederGameLayout->ApplyModel(gameModel);
}

void MonsterFeederScreen::SendBatchAnswers() {
    if (!gameModel->batch_answer_question || answerChannel->batchAnswers.empty()) return;
    const AnswerBatch batch{.answer_question = gameModel->answer_question,
                            .current_mission_url = gameModel->current_mission_url,
                            .round_number = round_number,
                            .score = scoreChannel->Score,
                            .answers = answerChannel->batchAnswers};
    dataManager->POST(batch.RequestTo(*gameModel->batch_answer_question), nullptr);
}

}  // namespace Kelmo
