// Progress bars in the colours of a skin.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo::App::UI {

struct ProgressBarModel {
    static const ProgressBarModel Null;  // shows no bar

    bool enabled = true;
    float progress = 0;  // up to 1
    Ref<SkinModel> skin;
    std::string skin_code;  // in place of a skin
};

inline const ProgressBarModel ProgressBarModel::Null{.enabled = false};

}  // namespace Kelmo::App::UI

namespace Kelmo {

using App::UI::ProgressBarModel;

// Stretches its bar within the track.
class ProgressBar : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ProgressBarModel&);
    void ApplyModel_ProgressOnly(const ProgressBarModel&);
    void ApplyModel_AlwaysVisible(const ProgressBarModel&);  // also one that is not enabled
    void ApplySkin(const Ref<SkinModel>&, const std::string& skin_code);
    void UpdateProgress(float);

private:
    void AfterAwake() override { ownSprite = bar->sprite; }
    void OnEnabled() override { ApplySkin(skin, skinCode); }

    Ref<SkinSetData> skinSet;
    Ref<Picture> track, bar;
    Ref<Sprite> ownSprite;  // a full bar has the shape of the track
    Ref<SkinModel> skin;
    std::string skinCode;
};

// Fills its bar, in two colours of a skin's palette.
class TheProgressBar : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ProgressBarModel&, ESkinColor track, ESkinColor bar);
    void ApplyModel(const ProgressBarModel&, Color trackColor, Color barColor);
    void UpdateSkin();

    // Animate().Append(bar->AnimateBar(1, 0.5f)). A sequence that is tagged with the bar ends with it.
    Tween AnimateBar(float endpoint, float time) { return To<&Picture::filled>(*fillImage, endpoint, time); }
    const Ref<Picture>& Bar() const { return fillImage; }

private:
    void OnEnabled() override { UpdateSkin(); }
    void OnDisabled() override;

    Ref<SkinSetData> skinSet;
    Ref<SkinModel> skin;
    Ref<Picture> backgroundImage, fillImage;
    ESkinColor track = ESkinColor::Secondary, bar = ESkinColor::Primary;
};

}  // namespace Kelmo
