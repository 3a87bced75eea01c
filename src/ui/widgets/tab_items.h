// The tabs at the foot of the child's screens: the asset "tab_items".
#pragma once

#include "engine/drawing/sprite.h"
#include "engine/scene/assets.h"
#include "ui/images/images_enum.h"

namespace Kelmo {

class TabItemModel : public Object {
    DESCRIBED
public:
    std::string name;
    std::string title;  // in English
    ImagesEnum image = ImagesEnum::NoImage;
    Ref<Sprite> sprite;  // in place of the image
};

class TabItemModelSet : public Asset {
    DESCRIBED
public:
    static constexpr std::string_view PROFILE = "profile";
    static constexpr std::string_view SHOP = "shop";
    static constexpr std::string_view LIBRARY = "library";

    Ref<TabItemModel> NameToModel(std::string_view name) const;  // null when there is none

private:
    std::vector<Ref<TabItemModel>> tabItems;
};

}  // namespace Kelmo
