// One level of a mission, in the bar of its levels.
#pragma once

#include "engine/canvas/groups.h"
#include "engine/text/text.h"
#include "home/content/quiz_model.h"
#include "ui/buttons/toggle_groups.h"
#include "ui/effects/round_bevel_effect.h"

namespace Kelmo::App::Components {

struct MissionProgressButtonModel {
    Ref<Mission::QuizModel> quizModel;
    Ref<KelmoToggleGroup> toggleGroup;
    bool left = false, right = false;  // which ends are round
    bool completed = false, locked = false;
};

class MissionProgressButton : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const MissionProgressButtonModel&, bool interactable);
    bool IsOn() const { return toggle->IsOn(); }
    void SetIsOn(bool);
    void Hide();  // keeps its place in the row

    Sequence& AnimateComplete();
    Sequence& AnimateUnlocked();

private:
    void AfterAwake() override;
    void Paint(bool on);
    void PaintLocked();
    void Paint(Color face, Color edge, Color text);

    Ref<SkinSetData> skinSet;
    Ref<Text> label;
    Ref<Node> lock, checkMark;
    Ref<KelmoToggle> toggle;
    Ref<RoundBevelEffect> bevel;
    Ref<Picture> face;

    bool locked = false;
    Ref<SkinModel> skin;
};

}  // namespace Kelmo::App::Components
