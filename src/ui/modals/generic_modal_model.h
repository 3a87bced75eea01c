// What a message box says and which buttons it has; the server can send one, too.
//
//     const auto modal = Make<GenericModalModel>();
//     modal->header = babel->GetText("Out of Storage!");
//     modal->buttons = {ok};
//     bus->Publish(ScreenStackSignals::cmd_LoadScreen, modal->AsRoute("app_storage_modal"));
#pragma once

#include "navigation/route.h"
#include "net/data/data_spec.h"
#include "ui/avatars/avatar_item_model.h"
#include "ui/buttons/button_model.h"

namespace Kelmo {

class GenericModalModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "GenericModal";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    std::optional<std::string> header;  // without one, the last header stays
    std::string content;
    std::string image_url;
    Ref<Sprite> sprite;  // the icon in the header, which jumps; or else one by its key:
    ImagesEnum imageEnum = ImagesEnum::NoImage;
    std::optional<std::vector<Ref<ButtonModel>>> buttons;  // the first one is the call to action
    std::string headerTemplate;                            // in place of the usual header
    Ref<AvatarItemModel> avatarItemModel;                  // its card stands in place of the picture
    bool enableBackButton = true;                          // a cross, and taps beside the box
    int coins = 0;
    std::string audioUrl;

    Ref<Route> AsRoute(std::string variationKey);  // the occasion: each has a box of its own
};

}  // namespace Kelmo
