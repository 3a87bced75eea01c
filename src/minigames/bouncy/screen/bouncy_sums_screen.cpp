#include "minigames/bouncy/screen/bouncy_sums_screen.h"

#include "core/audio/audio_signals.h"
#include "core/signals/notification_signals.h"
#include "core/utilities/extensions.h"
#include "engine/crypto/crypto.h"
#include "engine/scene/setting.h"
#include "minigames/bouncy/play/signals.h"
#include "minigames/trainer/learning_game_questions.h"

namespace Kelmo::BouncySums {

DESCRIBE(BouncySumsScreen,
    inject<&T::dataManager, &T::modelizer, &T::quizSessionManager>(),
    child<&T::bouncySumsBackgroundMovement>("world"),
    child<&T::foregroundBeatAnimations>("dancers"),
    child<&T::startLayout>("start"),
    child<&T::gameLayout>("game"),
    child<&T::endLayout>("end"),
    child<&T::bestScore>("best"),
    property<&T::bouncySumsChannel, &T::numpadChannel>(),
    applies<&T::ApplyModel>(),
    on<&T::OpenMultiplicationGame>(BouncySumsSignals::OpenMulitplicationGame),
    on<&T::OpenMultiplicationGameMixedNumbers>(BouncySumsSignals::OpenMulitplicationGameMixedNumbers),
    on<&T::PlayAgain>(BouncySumsSignals::PlayAgain),
    on<&T::ShowEndLayout>(BouncySumsSignals::ShowEndLayout),
    on<&T::BackToTableChoice>(BouncySumsSignals::ShowStartLayout, BouncySumsSignals::BackToStartFromGame,
                              BouncySumsSignals::BackToStartFromEnd))

// The channels outlive their screens, and the last one may still be sliding out.
void BouncySumsScreen::AfterAwake() {
    bouncySumsChannel->ClearEvents();
    numpadChannel->ClearEvents();
    bouncySumsChannel->GameLeft.Add(*this, [this] { SendBatchAnswers(false); });
    bouncySumsChannel->GameEnded.Add(*this, [this] {
        isRecord = bestScore->Offer(bouncySumsChannel->Points());
        SendBatchAnswers(true);
    });
}

void BouncySumsScreen::OnEnabled() {
    bus->Publish(NotificationSignals::cmd_Pause);
    if (model) BackToTableChoice();  // another screen has ended the game
}

void BouncySumsScreen::OnDisabled() {
    bouncySumsChannel->OnGameLeft();
    ResumeMenuMusic();
    bus->Publish(NotificationSignals::cmd_Resume);
}

void BouncySumsScreen::ResumeMenuMusic() {
    if (std::exchange(hasPausedMenuMusic, false)) bus->Publish(AudioSignals::cmd_Music_Resume, 0);
}

// ---- its layouts ----

void BouncySumsScreen::SetActive(const Node* layout) {
    for (Node* const each : {startLayout->node, gameLayout->node, endLayout->node}) each->SetActive(each == layout);
}

void BouncySumsScreen::ApplyModel(const Ref<BouncySumsStartModel>& offer) {
    model = offer;
    SetActive(startLayout->node);
    startLayout->ApplyModel(*model);
}

void BouncySumsScreen::OpenMultiplicationGame(const Ref<MultiplicationGameModel>& game) {
    multiplicationModel = game;
    ++round_number;
    if (!std::exchange(hasPausedMenuMusic, true)) bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
    SetActive(gameLayout->node);
    SendStartAPI();
    gameLayout->ApplyModel(game);
    bouncySumsBackgroundMovement->MoveToGameplayLayout();
}

void BouncySumsScreen::OpenMultiplicationGameMixedNumbers() {
    OpenMultiplicationGame(Make<MultiplicationGameModel>(startLayout->GetChosenNumbers()));
}

void BouncySumsScreen::ShowEndLayout() {
    SetActive(endLayout->node);
    endLayout->ApplyModel(*bouncySumsChannel, isRecord);
    bouncySumsBackgroundMovement->MoveToEndLayout();
}

void BouncySumsScreen::BackToTableChoice() {
    SetActive(nullptr);
    foregroundBeatAnimations->CalmDown();  // the party begins before the score is shown
    ResumeMenuMusic();
    bouncySumsBackgroundMovement->MoveToStartLayout().WhenDone([this] { SetActive(startLayout->node); });
}

bool BouncySumsScreen::CloseFirst() {
    const bool isOpen = gameLayout->node->IsSwitchedOn();
    if (isOpen) BackToTableChoice();
    return isOpen;
}

// ---- the server ----

// The game does not wait for the reply, and needs none.
void BouncySumsScreen::SendStartAPI() {
    multiplicationModel->batch_answer_question = nullptr;  // that of the last game
    if (!model->start) return;
    const auto request = Make<POSTRequest>(model->start);
    request->background = request->semiOffline = true;  // no dialog about the network lies over the game
    request->postParameters["filters"] = ToText(startLayout->GetChosenNumbers());
    request->onSuccess = Guarded(*this, [this, game = multiplicationModel](const Json& reply) {
        OnAnswerAPIResponse(*game, reply);
    });
    request->onError = [](int, const Json&) {};
    dataManager->POST(request);
}

void BouncySumsScreen::OnAnswerAPIResponse(MultiplicationGameModel& game, const Json& reply) {
    modelizer->Modelize(game, reply);
    const auto session = LearningGameQuestionModel::Of(quizSessionManager->monsterFeederQuestionData, *modelizer);
    game.tableID.clear();
    for (const Ref<LearningGameQuestion>& table : session->questions) game.tableID.emplace(table->question, table->id);
}

// Without a reply to the start, the answers go there, and name their tables.
void BouncySumsScreen::SendBatchAnswers(bool isCompleted) {
    if (bouncySumsChannel->Answers.empty()) return;
    const BouncySumsGameModel& game = *bouncySumsChannel->GameModel();
    const bool isStarted = bool(game.batch_answer_question);
    if (!isStarted && !model->start) return logger->Warning("The server does not know of this game");
    AnswerBatch batch{.answer_question = game.answer_question,
                      .round_number = round_number,
                      .score = bouncySumsChannel->Score,
                      .bpm = static_cast<int>(bouncySumsChannel->BPM()),
                      .session_completed = isCompleted,
                      .answers = bouncySumsChannel->Answers};
    for (AnswerModel& answer : batch.answers) {
        answer.question_id = isStarted ? GetValueOrDefault(game.tableID, answer.table) : answer.table;
        if (answer.question_id.empty()) logger->Error("\"{0}\" question id not found", answer.table);
    }
    const Ref<POSTRequest> request = batch.RequestTo(isStarted ? *game.batch_answer_question : *model->start);
    if (!isStarted) request->postParameters["played_round"] = Engine::NewGuid();
    dataManager->POST(request, nullptr);
}

}  // namespace Kelmo::BouncySums
