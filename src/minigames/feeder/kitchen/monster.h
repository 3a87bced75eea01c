// A monster that eats the words of one letter group. Quick right feeds make it wild, waiting makes it sad.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/entity_pool.h"
#include "core/i18n/locale_manager.h"
#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "engine/sound/audio_source.h"
#include "engine/text/text.h"
#include "minigames/feeder/kitchen/monster_assets.h"
#include "minigames/feeder/kitchen/monster_phonemes.h"
#include "minigames/feeder/kitchen/monster_renderer.h"
#include "minigames/feeder/round/game_channel.h"
#include "ui/pairing/pairing_channel.h"

namespace Kelmo {

// IsPairableWith judges a cake, and PairedWith or PairedUnsuccessful carries out the result. The
// channels, the timers and the pointer change its face from outside that path, so the methods test
// eating and full before they do.
class Monster : public BehaviourV2, public IPairableItem, public HoverHandler, public ClickHandler {
    DESCRIBED
public:
    // Begins afresh for a letter group: streak 0, not full, open to touches, with the voice of
    // that group.
    void ApplyModel(const MonsterModel&);
    // Changes the looks alone and leaves the group, the streak and the voice as they are.
    void ApplyMonsterAsset(const MonsterAssets&);
    const std::string& Choice() const { return model.choice; }
    Vec3 MouthPosition() const { return mouth->node->StagePosition(); }
    bool IsFull() const { return full; }

    Node& element() const override { return *node; }
    bool IsPairableWith(const IPairableItem&) const override;
    void PairedWith(IPairableItem& cake) override;
    void PairedUnsuccessful(IPairableItem& cake) override;

    int Streak() const { return streak; }
    // Leaves the timer alone; StartStreak is what sets it going.
    void SetStreak(int);
    void StartStreak();

    // Its faces, with what it says to them: monster_faces.cpp.
    void SetIdleState();
    // Lasts until the next ApplyModel.
    void SetFullState();
    void SetIdleAnimation();
    void SetReadyToEatAnimation();
    void SetEatingAnimation();
    void SetCorrectAnimation();
    void SetWrongAnimation();
    void SetNeglectedAnimation();
    void SetFullAnimation();

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void JellySelected();
    void OnPhonemeCompleted(const std::string& letterGroup);
    void OnGameEnd();

    void Swallow(const Ref<FeedableItemModel>&);
    void AnimateFloatingScore(float score);
    void AnimateWordBelly(const std::string& word);

    void IncreaseStreak();
    void DecreaseStreak();
    void UpdateStreakOnAnswerWrong();
    void StartStreakThreshold(float seconds);
    void StreakTimeOver();

    void OnPointerEnter(Pointer&) override;
    void OnPointerExit(Pointer&) override;
    void OnClick(Pointer&) override;
    // Takes its Ref by value, since the routine lives on after the call that started it.
    Routine Gape(Ref<Node> food);
    void StopGaping();

    void SetFaceSprites(const Ref<Sprite>& eyes, const Ref<Sprite>& lips);
    void PlayAudio(const Ref<AudioClip>&, const char* group = "SoundVol");
    void Say(const MonsterClips& lines) { PlayAudio(phonemeMap->GetRandomClip(lines), ""); }  // as loud as any voice

    Ref<ILocaleManager> localeManager;
    Ref<MonsterFeederGameChannel> gameChannel;
    Ref<MonsterFeederAnswerChannel> answerChannel;
    Ref<MonsterFeederScoreChannel> scoreChannel;
    Ref<PairingChannel> pairingChannel;
    Ref<MonsterPhonemeMap> phonemeMap;
    // Without burps a click on a full monster does nothing.
    MonsterClips gulps, burpAudios;
    std::string scoreTemplate, wordTemplate;
    Ref<MonsterRenderer> monsterRenderer;
    Ref<Node> wish, bellyAnswersTransform;
    Ref<Text> monsterChoiceText;
    Ref<Graphic> raycastTarget;
    Ref<Picture> eye, mouth;
    Ref<AudioSource> audioSource;

    // Its own copy, in which ApplyMonsterAsset can replace the looks.
    MonsterModel model;
    // Looked up once in ApplyModel for model.choice, so that the faces need only draw a clip from
    // it.
    MonsterPhoneme phoneme;
    Ref<Pool> floatingScoresPool, correctAnswerPool;
    // The first lowers the streak; the second chews or burps. The sequence after a wrong word is
    // kept in neither, so killing these does not stop it.
    Ref<Sequence> streakThresholdTween, animationMonsterTween;
    // Null until a dragged cake first comes over the monster.
    Ref<RoutineJob> gaping;
    // Above 0 after quick right words, below 0 after long waits; SetStreak keeps it from falling
    // under streakNegativeLimit.
    int streak = 0;
    // From PairedWith to Swallow eating holds off the ready face. full does so too, and also shuts
    // out hovering and the disgusted face.
    bool eating = false, full = false;
};

}  // namespace Kelmo
