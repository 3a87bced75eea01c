/*
 * Runs one monster through a round: it takes or refuses the cakes it is paired with, and keeps a
 * streak that right words raise and waiting lowers. A right word is scored at once, but reported
 * to the answer channel only when Swallow runs at the end of a timed sequence; that report can
 * come back as PhonemeCompleted and make the monster full. ApplyModel sets the streak and the
 * fullness back, so StartStreak follows it. One timer lowers the streak, while a hovering cake
 * opens the mouth through Gape.
 */
#include "minigames/feeder/kitchen/monster.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "minigames/feeder/kitchen/feedable_item.h"

namespace Kelmo {

DESCRIBE(Monster,
    inject<&T::localeManager>(),
    child<&T::monsterRenderer>("body"),
    child<&T::bellyAnswersTransform>("belly"),
    child<&T::monsterChoiceText>("letters"),
    child<&T::raycastTarget>("touch"),
    child<&T::audioSource>("voice"),
    child<&T::wish>(),
    child<&T::eye>(),
    child<&T::mouth>(),
    property<&T::gameChannel, &T::answerChannel, &T::scoreChannel, &T::pairingChannel, &T::phonemeMap>(),
    property<&T::gulps, &T::burpAudios, &T::scoreTemplate, &T::wordTemplate>())

void Monster::AfterAwake() {
    constexpr int poolSize = 5;
    // Hangs under the renderer's node because HeadPosition, which places the scores, is measured
    // in that node.
    floatingScoresPool = Make<Pool>(scoreTemplate, poolSize, *monsterRenderer->node);
    correctAnswerPool = Make<Pool>(wordTemplate, poolSize, *bellyAnswersTransform);
}

void Monster::OnEnabled() {
    // OnDisabled has to take off the same three listeners, or the channels would go on calling a
    // monster that is switched off.
    pairingChannel->ItemSelected.Add(*this, [this](IPairableItem&) { JellySelected(); });
    answerChannel->PhonemeCompleted.Add(*this, [this](const std::string& group) { OnPhonemeCompleted(group); });
    gameChannel->EndGame.Add(*this, [this] { OnGameEnd(); });
}

void Monster::OnDisabled() {
    pairingChannel->ItemSelected.Remove(*this);
    answerChannel->PhonemeCompleted.Remove(*this);
    gameChannel->EndGame.Remove(*this);
}

void Monster::ApplyModel(const MonsterModel& shown) {
    model = shown;
    SetStreak(0);
    // Must be cleared before ApplyMonsterAsset, whose SetIdleState does nothing for a full
    // monster.
    full = false;
    raycastTarget->catchesTouches = true;
    monsterChoiceText->text = model.choice;
    wish->SetActive(!model.choice.empty());
    const std::string_view language = localeManager->Locale().Name.substr(0, 2);
    // Without a letter group no voice is looked up, and the phoneme stays as it was.
    if (!model.choice.empty())
        phoneme = phonemeMap->GetPhoneme(model.choice, language, node->stage.Shared<AudioClips>());
    ApplyMonsterAsset(model.monsterAssets);
}

void Monster::ApplyMonsterAsset(const MonsterAssets& looks) {
    model.monsterAssets = looks;
    monsterRenderer->SetBodyTexture(looks.body);
    SetIdleState();
}

void Monster::JellySelected() {
    if (!eating && !full) SetReadyToEatAnimation();
}

void Monster::OnPhonemeCompleted(const std::string& letterGroup) {
    // The channel tells of whichever group is finished, so each monster picks out its own.
    if (letterGroup == model.choice) SetFullState();
}

void Monster::OnGameEnd() {
    // SetFullState had closed it to touches; open again, a full monster can be clicked for a burp.
    raycastTarget->catchesTouches = true;
    wish->SetActive(false);  // the monsters move too close together for it
}

// ---- eating ----

bool Monster::IsPairableWith(const IPairableItem& other) const {
    const auto* const cake = dynamic_cast<const FeedableItem*>(&other);
    // More than a question: a match also lowers the channel's counts of words on the belts and
    // left to play, so ask once for each feeding.
    return cake && answerChannel->CheckAnswer(*cake->GetAnswer(), model.choice);
}

// It may still be chewing another cake, which goes its way beside this one.
void Monster::PairedWith(IPairableItem& cake) {
    const Ref<FeedableItemModel> word = dynamic_cast<FeedableItem&>(cake).GetAnswer();
    // Scored with the streak as it was before this word, since IncreaseStreak comes later: a
    // monster at 0 is scored with 0 and then goes to 1.
    const float score = scoreChannel->OnMonsterFed(streak, word->mistake_count);
    // The head jumps the rest of the way to its target instead of gliding there while it chews.
    monsterRenderer->ForceToTargetPosition();
    IncreaseStreak();
    SetEatingAnimation();
    AnimateFloatingScore(score);
    eating = true;
    PlayAudio(phonemeMap->Gulp(gulps));
    // After the happy face a dragged cake goes down without a wait, another one only after
    // jumpSeconds. Dragged is read now, while the sequence is built, not when that wait begins.
    animationMonsterTween = Animate(EndsWhen::SwitchedOff)
        .Wait(scoreChannel->answerCorrectDelay)
        .Call([this] { SetCorrectAnimation(); })
        .Wait(pairingChannel->Dragged ? 0 : FeedableItem::jumpSeconds)
        .Call([this, word] { Swallow(word); });
}

void Monster::Swallow(const Ref<FeedableItemModel>& word) {
    AnimateWordBelly(word->Answer());
    eating = false;
    // For the last word of its group this leads on to OnPhonemeCompleted and the full state.
    answerChannel->TriggerAnsweredCorrectly(word);
}

void Monster::PairedUnsuccessful(IPairableItem& pair) {
    const auto* const cake = dynamic_cast<FeedableItem*>(&pair);
    if (!cake) return;
    SafeKill(animationMonsterTween, true);  // what it still has in its mouth goes down first
    // Noted after the word in the mouth, so that the batch keeps the order of feeding. The test of
    // full comes later still, because that word may have been the group's last.
    answerChannel->AddAnswerToBatch(cake->GetAnswer(), false);
    if (full) return;
    monsterRenderer->AvoidPosition(cake->node->StagePosition());
    SetWrongAnimation();
    UpdateStreakOnAnswerWrong();
    // Until the delay is over the renderer holds the head away from the cake;
    // SetDefaultHeadPosition lets it go again.
    Animate(EndsWhen::SwitchedOff).Wait(scoreChannel->answerIncorrectDelay).Call([this] {
        answerChannel->TriggerAnsweredIncorrectly();
        monsterRenderer->SetDefaultHeadPosition();
    });
}

static Text& SpawnText(Pool& pool, Vec2 position, std::string words, Color color) {
    // The label stays taken until the last call of its animation hands it back to the same pool.
    const Ref<Node> spawned = pool.Spawn({});
    spawned->position = position;
    Text& text = *spawned->Get<Text>();
    text.text = std::move(words);
    text.color = color;
    return text;
}

void Monster::AnimateFloatingScore(float score) {
    Text& text = SpawnText(*floatingScoresPool, monsterRenderer->HeadPosition() + Vec2{3, -1.5f} * worldUnit,
                           FormatText("+{0}", std::lrint(score)), {0, 0.36f, 0.09f, 0});
    // Both start together: it rises 2 world units in 1.5 seconds, while its alpha goes from 0 to 1
    // in the first half second.
    Animate(EndsWhen::SwitchedOff)
        .Append(By<&Node::position, &Vec2::y>(*text.node, 2 * worldUnit, 1.5f, ease::OutExpo))
        .Join(To<&Text::color, &Color::a>(text, 1, 0.5f))
        .Call([this, &text] { floatingScoresPool->Despawn(*text.node); });
}

void Monster::AnimateWordBelly(const std::string& word) {
    Text& text = SpawnText(*correctAnswerPool, monsterRenderer->HeadPosition(), word, {0.97f, 0.82f, 0.4f, 0.75f});
    // Asks for the place anew at each step, because the body sways and wiggles under the word as
    // it slides.
    const auto slide = [this, &text](float t) {
        const auto [position, angle] = monsterRenderer->GetPositionInBody(t);
        text.node->position = position;
        text.node->rotation.z = angle + 45;
    };
    // SpawnText has put the word on the head, so it is moved to its starting point before the
    // animation's first step.
    slide(0.3f);
    Animate(EndsWhen::SwitchedOff)
        .Append(FromTo(0.3f, 0.65f, 4, slide))
        .Append(To<&Text::color, &Color::a>(text, 0, 0.3f))
        .Call([this, &text] { correctAnswerPool->Despawn(*text.node); });
}

// ---- its streak ----

void Monster::SetStreak(int value) {
    // Bounded from below only: with a limit of -3, a value of -4 becomes -3. Upwards it goes on
    // counting, and SetExcitement caps the effect on the body.
    streak = std::max(value, scoreChannel->streakNegativeLimit);
    monsterRenderer->SetExcitement(streak);
}

// The first wait is doubled: a threshold of 10 seconds gives 20 to 21 before the streak first
// drops.
void Monster::StartStreak() { StartStreakThreshold(2 * scoreChannel->StreakThresholdTime()); }

void Monster::IncreaseStreak() {
    // One right word ends all sadness: -2 goes to 0, not to -1.
    SetStreak(streak < 0 ? 0 : streak + 1);
    StartStreakThreshold(scoreChannel->StreakThresholdTime());
}

void Monster::DecreaseStreak() {
    SetStreak(streak - 1);
    // At the bottom a running animation is finished first, so that its later steps cannot replace
    // the face StreakTimeOver sets next.
    if (streak <= scoreChannel->streakNegativeLimit) SafeKill(animationMonsterTween, true);
}

void Monster::UpdateStreakOnAnswerWrong() {
    // Ends a good run only. A negative streak stays as it is, and the timer runs on.
    if (streak > 0) SetStreak(0);
}

// Up to a second longer, so that the monsters do not all droop at once.
void Monster::StartStreakThreshold(float seconds) {
    // There may be only one timer, or the streak would drop more than once for each wait.
    SafeKill(streakThresholdTween);
    streakThresholdTween =
        Animate(EndsWhen::SwitchedOff).Wait(seconds + Random::Between(0, 1)).Call([this] { StreakTimeOver(); });
}

void Monster::StreakTimeOver() {
    DecreaseStreak();
    streak == 0 ? SetIdleAnimation() : SetNeglectedAnimation();
    // With a limit of -2 a monster left alone goes 0, -1, -2 and then has no timer, until a right
    // word starts one in IncreaseStreak.
    if (streak > scoreChannel->streakNegativeLimit) StartStreakThreshold(scoreChannel->StreakThresholdTime());
}

// ---- the finger ----

void Monster::OnPointerEnter(Pointer& pointer) {
    if (full || !pointer.isDragging || !pointer.dragged || !pointer.dragged->Get<IPairableItem>()) return;
    // Ends the routine of an earlier visit, or two of them would set the scale of the same mouth.
    StopGaping();
    monsterRenderer->Follow(pointer.dragged);
    gaping = Start(Gape(pointer.dragged));
}

void Monster::OnPointerExit(Pointer&) { StopGaping(); }

// The nearer the cake, the wider its mouth.
Routine Monster::Gape(Ref<Node> food) {
    constexpr float reach = 5 * worldUnit;
    while (food && food->IsActive() && pairingChannel->Dragged) {
        const float distance = (food->StagePosition() - MouthPosition()).Length();
        // Gives 1.5 at the mouth, 1.25 at 2.5 world units and 1 from 5 onwards, where min stops it
        // from shrinking further.
        const float wide = 1.5f - 0.5f * std::min(distance, reach) / reach;
        mouth->node->scale = {wide, wide, 1};
        co_await NextFrame();
    }
    StopGaping();
}

void Monster::StopGaping() {
    monsterRenderer->StopFollowing();
    mouth->node->scale = {1, 1, 1};
    if (gaping) gaping->Stop();
}

void Monster::OnClick(Pointer&) {
    // The two-second sequence below also serves as a lock: while it plays, further clicks do
    // nothing.
    if (!full || burpAudios.empty() || IsPlayingCheck(animationMonsterTween)) return;
    const MonsterAssets& looks = model.monsterAssets;
    // Goes to the renderer alone, so the streak itself does not change.
    monsterRenderer->SetExcitement(2);
    SetFaceSprites(looks.eyeClosed, looks.mouthHover);
    PlayAudio(burpAudios[Random::Below(static_cast<int>(burpAudios.size()))]);
    animationMonsterTween = Animate(EndsWhen::SwitchedOff).Wait(2).Call([this, &looks] {
        monsterRenderer->SetExcitement(0);
        SetFaceSprites(looks.eyeClosed, looks.mouthFull);
    });
}

}  // namespace Kelmo
