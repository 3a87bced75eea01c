#include "home/levels/mission_progress_button.h"
#include "engine/scene/setting.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo::App::Components {

DESCRIBE(MissionProgressButton,
    inject<&T::skinSet>(), child<&T::label>(), child<&T::lock>(), child<&T::checkMark>("check"))

void MissionProgressButton::AfterAwake() {
    toggle = node->Get<KelmoToggle>();
    bevel = node->Get<RoundBevelEffect>();
    face = node->Get<Picture>();
    toggle->Bevel()->onValueChanged.Add(*this, [this](bool on) { Paint(on); });
}

void MissionProgressButton::ApplyModel(const MissionProgressButtonModel& model, bool interactable) {
    skin = skinSet->NameToSkin(model.quizModel->skin_code);
    locked = model.locked;
    label->text = model.quizModel->level;
    checkMark->SetActive(model.completed);
    bevel->SetRoundLeft(model.left);
    bevel->SetRoundRight(model.right);
    toggle->Bevel()->SetInteractable(interactable && !locked);
    toggle->SetToggleGroup(model.toggleGroup);
    Paint(toggle->IsOn());
}

void MissionProgressButton::SetIsOn(bool on) {
    toggle->SetIsOn(on);
    Paint(on);
}

void MissionProgressButton::Hide() { UIExtension::SetVisible(*node->Get<CanvasGroup>(), false); }

// ---- colours ----

void MissionProgressButton::Paint(bool on) {
    lock->SetActive(locked);
    label->node->SetActive(!locked);
    if (locked)
        PaintLocked();
    else if (on)
        Paint(skin->Primary(), skin->Dark(), skin->button_text);
    else
        Paint(skin->Light(), skin->SecondaryDark(), skin->VeryDark());
}

void MissionProgressButton::PaintLocked() {
    Paint(skin->SecondaryDark(), skin->SecondaryDark(), skin->VeryDark());
    lock->Get<Picture>()->color = skin->VeryDark();
}

void MissionProgressButton::Paint(Color ground, Color edge, Color text) {
    face->color = ground;
    bevel->SetBevelColor(edge);
    bevel->SetCarveColor(edge);
    label->color = text;
}

// ---- what the end of a mission shows ----

Sequence& MissionProgressButton::AnimateComplete() {
    SetIsOn(true);
    checkMark->SetActive(true);
    checkMark->scale = {0, 0, 1};
    return Animate().Append(To<&Node::scale>(*checkMark, {1, 1, 1}, 0.3f, ease::OutBack));
}

Sequence& MissionProgressButton::AnimateUnlocked() {
    return Animate()
        .Call([this] {
            locked = false;
            Paint(true);
        })
        .Append(To<&Node::scale>(*node, {1.2f, 1.2f, 1}, 0.1f, ease::OutCubic))
        .Append(To<&Node::scale>(*node, {1, 1, 1}, 0.1f, ease::InCubic));
}

}  // namespace Kelmo::App::Components
