#include "minigames/bouncy/play/beat_text.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "minigames/bouncy/rules/static_translations.h"

namespace Kelmo::BouncySums {

DESCRIBE(BouncySumsBeatText,
    child<&T::label>("sum"),
    property<&T::bouncySumsChannel, &T::numpadChannel, &T::floatingTextManagerParticles>(),
    property<&T::beatCorrectCount, &T::correctScale, &T::correctEase>(),
    property<&T::beatTimeOffsetScale, &T::punchScaleAmount, &T::percentageTimeBeatPunchScale>())

void BouncySumsBeatText::OnCreated() {
    BouncySumsChannel& channel = *bouncySumsChannel;
    channel.StartGame.Add(*this, [this](const BouncySumsGameModel&) { ResetTextAndSeconds(); });
    channel.ShowQuestion.Add(*this, [this](const BouncySumsQuestion& sum) { OnShowQuestion(sum); });
    channel.QuestionUpdated.Add(*this, [this](const BouncySumsQuestion&) { UpdateTextEffect(); });
    channel.QuestionAnswered.Add(*this, [this](const BouncySumsQuestion&) { OnQuestionAnswered(); });
    channel.WrongNumberPressed.Add(*this, [this](int digit) { OnWrongNumberPressed(digit); });
    channel.Beat.Add(*this, [this](const BeatInfo& beat) { OnUpdateTextOnBeat(beat); });
}

void BouncySumsBeatText::ResetTextAndSeconds() {
    beatsUntilNextQuestion = 0;
    countDownSeconds = 3;
    label->text.clear();
}

void BouncySumsBeatText::OnShowQuestion(const BouncySumsQuestion& sum) {
    bouncySumsChannel->OnAnsweringModeEnabled(false);
    bouncySumsChannel->OnSlowDown(false);
    showAnswerBeat = 0;
    SafeKill(answeringScale);
    node->scale = {1, 1, 1};
    label->color = bouncySumsChannel->textColor;
    label->text.clear();

    const std::string whole = sum.RealPrompt();
    equalsPosition = static_cast<int>(whole.find('='));
    positionIndexes.clear();
    for (std::size_t i = 1; i < whole.size(); ++i)
        if (IsDigit(whole[i]) != IsDigit(whole[i - 1])) positionIndexes.push_back(i);
    positionIndexes.push_back(whole.size());
}

// ---- the child ----

void BouncySumsBeatText::OnQuestionAnswered() {
    bouncySumsChannel->OnAnsweringModeEnabled(false);
    bouncySumsChannel->OnSlowDown(false);
    SafeKill(textBounceSequence, true);
    UpdateTextEffect();
    beatsUntilNextQuestion = 4;
}

// It falls from where the right one belongs.
void BouncySumsBeatText::OnWrongNumberPressed(int digit) {
    const TextLayout& layout = label->Layout();
    const std::size_t next = Sum().question.size() + Sum().currentAnswer.size();
    const float x = next < layout.widths.size() ? layout.lefts[next] + layout.widths[next] / 2 : 0;
    floatingTextManagerParticles->GenerateFallingText(std::to_string(digit), label->node->ToStage() * Vec3{x, 0, 0});
}

// ---- the beat ----

void BouncySumsBeatText::OnUpdateTextOnBeat(const BeatInfo& beat) {
    if (GoesOnToNextQuestion()) {
        UpdateMotivationalMessage();
        return bouncySumsChannel->OnReadyForQuestion();
    }
    const int bar = CurrentBeatPosition() / Bar();
    bar == 0 ? CountIn() : Ask(beat.BeatTime());
    if (bar <= 1) Bounce(beat.BeatTime());
}

bool BouncySumsBeatText::GoesOnToNextQuestion() {
    if (beatsUntilNextQuestion == 0) return false;
    const bool wasLate = CurrentBeatPosition() > BouncySumsChannel::MaxBars * Bar() - 2;
    beatsUntilNextQuestion = wasLate ? 0 : beatsUntilNextQuestion - 1;
    return beatsUntilNextQuestion == 0;
}

void BouncySumsBeatText::CountIn() {
    if (countDownSeconds >= 1)
        label->text = std::to_string(countDownSeconds--);
    else if (CurrentBeatPosition() == 1)
        label->text = message;
}

void BouncySumsBeatText::Ask(float beatTime) {
    UpdateTextEffect();
    if (CurrentBeatPosition() == Bar() + equalsPosition - 1) {
        bouncySumsChannel->OnAnsweringModeEnabled(true);
        SafeKill(answeringScale);
        const float seconds = beatTime * static_cast<float>(beatCorrectCount);
        answeringScale =
            Animate().Append(To<&Node::scale>(*node, {correctScale, correctScale, 1}, seconds, correctEase));
    }
    if (CurrentBeatPosition() == BouncySumsChannel::MaxBars * Bar() + 1) {
        bouncySumsChannel->OnSlowDown(true);
        showAnswerBeat = CurrentBeatPosition() + bouncySumsChannel->beatsBeforeShowingAnswer;
    }
    if (GivesAnswerAway() && !Sum().Answered)
        numpadChannel->OnDigitAwaited(Sum().answer.at(Sum().currentAnswer.size()) - '0');
}

// It is largest on the next beat, and shrinks while it already waits for the one after.
void BouncySumsBeatText::Bounce(float beatTime) {
    constexpr Vec3 normal{1, 1, 1};
    textBounceSequence = Animate()
        .Wait(beatTime - beatTimeOffsetScale)
        .Append(To<&Node::scale>(*label->node, normal + punchScaleAmount, beatTimeOffsetScale, ease::OutQuart))
        .Append(To<&Node::scale>(*label->node, normal, beatTime * percentageTimeBeatPunchScale, ease::InQuart));
}

// ---- what it says ----

// A piece more with each beat, and all of it for a child that has begun to type.
std::size_t BouncySumsBeatText::RevealedLength() const {
    if (!Sum().currentAnswer.empty()) return positionIndexes.back();
    const int pieces = std::min(CurrentBeatPosition() - Bar(), static_cast<int>(positionIndexes.size()));
    return pieces > 0 ? positionIndexes[pieces - 1] : 0;
}

// What is hidden keeps its room, so that nothing shifts. What has yet to be typed blinks.
void BouncySumsBeatText::UpdateTextEffect() {
    const std::string prompt = UserPrompt();
    const std::size_t revealed = RevealedLength();
    const std::size_t solid = std::min(revealed, Sum().question.size() + Sum().currentAnswer.size());
    std::string text = FormatText("{0}<alpha=#{1}>{2}<alpha=#00>{3}", prompt.substr(0, solid),
                                  CurrentBeatPosition() % 2 == 0 ? "AA" : "82", prompt.substr(solid, revealed - solid),
                                  prompt.substr(revealed));
    label->text = text.replace(text.find('x'), 1, StaticTranslations::TimesSign());
}

void BouncySumsBeatText::UpdateMotivationalMessage() {
    if (Sum().SpeedChange == ESpeedChange::SpeedUp) {
        message = bouncySumsChannel->speedupMessage;
    } else if (!bouncySumsChannel->IsSlowedDown()) {
        message = niceEffortCounter == 0 ? PickEncouragingMessage() : "";
        niceEffortCounter = niceEffortCounter == 0 ? 2 : niceEffortCounter - 1;
    }
}

std::string BouncySumsBeatText::PickEncouragingMessage() const {
    const std::vector<std::string>& praise = bouncySumsChannel->motivationalMessages;
    return praise.empty() ? "" : praise[Random::Below(static_cast<int>(praise.size()))];
}

}  // namespace Kelmo::BouncySums
