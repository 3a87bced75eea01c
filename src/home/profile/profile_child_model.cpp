#include "home/profile/profile_child_model.h"

namespace Kelmo {

DESCRIBE(ShowMoreApiAction, extends<ApiAction>(), json<&T::show_more>())
DESCRIBE(GradeSelectionItemModel, json<&T::id, &T::grade, &T::selected, &T::guided_demo>())
DESCRIBE(ProfileAvatar, json<&T::avatar_3d_name, &T::image_url>())
DESCRIBE(ProfileChildModel,
    singleton(),
    json<&T::username, &T::display_name, &T::avatar_url, &T::avatar, &T::grade, &T::grade_id, &T::is_guest>(),
    json<&T::recite_questions, &T::grades, &T::change_grade, &T::change_landscape, &T::change_recite_questions>(),
    json<&T::avatar_collection, &T::edit_profile, &T::achievements_recent>(),
    tells<&T::ProvideSpec>())
DESCRIBE(ProfileEditModel, json<&T::edit_profile>(), tells<&T::ProvideSpec>())

int ProfileChildModel::gradeIdx() const {
    const auto found = std::ranges::find_if(grades, [this](const auto& item) { return item->id == grade_id; });
    return found == grades.end() ? -1 : static_cast<int>(found - grades.begin());
}

}  // namespace Kelmo
