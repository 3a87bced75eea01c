// The small members of the family: what they show of their model is all that tells them apart.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "ui/buttons/model_button.h"

namespace Kelmo {

// Nothing: the template has all that there is to see.
class ImageButton : public ModelButton {
    DESCRIBED
};

class SkinnableCommandButton : public ModelButton {
    DESCRIBED
};

// Its picture.
class IconButton : public ModelButton {
    DESCRIBED
public:
    void ApplyModel(const Ref<ButtonModel>&) override;

protected:
    Ref<Picture> icon;
};

// A model without a picture leaves the one of the template.
class ActionButtonIcon : public IconButton {
    DESCRIBED
public:
    void ApplyModel(const Ref<ButtonModel>&) override;
};

// Its text, on the child "text".
class LabelButton : public ModelButton {
    DESCRIBED
public:
    void ApplyModel(const Ref<ButtonModel>&) override;
    void ApplyModel(const std::string& words) { text->text = words; }
    void SetTextColor(Color color) { text->color = color; }

private:
    Ref<Text> text;
};

// The same on the child "labelText", beside an icon of the template.
class LabelIconButton : public ModelButton {
    DESCRIBED
public:
    void ApplyModel(const Ref<ButtonModel>&) override;

private:
    Ref<Text> labelText;
};

// Acts as soon as the finger comes down.
class OnPointerDownButton : public ModelButton, public PressHandler {
    DESCRIBED
    void AfterAwake() override {}
    void OnPointerDown(Pointer&) override { WhenClicked(); }
};

// Its text and, where it has one, its icon. It makes no sound.
class ButtonWithOptionalIcon : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<ButtonWithOptionalIconModel>&);
    void WhenClicked();

private:
    void AfterAwake() override;

    Ref<Text> text;
    Ref<Picture> icon;
    Ref<ButtonWithOptionalIconModel> model;
};

// Commands that the template or the owner knows: CommandButton command=cmd://screenstack/back
class CommandButton : public BehaviourV2 {
    DESCRIBED
public:
    void WhenClicked();
    void SetCommand(const Command<>& other) { command = other; }

private:
    void AfterAwake() override;

    std::string command, extra_command;
    std::string audioClipName = std::string(ButtonModel::FORWARD_AUDIO);
};

}  // namespace Kelmo
