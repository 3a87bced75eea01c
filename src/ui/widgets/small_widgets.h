// Widgets with a single purpose, for the templates of other features.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/screen_contracts.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"

namespace Kelmo {

struct ButtonSignals {
    static constexpr std::string_view cmd_Next_Button = "cmd://buttons/next";
};

// Both act on a tap on the IButton of their node.
class BackButton : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr std::string_view BACKWARD_AUDIO = "sfx://button/backward";
    void OnClick();

private:
    void AfterAwake() override;
};

class NextButton : public BehaviourV2 {
    DESCRIBED
public:
    void OnClick() { bus->Publish(ButtonSignals::cmd_Next_Button); }

private:
    void AfterAwake() override;
};

// A text or a picture in the same place.
class TextImageLabelManager : public Component {
    DESCRIBED
public:
    void ShowImageOnly(const Ref<Sprite>&);
    void ShowTextOnly();

private:
    Ref<Text> text;
    Ref<Picture> image;
};

class UserAvatar : public Component {
    DESCRIBED
public:
    void ApplyModel(const Ref<Sprite>& sprite) { avatar->overrideSprite = sprite; }

private:
    Ref<Picture> avatar;
};

struct KelmoProgressBarModel {
    EKelmoColor bar_color, track_color;
};

// A bar whose fill is never narrower than high.
class KelmoProgressBar : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const KelmoProgressBarModel&);
    void SetProgress(float fraction);

private:
    Ref<KelmoColors> colors;
    Ref<Picture> barImage, trackImage;  // the whole length, and the fill inside it
};

class FontSizeText : public Object {
    DESCRIBED
public:
    std::string name;
    int textSize = 0, textLength = 0;  // for texts that are longer than this
};

// How large letters are, by the longest of the texts that stand together.
class FontSizeCalculator : public Asset {
    DESCRIBED
public:
    int ReturnTextSizePreset(const std::vector<std::string>& texts) const;

private:
    std::vector<Ref<FontSizeText>> fontSizes;  // the longest first; the last one is for all that are short
};

struct MoreInfoModel {
    std::string title, explanation;
    Ref<Sprite> image;
};

class MoreInfoPopup : public BehaviourV2, public IWorkflowScreen {
    DESCRIBED
public:
    void ApplyModel(const MoreInfoModel&);
    void WhenBack() override {}

private:
    Ref<Text> explanation, title;
    Ref<Picture> image;
};

}  // namespace Kelmo
