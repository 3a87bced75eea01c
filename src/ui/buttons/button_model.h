// What a button says, shows and does. Server replies bring them by these names, too.
//
//     const auto play = Make<ButtonModel>();
//     play->text = babel->GetText("Play");
//     play->SetCommand(MissionSignals::cmd_mission_load, mission);
//     button->ApplyModel(play);
#pragma once

#include "engine/sound/audio_clip.h"
#include "ui/images/image_set.h"
#include "ui/skins/skin_model.h"

namespace Kelmo {

enum class EIconPosition { Right, Left };

class ButtonModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view FORWARD_AUDIO = "sfx://button/forward";
    static constexpr std::string_view BACKWARD_AUDIO = "sfx://button/backward";

    std::string text;
    std::string command;      // published when it is tapped, with:
    Payload source;
    std::string action_type;  // the server's name for what the owner turns into a command

    Ref<SkinModel> skin;
    std::string skin_code;         // a skin by its name
    std::string parent_skin_code;  // that of the panel behind the button

    Ref<Sprite> image;
    std::string icon_name;  // in place of a picture, an image key by its name or:
    ImagesEnum imageEnum = ImagesEnum::NoImage;
    EIconPosition iconPosition = EIconPosition::Right;

    std::string audioFX_clipName;  // of the click; empty leaves it to the button
    std::string audio_url;         // the text, spoken
    Ref<Engine::AudioClip> AudioClip;

    bool IsValid() const { return !command.empty(); }

    template <class Carried, class... Given>
    void SetCommand(const Command<Carried>& published, const Given&... given) {
        command = published;
        source = published.With(given...);
    }
};

class ButtonWithOptionalIconModel : public ButtonModel {
    DESCRIBED
public:
    Ref<Sprite> icon;
};

struct ButtonTextAndSpriteModel {
    Ref<ButtonModel> btnModel;
    Ref<Sprite> sprite;
    bool isImageOnly = false, isTextOnly = false;
};

}  // namespace Kelmo
