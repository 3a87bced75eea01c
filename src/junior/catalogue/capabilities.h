// What an element can do, and the values that it does it with. A model has some of these, and whoever needs one asks
// for it: model->As<IEater>(). Clips, sounds and pictures are given by name; an empty one is none.
#pragma once

#include "engine/scene/node.h"
#include "junior/client/href.h"
#include "junior/common/ids.h"

namespace Kelmo::Junior {

class ElementBehaviourManager;
class ReactionModel;

enum class EEmotionType { None, Celebrate, Disappointed, Happy };

struct Emotion {
    EEmotionType EmotionType = EEmotionType::None;
    std::string AnimationClip;
    std::string AudioClip;
};

struct IElementModel {
    virtual ~IElementModel() = default;
};

// ---- getting about ----

struct IMovableModel {
    float MovementSpeed = 0;  // units a second
    std::string MoveAnimationClip;
};

struct IFollowModel : virtual IMovableModel {
    Ref<Node> FollowTarget;
    float FollowDistance = 0;
    std::string FollowAudioClip;
    float FollowSpeedMultiplier = 0;
};

struct IFetchModel : virtual IMovableModel {
    const std::string& FetchAnimationClip() const { return MoveAnimationClip; }

    float FetchDistanceRange = 5;
    float FetchSpeedMultiplier = 2;
};

struct IIdleExplorationModel : virtual IMovableModel {
    Vec2 MoveDistanceRangeRange{1, 3};  // at least, at most
};

struct IIdleStandingModel {
    Vec2 IdleStandingDuration{1, 2};  // seconds: at least, at most
    std::string IdleStandingAnimationClip;
};

struct IPlayerGuideModel : virtual IMovableModel {};  // walks to where the child taps

// ---- attributes ----

struct IAttribute {};

struct IEmotionResponder : IAttribute {
    const Emotion* Find(EEmotionType) const;  // null when it has none of that type

    std::vector<Emotion> Emotions;
};

struct IAttract : IAttribute {
    EEmotionType AttractedEmotion = EEmotionType::None;
    bool AttractsInfinitely = false;
};

struct IBouncer : IAttribute {
    int Jumps = 0;
};

struct IBreakable : IAttribute {
    std::string BrokenState;
    std::string BreakAnimation;
    std::string BreakAudioClip;
    bool IsBroken = false;
};

struct IBreaker : IAttribute {};
struct IBrittle : IAttribute {};  // breaks wherever it lands
struct IEatable : IAttribute {};

struct ICollectParticle : IAttribute {
    EElementId ParticleElementID = EElementId::None;
    int ParticleAmount = 5;
};

struct ICreateArea : IAttribute {
    bool CanCreateArea = false;
};

struct ICreateElement : IAttribute {
    EBehaviourId ListenedToBehaviour{};
    EElementId ElementToCreate = EElementId::None;
};

struct IEater : IAttribute {
    std::vector<EElementId> Eatables;  // food has to be all of these
    std::string EatAnimationClip;
};

struct IElementWearer : IAttribute {
    std::vector<std::string> WearPositions;
};

struct IWearable : IAttribute {
    std::string WearablePosition;
    std::string AlternativeSprite;  // while it is worn
};

struct IEmitParticles : IAttribute {
    bool IsOn = false;
    bool IsInfinite = false;
    int BurstAmount = 0;
};

struct IGrabbable : IAttribute {
    std::string GrabSound;
};

struct IGrabber : IAttribute {
    float DistanceRange = 1;
};

struct IHaveBoardingSpots : IAttribute {
    std::vector<EElementId> BoardableElements;  // a passenger has to be one of these
    EEmotionType EmotionWhenBoarded = EEmotionType::None;
};

struct IIdleDancing : IAttribute {
    float DistanceToDance = 2;
    std::string DanceAnimationClip;
};

struct IMergeable : IAttribute {
    EElementId ElementToMergeInto = EElementId::None;
};

struct IMusicPlayer : IAttribute {
    std::string MusicClip;
    std::string MusicOffSprite, MusicOnSprite;
};

struct IShelter : IAttribute {
    std::string EmptySprite, FullSprite;
};

struct IStrength : IAttribute {
    float Strength = 1;
};

struct IThrowable : IAttribute {
    float Weight = 1;
};

// ---- what the server says ----

struct ILearningExperienceData {
    Ref<Junior::ReactionModel> ReactionModel;              // to the game's result
    Weak<ElementBehaviourManager> triggeredTargetManager;  // whose behaviour has brought the sphere
    Ref<Href> DataHref;
    std::string feature_type;
};

struct IVideoLoader {
    std::string VideoUrl;
};

struct IWorldLoader {
    Ref<Href> next_world_href;
};

struct IPortalInfo {
    std::string theme, theme_image_url;
};

struct IWorldProgress {
    int total_areas = 0, completed_areas = 0, unlocked_areas = 0;
    bool is_completed = false;
};

}  // namespace Kelmo::Junior
