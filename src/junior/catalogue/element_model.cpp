/*
 * Makes a model from the name of its class and fills it from JSON. A table ties each key to a
 * member of one capability, and a cast at run time finds out whether the model at hand has that
 * capability, so a single table serves every kind of element. A field that cannot be read becomes
 * a fault in the caller's list and leaves the others to be read. The few questions that models
 * answer about themselves are here too.
 */
#include "junior/catalogue/element_model.h"
#include "engine/objects/unicode.h"

namespace Kelmo::Junior {

// The first of a type wins when there are several. The pointer leads into Emotions itself, so it
// must not be kept across a change to that vector.
const Emotion* IEmotionResponder::Find(EEmotionType type) const {
    const auto found = std::ranges::find(Emotions, type, &Emotion::EmotionType);
    return found == Emotions.end() ? nullptr : &*found;
}

// Climbs one parent at a time until the id fits or the parent is null. The chain must have no
// loop, or the search for an id that is not in it would never end.
bool ElementModel::IsRelatedToOrIs(EElementId wanted) const {
    return id == wanted || (parentModel && parentModel->IsRelatedToOrIs(wanted));
}

// Set before any record is read, so a field in the record overrides them. There is only one
// MovementSpeed, because the capabilities that move share IMovableModel as a virtual base.
CreatureModel::CreatureModel() {
    MovementSpeed = 1.2f;
    FollowDistance = 1.5f;
    FollowSpeedMultiplier = 2;
}

EDoorTheme PortalModel::Theme() const { return FindValue<EDoorTheme>(ToLower(theme)).value_or(EDoorTheme::grass); }

// ---- by the name of the class ----

template <class... Models>
static Ref<ElementModel> MakeOneOf(std::string_view className) {
    // The dot makes the whole class name count: without it, SphereModel would also fit
    // VideoSphereModel.
    const std::string ending = "." + std::string(className);
    Ref<ElementModel> made;
    // Goes through the classes in order and stops at the first that fits, so no more than one
    // model is made.
    if (((typeName<Models>.ends_with(ending) && (made = Make<Models>())) || ...)) return made;
    throw std::invalid_argument("there is no element model " + std::string(className));
}

Ref<ElementModel> MakeElementModel(std::string_view className) {
    return MakeOneOf<ElementModel, CreatureModel, BirdModel, CrawlerModel, HedgehogModel, CanineModel,
                     MainCharacterModel, MivoModel, CloudModel, CreateAreaModel, FoodModel, BerryModel, ObjectModel,
                     ShellModel, BallModel, SnowballModel, WearableModel, IceCubeModel, StructureModel, TreeModel,
                     FountainModel, SugarShakerModel, IceCreamMachineModel, ShelterModel, ShipModel, SnowmanModel,
                     ChestModel, BoomBoxModel, EntranceModel, PortalModel, PowerModel, LearningExperienceSphereModel,
                     VideoSphereModel>(className);
}

// ---- from JSON ----

static void Read(const JsonValue& value, Emotion& emotion) {
    // These keys begin with a capital, unlike those in the table below.
    emotion = {ValueAt<EEmotionType>(value.json, "EmotionType"), ValueAt<std::string>(value.json, "AnimationClip"),
               ValueAt<std::string>(value.json, "AudioClip")};
}

namespace {

struct ModelField {
    std::string_view key;
    void (*read)(const JsonValue&, ElementModel&);
};

// Chosen over the general overload for a Vec2. The numbers are read into a list of their own, and
// its length is checked before the range is touched.
void ReadField(const JsonValue& value, Vec2& range) {
    std::vector<float> ends;
    Read(value, ends);
    if (ends.size() != 2) value.Refuse("two numbers");
    range = {ends[0], ends[1]};
}

void ReadField(const JsonValue& value, auto& field) { Read(value, field); }

template <class Capability, class Value>
void ReadInto(const JsonValue& value, ElementModel& model, Value Capability::*field) {
    // A field for a capability that the model lacks is skipped without a fault: jumps on a tree
    // changes nothing.
    if (Capability* const capability = model.As<Capability>()) ReadField(value, capability->*field);
}

template <auto field>
constexpr auto into = [](const JsonValue& value, ElementModel& model) { ReadInto(value, model, field); };

// Endless particles attract without end; one that has no particles never does.
void ReadInfinity(const JsonValue& value, ElementModel& model) {
    // A fountain has both capabilities and gets both values, a cloud only the first. A chest
    // attracts but has no particles, so this key changes nothing in it.
    ReadInto(value, model, &IEmitParticles::IsInfinite);
    if (model.Is<IEmitParticles>()) ReadInto(value, model, &IAttract::AttractsInfinitely);
}

constexpr ModelField modelFields[] = {
    {"id", into<&ElementModel::id>},
    {"silhouette_icon", into<&ElementModel::silhouette_icon>},
    {"movementSpeed", into<&IMovableModel::MovementSpeed>},
    {"moveAnimationClip", into<&IMovableModel::MoveAnimationClip>},
    {"followDistance", into<&IFollowModel::FollowDistance>},
    {"followAudioClip", into<&IFollowModel::FollowAudioClip>},
    {"followSpeedMultiplier", into<&IFollowModel::FollowSpeedMultiplier>},
    {"fetchDistanceRange", into<&IFetchModel::FetchDistanceRange>},
    {"fetchSpeedMultiplier", into<&IFetchModel::FetchSpeedMultiplier>},
    {"moveDistanceRange", into<&IIdleExplorationModel::MoveDistanceRangeRange>},
    {"idleDuration", into<&IIdleStandingModel::IdleStandingDuration>},
    {"idleAnimationClip", into<&IIdleStandingModel::IdleStandingAnimationClip>},
    {"emotions", into<&IEmotionResponder::Emotions>},
    {"attractedEmotion", into<&IAttract::AttractedEmotion>},
    {"jumps", into<&IBouncer::Jumps>},
    {"brokenState", into<&IBreakable::BrokenState>},
    {"breakAnimation", into<&IBreakable::BreakAnimation>},
    {"breakAudioClip", into<&IBreakable::BreakAudioClip>},
    {"particleElementID", into<&ICollectParticle::ParticleElementID>},
    {"particleAmount", into<&ICollectParticle::ParticleAmount>},
    {"listenedToBehaviour", into<&ICreateElement::ListenedToBehaviour>},
    {"elementToCreate", into<&ICreateElement::ElementToCreate>},
    {"eatables", into<&IEater::Eatables>},
    {"eatAnimationClip", into<&IEater::EatAnimationClip>},
    {"wearablePositions", into<&IElementWearer::WearPositions>},
    {"wearablePosition", into<&IWearable::WearablePosition>},
    {"alternativeSprite", into<&IWearable::AlternativeSprite>},
    {"isInfinite", ReadInfinity},
    {"burstAmount", into<&IEmitParticles::BurstAmount>},
    {"grabSound", into<&IGrabbable::GrabSound>},
    {"distanceRange", into<&IGrabber::DistanceRange>},
    {"boardableElements", into<&IHaveBoardingSpots::BoardableElements>},
    {"emotionWhenBoarded", into<&IHaveBoardingSpots::EmotionWhenBoarded>},
    {"distanceToDance", into<&IIdleDancing::DistanceToDance>},
    {"danceAnimationClip", into<&IIdleDancing::DanceAnimationClip>},
    {"elementToMergeInto", into<&IMergeable::ElementToMergeInto>},
    {"musicClip", into<&IMusicPlayer::MusicClip>},
    {"musicOffSprite", into<&IMusicPlayer::MusicOffSprite>},
    {"musicOnSprite", into<&IMusicPlayer::MusicOnSprite>},
    {"emptySprite", into<&IShelter::EmptySprite>},
    {"fullSprite", into<&IShelter::FullSprite>},
    {"strength", into<&IStrength::Strength>},
    {"weight", into<&IThrowable::Weight>},
    {"next_world_href", into<&IWorldLoader::next_world_href>},
    {"theme", into<&IPortalInfo::theme>},
    {"theme_image_url", into<&IPortalInfo::theme_image_url>},
    {"total_areas", into<&IWorldProgress::total_areas>},
    {"completed_areas", into<&IWorldProgress::completed_areas>},
    {"unlocked_areas", into<&IWorldProgress::unlocked_areas>},
    {"is_completed", into<&IWorldProgress::is_completed>},
};

}  // namespace

void Read(const JsonValue& value, ElementModel& model) {
    for (const auto& [key, json] : value.AsObject().items()) {
        // Keys are compared letter by letter, capitals included. One that has no row in the table
        // is passed over in silence, so a new field needs a row before a record can set it.
        const auto field = std::ranges::find(modelFields, key, &ModelField::key);
        if (field == std::end(modelFields)) continue;
        try {
            field->read({json, value.faults}, model);
        } catch (const std::invalid_argument& fault) {
            value.faults.push_back("ElementModel." + key + ": " + fault.what());
        }
    }
}

}  // namespace Kelmo::Junior
