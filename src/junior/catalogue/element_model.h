// The kinds of elements, each a set of capabilities. Every element has a model of its own, so that what changes in it
// (broken, switched on, whom it follows) concerns nobody else.
#pragma once

#include "junior/catalogue/capabilities.h"

namespace Kelmo::Junior {

class ElementModel : public RefTarget, public IElementModel {
public:
    bool IsRelatedToOrIs(EElementId) const;  // itself, or any model up the chain of its parents
    const Ref<ElementModel>& ParentModel() const { return parentModel; }
    std::string ToString() const { return std::string(NameOf(id)); }

    template <class Capability>
    Capability* As() {  // null when it has not got it
        return dynamic_cast<Capability*>(this);
    }
    template <class Capability>
    bool Is() const {
        return dynamic_cast<const Capability*>(this) != nullptr;
    }

    Ref<ElementModel> parentModel;
    EElementId id = EElementId::None;
    std::string silhouette_icon;
};

// Fills the id and the fields of all its capabilities: from the catalogue, or from the `element` of an area.
void Read(const JsonValue&, ElementModel&);

Ref<ElementModel> MakeElementModel(std::string_view className);  // throws where there is no such class

// ---- who lives ----

struct CreatureModel : ElementModel, IFollowModel, IIdleExplorationModel, IIdleStandingModel, IEmotionResponder,
                       IElementWearer, IGrabber, IEater, IIdleDancing {
    CreatureModel();
};
struct BirdModel : CreatureModel {};
struct CrawlerModel : CreatureModel {};
struct HedgehogModel : CreatureModel, IBreaker {};
struct CanineModel : CreatureModel, IFetchModel {};

struct MainCharacterModel : ElementModel, IPlayerGuideModel, IGrabber, IEmotionResponder, IIdleStandingModel, IStrength,
                            IElementWearer, IIdleDancing, IEater {
    MainCharacterModel() { MovementSpeed = 2; }
};
struct MivoModel : ElementModel, IFollowModel, ICreateArea, ICollectParticle {};
struct CloudModel : ElementModel, IFollowModel, IEmitParticles, ICreateElement, IEater {};
struct CreateAreaModel : ElementModel, IFollowModel {};

// ---- what can be carried ----

struct FoodModel : ElementModel, IEatable, IGrabbable {};
struct BerryModel : FoodModel {};
struct ObjectModel : ElementModel, IGrabbable, IThrowable {};
struct ShellModel : ObjectModel {};
struct BallModel : ObjectModel, IBouncer, IBreakable {};
struct SnowballModel : ObjectModel, IBrittle, IBreakable, IMergeable {};  // anything of which two make a third
struct WearableModel : ElementModel, IWearable {};
struct IceCubeModel : WearableModel, IEatable {};

// ---- what stands ----

struct StructureModel : ElementModel {};
struct TreeModel : StructureModel {};
struct FountainModel : StructureModel, IEmitParticles, IAttract {};
struct SugarShakerModel : FountainModel, ICreateElement {};  // anything that gives something when it is visited
struct IceCreamMachineModel : StructureModel, IEater {};
struct ShelterModel : StructureModel, IShelter {};
struct ShipModel : StructureModel, IHaveBoardingSpots {};
struct SnowmanModel : StructureModel, IElementWearer {};
struct ChestModel : ElementModel, IAttract {};
struct BoomBoxModel : ElementModel, IMusicPlayer {};

// ---- what leads elsewhere ----

enum class EDoorTheme { grass, beach, hub, autumn, snow, pirate_beach };

struct EntranceModel : ElementModel, IWorldLoader {};
struct PortalModel : EntranceModel, IWorldProgress, IPortalInfo {
    EDoorTheme Theme() const;  // grass when the text names none
};

struct PowerModel : ElementModel {};
struct LearningExperienceSphereModel : PowerModel, ILearningExperienceData {};
struct VideoSphereModel : PowerModel, IVideoLoader {};

}  // namespace Kelmo::Junior
