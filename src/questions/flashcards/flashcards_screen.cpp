#include "questions/flashcards/flashcards_screen.h"
#include "engine/scene/setting.h"
#include "questions/extreme/extreme_signals.h"
#include "questions/flashcards/speed_setting_modal.h"

namespace Kelmo::App::Mission {

using namespace ExtremeMultiSelectSignals;

DESCRIBE(FlashcardsQuestionManager,
    inject<&T::questionTextBuilder, &T::modelizer, &T::preferences, &T::imageSet>(),
    child<&T::cardAmountText>(), child<&T::questionText>(), child<&T::flashCard>(),
    child<&T::answerButton>(), child<&T::revealButton>(), child<&T::playAnswerButton>(), child<&T::speedButton>(),
    property<&T::speedModal>(),
    on<&T::NextCard>(NEXTCARD),
    on<&T::ReRevealCard>(REVEALCARD),
    on<&T::PlayAnswer>(PLAYCARD),
    on<&T::EnableInteraction>(ENABLEINTERACTION),
    on<&T::OpenModal>(OPENMODAL),
    on<&T::SetRevealTimer>(SETREVEALSTEP))

static constexpr const char* revealStepKey = "flashCardsRevealStep";

void FlashcardsQuestionManager::ApplyModel(const Payload& applied, const Ref<MissionContext>& given) {
    const Json question = applied.As<Json>();
    context = given;
    model = modelizer->Modelize<FlashcardsModel>(question);
    if (const int chosen = preferences->Int(revealStepKey); chosen > 0) model->revealStep = chosen;

    questionText->ApplyModel(*questionTextBuilder->Build(question));
    speedModal.Get<SpeedSettingModal>(false);
    DressButtons();
    DisableInteraction();
    NextCard();
}

void FlashcardsQuestionManager::DressButtons() {
    const auto dress = [this](TheButton& button, ImagesEnum icon, const Command<>& command) {
        const auto key = Make<ButtonModel>();
        key->image = (*imageSet)[icon];
        key->SetCommand(command);
        button.ApplyModel(key);
    };
    dress(*answerButton, ImagesEnum::ArrowRight, NEXTCARD);
    dress(*revealButton, ImagesEnum::Refresh, REVEALCARD);
    dress(*playAnswerButton, ImagesEnum::Speaker, PLAYCARD);
    dress(*speedButton, ImagesEnum::Speed, OPENMODAL);
}

void FlashcardsQuestionManager::NextCard() {
    if (model->answerIndex >= model->answers.size()) {
        DisableInteraction();
        return context->AnswerAndNext(true);
    }
    cardAmountText->text = std::to_string(model->answers.size() - model->answerIndex);
    flashCard->ApplyModel(*model->answers[model->answerIndex++]);
    model->revealIndex = model->playAnswerIndex = 0;
    Reveal(static_cast<float>(model->revealStep));
}

void FlashcardsQuestionManager::ReRevealCard() {
    if (model->revealIndex >= model->revealIndexMax) return;
    ++model->revealIndex;
    Reveal(model->SecondLook());
}

void FlashcardsQuestionManager::PlayAnswer() {
    if (model->playAnswerIndex >= model->playAnswerIndexMax) return;
    ++model->playAnswerIndex;
    Reveal(model->SecondLook());
    flashCard->PlayAudio();
}

// The button that has been tapped gets the time to come up again.
void FlashcardsQuestionManager::Reveal(float seconds) {
    Animate(EndsWhen::SwitchedOff).Wait(0.1f).Call([this] { DisableInteraction(); });
    flashCard->RevealFlashCard(seconds);
}

void FlashcardsQuestionManager::DisableInteraction() {
    for (const Ref<TheButton>& button : {revealButton, answerButton, playAnswerButton})
        button->Button()->SetInteractable(false);
}

void FlashcardsQuestionManager::EnableInteraction() {
    answerButton->Button()->SetInteractable(true);
    revealButton->Button()->SetInteractable(model->revealIndex < model->revealIndexMax);
    playAnswerButton->Button()->SetInteractable(flashCard->HasAudio() &&
                                                model->playAnswerIndex < model->playAnswerIndexMax);
}

void FlashcardsQuestionManager::OpenModal() { speedModal.Get<SpeedSettingModal>(true)->Init(model); }

void FlashcardsQuestionManager::SetRevealTimer(int step) {
    model->revealStep = step;
    preferences->Set(revealStepKey, step);
}

}  // namespace Kelmo::App::Mission
