/*
 * Reads an avatar from JSON and works out the address of its large picture.
 */
#include "ui/avatars/avatar_item_model.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(AvatarItemModel,
    json<&T::id, &T::type, &T::status, &T::image_url, &T::image_url_hq, &T::avatar_3d_name, &T::required_level>(),
    json<&T::cost, &T::selected, &T::preview>())

static bool IsPictureSize(std::string_view piece) {  // "200x200"
    // Needs digits on both sides of the x: "x200" fails because the x comes first, "200x" because
    // nothing follows it.
    const std::size_t cross = piece.find_first_not_of("0123456789");
    return cross > 0 && cross != piece.npos && piece[cross] == 'x' && cross + 1 < piece.size() &&
           piece.find_first_not_of("0123456789", cross + 1) == piece.npos;
}

// Without an address of its own, "a/200x200/b.png" gives "a/512x512/b.png". Only pieces between
// two slashes are replaced, so a file name at the end stays.
std::string AvatarItemModel::ImageHighRes() const {
    if (!image_url_hq.empty()) return image_url_hq;
    std::string url = image_url;
    for (std::size_t slash = url.find('/'); slash != url.npos; slash = url.find('/', slash + 1)) {
        const std::size_t begin = slash + 1, end = url.find('/', begin);
        if (end != url.npos && IsPictureSize(std::string_view(url).substr(begin, end - begin)))
            url.replace(begin, end - begin, "512x512");
    }
    return url;
}

}  // namespace Kelmo
