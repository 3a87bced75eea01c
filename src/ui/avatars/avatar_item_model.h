// An avatar that a child has or can get.
#pragma once

#include "ui/buttons/button_model.h"

namespace Kelmo {

class AvatarItemModel : public Object {
    DESCRIBED
public:
    bool IsLocked() const { return status == "locked"; }
    std::string ImageHighRes() const;
    bool operator==(const AvatarItemModel& other) const { return id == other.id; }

    std::string id, type, status;
    std::string image_url, image_url_hq;
    std::string avatar_3d_name;  // empty for a picture
    std::string required_level;
    int cost = 0;
    bool selected = false;  // the child wears it
    bool preview = false;   // only to look at

    // Whoever shows it says:
    Ref<Kelmo::ButtonModel> ButtonModel;
    bool HasCoins = false;  // it is for sale
    bool IsClickable = true;
    bool IsEditAvatar = false;      // it has a pencil
    bool IsPolaroidHidden = false;  // it is shown without its frame
};

}  // namespace Kelmo
