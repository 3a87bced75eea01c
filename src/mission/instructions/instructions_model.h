// How a mission is played: a title, and below it texts, pictures or a film.
#pragma once

#include "net/data/data_spec.h"

namespace Kelmo {
class GETRequest;
}

namespace Kelmo::App::Mission {

class InstructionsModel;

namespace InstructionsSignals {
inline constexpr Command<Ref<GETRequest>> cmd_Icon_Click{"cmd://mission/instructions/open"};
inline constexpr Command<Ref<InstructionsModel>> model_InGame_Received{
    "model://instructions/in-game/received"};  // null: none
inline constexpr Command<Ref<InstructionsModel>> model_Model_Ready{"model://instructions/model/ready"};
inline constexpr const char* txn_Image_Download = "txn://instructions/image-download";
inline constexpr const char* txn_Icon_Click = "txn://instructions-click";
}  // namespace InstructionsSignals

class InstructionsItemModel : public Object {
    DESCRIBED
public:
    bool IsText() const { return !text.empty(); }
    bool IsImage() const { return !image_url.empty(); }
    bool IsVideo() const { return !video_url.empty(); }

    std::string type;
    std::string text, audio_url, image_url, video_url;
    std::string content;  // the address of the film that is played
};

class InstructionsModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view Type = "InstructionsShort";
    static DataSpec ProvideSpec();

    bool IsShort() const { return type == Type; }  // it fits the screen

    std::string type, title;
    std::vector<Ref<InstructionsItemModel>> items;
};

}  // namespace Kelmo::App::Mission
