// A word or a picture that is shown for a moment only.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "mission/question/question_lite.h"
#include "net/assets/downloaders.h"

namespace Kelmo::App::Mission {

using FlashcardsAnswerModel = AnswerLite;

class FlashcardsModel : public Object {
    DESCRIBED
public:
    static constexpr float revealTimeStepLength = 0.5f;
    static constexpr int revealIndexMax = 3, playAnswerIndexMax = 3;

    std::vector<Ref<FlashcardsAnswerModel>> answers;
    int revealStep = 2;                         // the seconds for which a new card is shown
    std::size_t answerIndex = 0;                // of the next card
    int revealIndex = 0, playAnswerIndex = 0;  // how often this one has been shown again, and heard

    float SecondLook() const { return revealTimeStepLength * static_cast<float>(revealStep); }  // in seconds
};

class Flashcard : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const FlashcardsAnswerModel&);
    void RevealFlashCard(float seconds);  // tells the bus when it is hidden again
    bool HasAudio() const { return bool(audio_clip); }
    void PlayAudio();

private:
    Routine HideAfter(float seconds);

    Ref<IImageDownloader> images;
    Ref<IAudioDownloader> sounds;
    Ref<Node> face;
    Ref<Picture> image;
    Ref<Text> text;

    Ref<AudioClip> audio_clip;
    Ref<RoutineJob> reveal;
};

}  // namespace Kelmo::App::Mission
