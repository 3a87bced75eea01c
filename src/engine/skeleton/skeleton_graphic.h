// Shows a 2D skeleton with its origin at the node's pivot, and plays its animations one after another.
//
//     SkeletonGraphic asset=Monster001 initialSkin=Boss startingAnimation=Idle startingLoops=true
//
//     boss->SetAnimation("Hide");
//     boss->AddAnimation("EntryDrop", Plays::Once, 0.8f).fired.Add(*this, [this](const SkeletonEvent&) { Shake(); });
//     boss->AddAnimation("Idle", Plays::InALoop);
//
// No flow hangs on missing art: an animation that the skeleton lacks completes and ends with the next update.
#pragma once

#include "engine/drawing/graphic.h"
#include "engine/skeleton/skeleton.h"
#include "engine/skeleton/skeletons.h"

#include <deque>

namespace Engine {

enum class Plays { Once, InALoop };

// One animation that plays, or waits for its turn.
class Playback : public RefTarget {
public:
    std::string name;
    double Seconds() const { return seconds; }  // since it began, over all rounds
    int Round() const { return loops ? rounds : 0; }
    float TimeInRound() const { return static_cast<float>(std::clamp<double>(seconds - RoundStart(), 0, length)); }

    Event<const SkeletonEvent&> fired;
    Event<> completed;  // after each round
    Event<> ended;      // it has made way for another one, or for none

private:
    friend class SkeletonGraphic;

    double RoundStart() const { return Round() * static_cast<double>(length); }
    bool IsOver() const { return !loops && rounds > 0; }
    bool IsPause() const { return name.empty(); }  // counts the delay of a first animation; nobody hears of it

    Ref<SkeletonAsset> asset;                      // keeps the animation alive
    const SkeletonAnimation* animation = nullptr;  // null when it is missing
    float length = 0;
    bool loops = false;
    double start = 0;  // in the seconds of the one before it
    double seconds = 0;
    int rounds = 0;  // that are complete
    std::size_t nextEvent = 0;
};

class SkeletonGraphic : public Graphic {
    DESCRIBED
public:
    // Changes to these count from the next Initialize on.
    Ref<SkeletonAsset> asset;
    std::string initialSkin;
    std::string startingAnimation;
    bool startingLoops = false;

    float timeScale = 1;
    bool showsParts = true;  // it plays on while they are hidden

    void Initialize();                                            // anew; those who listen stay
    Skeleton* Posed() { return posed ? &*posed : nullptr; }       // null without an asset
    const Skeleton::Bone* FindBone(std::string_view name) const;  // until it is rebuilt; null when there is none
    bool HasAnimation(std::string_view name) const { return FindAnimation(name); }
    float SecondsOf(std::string_view animation) const;  // 0 of a missing one

    Playback& SetAnimation(const std::string& name, Plays = Plays::Once);  // in place of all that plays and waits
    // After the last one has completed its round; or, with a delay, so many seconds after that one has begun.
    Playback& AddAnimation(const std::string& name, Plays = Plays::Once, float delay = 0);
    void SetToSetupPose();  // and plays nothing
    const Ref<Playback>& Current() const { return current; }  // keeps its last pose when it is over; may be null
    void Update(float seconds);  // moves on at once, whatever the time scale; by 0, it shows how an animation begins

    // Of all animations, after their own listeners.
    Event<const SkeletonEvent&> fired;
    Event<const Playback&> completed, ended;

    Event<Skeleton&> animated;  // what listeners do to the bones is part of the pose
    Event<> rebuilt;

private:
    void Prepare() override { Initialize(); }
    void OnUpdate(float seconds) override { Update(seconds * timeScale); }
    void Draw(Painter&) override;
    std::string InWords() const override;

    const SkeletonAnimation* FindAnimation(std::string_view name) const;
    Ref<Playback> MakePlayback(const std::string& name, Plays) const;
    void Replace(Ref<Playback> next);
    void End(const Playback&) const;
    void PlayOn(double seconds);
    void PlayTo(const Ref<Playback>&, double seconds);
    void FireEvents(const Ref<Playback>&);
    void ShowPose();

    Ref<SkeletonAsset> shown;
    std::optional<Skeleton> posed;
    Ref<Playback> current;
    std::deque<Ref<Playback>> waiting;
    Mesh quads;  // kept for its memory
};

}  // namespace Engine
