#include "minigames/feeder/round/feedable_item_model.h"

#include "engine/objects/describe.h"

namespace Kelmo {

DESCRIBE(FeedableItemModel, json<&T::text, &T::choice, &T::id, &T::replace_string, &T::mistake_count>())

std::string FeedableItemModel::FilledWith(const std::string& letters) const {
    if (replace_string.empty()) return text;
    std::string filled;
    for (std::string_view rest = text; !rest.empty();) {
        const std::size_t blank = std::min(rest.find(replace_string), rest.size());
        filled += rest.substr(0, blank);
        rest.remove_prefix(blank);
        if (!rest.empty()) filled += letters;
        while (rest.starts_with(replace_string)) rest.remove_prefix(replace_string.size());
    }
    return filled;
}

}  // namespace Kelmo
