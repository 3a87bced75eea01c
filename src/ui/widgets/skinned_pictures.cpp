#include "ui/widgets/skinned_pictures.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(PanelImage,
    inject<&T::skinSetData>(),
    property<&T::panelImage, &T::skin, &T::skinCode, &T::useTone, &T::tone>())
DESCRIBE(SkinableImageController, property<&T::skin, &T::img>())

void PanelImage::AfterAwake() {
    if (!panelImage) panelImage = node->Get<Picture>();
}

void PanelImage::ApplyModel() {
    if (!panelImage) return;
    if (skin.model) {
        panelImage->color = skin.Color();
    } else if (!skinCode.empty()) {
        const SkinModel& named = *skinSetData->NameToSkin(skinCode);
        panelImage->color = useTone ? named[tone] : named.panel;
    }
}

void PanelImage::ApplyModel(const std::string& code, bool useNewcolors) {
    skinCode = code;
    if (useNewcolors && skin.model) skin.model = skinSetData->NameToSkin(code);
    ApplyModel();
}

void PanelImage::ApplyModel(const Skin& chosen) {
    skin = chosen;
    ApplyModel();
}

void PanelImage::ApplyModel(ESkinColor color, const std::string& code) {
    skinCode = code;
    ApplyModel({skinSetData->NameToSkin(code), color});
}

void SkinableImageController::ApplySkin(const Ref<SkinModel>& model, bool enabled) {
    current = model ? model : skin;
    enabled ? SetDefaultSkin() : SetDisabledSkin();
}

void SkinableImageController::Paint(Color SkinModel::* color) {
    if (current) img->color = (*current).*color;
}

}  // namespace Kelmo
