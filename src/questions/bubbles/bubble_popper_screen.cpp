#include "questions/bubbles/bubble_popper_screen.h"
#include "core/audio/audio_signals.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "questions/extreme/extreme_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(BubblePopperQuestionManager,
    inject<&T::modelBuilder>(),
    property<&T::missionContextChannel>(),
    child<&T::spawnHolder>(), child<&T::livePanel>(), child<&T::counter>(),
    child<&T::startScreen>(), child<&T::onboarding>(), child<&T::questionPanel>(),
    applies<&T::ApplyModel>(),
    on<&T::ReadQuestion>(ExtremeMultiSelectSignals::ONBOARDINGDONE),
    on<&T::StartGame>(ExtremeMultiSelectSignals::STARTQUESTION),
    on<&T::UserAnswered>(ExtremeMultiSelectSignals::ONANSWER))

void BubblePopperQuestionManager::OnEnabled() {
    bus->DelayedPublish(AudioSignals::cmd_Music_PlayTemporary, "sfx://bubblepopper/bubblebath");
}

void BubblePopperQuestionManager::OnDisabled() { bus->Publish(AudioSignals::cmd_Music_Stop); }

void BubblePopperQuestionManager::ApplyModel(const Ref<BubblePopperModel>& question) {
    game = modelBuilder->Build(question);
    context = missionContextChannel->CurrentContext;
    spawnHolder->Clear();
    livePanel->ResetLives();
    ShowProgress();
    questionPanel->node->SetActive(false);
    startScreen->ApplyModel(*game->question_text);
    onboarding->ApplyModel(game->onboarding_type);
    if (!onboarding->node->IsSwitchedOn()) ReadQuestion();
    if (game->IsAllAnswered()) ExecuteInNextFrame([this] { context->AnswerAndNext(true); });  // nothing to find
}

// A child who could not wait hears the question from its beginning.
void BubblePopperQuestionManager::StartGame() {
    panelSpeaker->DontAnimate = startScreen->HasBeenRead();
    startScreen->node->SetActive(false);
    questionPanel->ApplyModel(*game->question_text);
    spawnHolder->StartSpawning(game);
}

void BubblePopperQuestionManager::UserAnswered(const Ref<BubbleModel>& bubble) {
    game->UserAnswered(bubble);
    PlayOneOf(bubble->is_correct ? "pop-good" : "pop-wrong", 2);
    PlayOneOf("pop", 3);
    ShowProgress();
    if (!game->IsAllAnswered() && game->Lives > 0) return;
    spawnHolder->StopSpawning();
    if (!game->IsQuestionAnsweredCorrectly) spawnHolder->ShowRightAnswers();
    context->AnswerAndNext(game->IsQuestionAnsweredCorrectly);
}

void BubblePopperQuestionManager::PlayOneOf(std::string_view sound, int variants) {
    const int variant = 1 + Random::Below(variants);
    bus->Publish(AudioSignals::cmd_Sfx_Play, FormatText("sfx://bubblepopper/{0}-{1}", sound, variant));
}

void BubblePopperQuestionManager::ShowProgress() {
    counter->SetCorrectAmount(game->GetSumFrequencyAnswersOfType(true));
    livePanel->SetLives(game->Lives);
}

}  // namespace Kelmo::App::Mission
