// The sum on the screen, beat by beat: a bar of counting in or praise, a bar in which it appears, a bar to answer, and
// then the slow-down, which in the end gives the answer away.
#pragma once

#include "engine/text/text.h"
#include "minigames/bouncy/play/floating_text_manager.h"
#include "minigames/bouncy/play/numpad.h"
#include "minigames/bouncy/rules/channel.h"

namespace Kelmo::BouncySums {

class BouncySumsBeatText : public Component {
    DESCRIBED
    void OnCreated() override;
    void OnDisabled() override { ResetTextAndSeconds(); }

    void ResetTextAndSeconds();
    void OnShowQuestion(const BouncySumsQuestion&);
    void OnQuestionAnswered();
    void OnWrongNumberPressed(int digit);

    void OnUpdateTextOnBeat(const BeatInfo&);
    bool GoesOnToNextQuestion();
    void CountIn();
    void Ask(float beatTime);
    void Bounce(float beatTime);

    bool GivesAnswerAway() const { return showAnswerBeat > 0 && CurrentBeatPosition() > showAnswerBeat; }
    std::string UserPrompt() const { return GivesAnswerAway() ? Sum().RealPrompt() : Sum().CurrentPrompt(); }
    std::size_t RevealedLength() const;
    void UpdateTextEffect();
    void UpdateMotivationalMessage();
    std::string PickEncouragingMessage() const;

    const BouncySumsQuestion& Sum() const { return *bouncySumsChannel->CurrentQuestion(); }
    int CurrentBeatPosition() const { return bouncySumsChannel->CurrentBeat; }
    int Bar() const { return bouncySumsChannel->beatsPerBar; }

    Ref<BouncySumsChannel> bouncySumsChannel;
    Ref<NumpadChannel> numpadChannel;
    Ref<Text> label;
    Ref<FloatingTextManager> floatingTextManagerParticles;
    int beatCorrectCount = 0;  // while the child may answer, it grows for so many beats
    float correctScale = 1;
    Ease correctEase = ease::Linear;
    float beatTimeOffsetScale = 0;  // it swells so long before a beat
    Vec3 punchScaleAmount;
    float percentageTimeBeatPunchScale = 0;  // and shrinks for this share of the next

    std::vector<std::size_t> positionIndexes;  // where the pieces of the sum end: 1, 2, 3, 4 and 6 for "4x7=28"
    int equalsPosition = 0;
    int countDownSeconds = 3;
    int beatsUntilNextQuestion = 0;
    int showAnswerBeat = 0;  // 0 until the slow-down
    std::string message;     // to show before the next sum
    int niceEffortCounter = 0;  // sums until the next praise
    Ref<Sequence> answeringScale, textBounceSequence;
};

}  // namespace Kelmo::BouncySums
