// Buttons that publish the command of their model and then ask for a click sound. They differ in what they show:
//
//     close: icon_button
//     ...
//     close->ApplyModel(model);
//
// The press itself is that of the BevelButton or another IButton on the same node.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/text.h"
#include "ui/buttons/button_model.h"
#include "ui/skins/bevel_skinner.h"
#include "ui/skins/skin_builder.h"

namespace Kelmo {

class ModelButton : public BehaviourV2 {
    DESCRIBED
public:
    virtual void ApplyModel(const Ref<ButtonModel>&);
    void WhenClicked();

protected:
    void AfterAwake() override;
    void OnEnabled() override { ApplySkin(true); }
    void OnDisabled() override { ApplySkin(false); }
    virtual void ApplySkin(bool enabled);

    Ref<ButtonModel> model;
    std::string audioClipName = std::string(ButtonModel::FORWARD_AUDIO);  // unless the model has one of its own
    Ref<SkinBuilder> skinBuilder;
};

}  // namespace Kelmo
