#include "questions/flashcards/flashcard.h"
#include "core/audio/audio_signals.h"
#include "core/in_sight.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "questions/extreme/extreme_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(FlashcardsModel, json<&T::answers>())
DESCRIBE(Flashcard,
    inject<&T::images, &T::sounds>("Questions"),
    child<&T::face>(), child<&T::image>(), child<&T::text>())

// Its words stand in for a picture that has not come.
void Flashcard::ApplyModel(const FlashcardsAnswerModel& card) {
    face->rotation.z = Random::Between(-3, 3);
    image->sprite = images->GetImage(card.image_url);
    image->node->SetActive(bool(image->sprite));
    text->node->SetActive(!image->sprite);
    text->text = card.answer.empty() ? "?" : card.answer;
    text->style.wraps = card.answer.find(' ') != std::string::npos;  // a word shrinks rather than break
    audio_clip = sounds->GetAudioClip(card.audio_url);
}

void Flashcard::RevealFlashCard(float seconds) {
    if (reveal) reveal->Stop();
    face->SetActive(true);
    reveal = Start(HideAfter(seconds), EndsWhen::Destroyed);
}

Routine Flashcard::HideAfter(float seconds) {
    co_await SecondsInSight(*this, seconds);
    face->SetActive(false);
    bus->Publish(ExtremeMultiSelectSignals::ENABLEINTERACTION);
}

void Flashcard::PlayAudio() { bus->Publish(AudioSignals::cmd_Clip_Play, audio_clip); }

}  // namespace Kelmo::App::Mission
