// Dresses the app for the child's age: three segments, each with colours and pictures of its own.
#pragma once

#include "account/users/base_user.h"
#include "core/behaviour_v2.h"
#include "engine/canvas/camera.h"
#include "engine/scene/setting.h"
#include "ui/images/image_set.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

class SegmentationManager : public BehaviourV2, public ISegmentationProvider {
    DESCRIBED
public:
    SegmentsEnum GetCurrentSegmentation() const override { return segment; }
    void SwitchSegmentation(SegmentsEnum, std::function<void()> callback, float transitionDuration) override;

    // Anything that templates can name, such as a Ref<Sprite>, from what one age has of its own. It comes with a later
    // frame; whoever asks again with the same handle hears no more of what was asked for before.
    template <class T>
    void LoadAsset(SegmentsEnum wanted, Ref<Sequence>& handle, const std::string& name,
                   std::function<void(const T&)> onLoaded) {
        if (handle) handle->Stop();
        handle = Animate().Call([this, address = AddressOf(wanted, name), onLoaded] {
            T asset;
            Read(Setting{address, *node}, asset);
            onLoaded(asset);
        });
    }

private:
    static std::string AddressOf(SegmentsEnum, const std::string& asset);
    void AfterAwake() override { graph->RegisterModule(Ref<Object>(*this)); }
    void CurrentUser(const Ref<BaseUser>&);
    void ChangeBackground(SegmentsEnum, float seconds);
    Ref<ISegmentationProvider> ProvideSegmentation() { return Ref<SegmentationManager>(*this); }
    Ref<IImageSetManager> ProvideImageSetManager() { return imageSetManager; }

    Ref<Camera> backgroundCamera;
    Ref<IImageSetManager> imageSetManager;
    std::vector<ColorSegment> backgroundColors;
    SegmentsEnum segment = SegmentsEnum::not_loaded;
};

}  // namespace Kelmo
