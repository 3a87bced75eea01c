// The boxes of the goodie shops: one goodie with its price, and how the shop works, read aloud.
#pragma once

#include "core/builders/laizy_component.h"
#include "engine/sound/audio_clip.h"
#include "navigation/screen_interfaces.h"
#include "net/assets/downloaders.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "ui/buttons/button_model.h"
#include "ui/modals/generic_modal.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

// A number of coins or of gems.
class GoodiePrice : public Component {
    DESCRIBED
public:
    void Show(const std::string& amount, bool isGem);

private:
    LaizyComponent coinBubble, gemBubble;
};

class ModalGoodieModel : public GenericModalModel {
    DESCRIBED
public:
    static constexpr const char* Type = "ModalGoodie";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    bool isGem = false;
    int costs = 0;
};

class PurchaseModal : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<ModalGoodieModel>&);

private:
    LaizyComponent price;
};

class PhysicalGoodieInfoTileModalModel : public GenericModalModel, public IDataModel {
    DESCRIBED
public:
    static constexpr const char* Type = "ShopPhysicalTileInfo";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    void OnModelized(const Json&) override;
    bool isAudioReady() const;

    std::string header_audio_url, description, description_audio_url;
    Ref<ButtonModel> button;
    Ref<AudioClip> HeaderAudioClip, descriptionAudioClip;

private:
    void TakeClips(IAudioDownloader&);

    SmartLogger& logger = SmartLogger::GetLogger<PhysicalGoodieInfoTileModalModel>();
};

class PhysicalGoodieInfoTileModal : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<PhysicalGoodieInfoTileModalModel>&);

private:
    void OnDisabled() override;
    Routine PlayAudio(Ref<PhysicalGoodieInfoTileModalModel>);
    Wait Play(const Ref<AudioClip>&);

    float audioDelay = 0.5f;
    Ref<RoutineJob> reading;
};

}  // namespace Kelmo
