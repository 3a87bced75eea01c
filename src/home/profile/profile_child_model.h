// The child's own profile, as the server describes it. There is one.
#pragma once

#include "core/bus.h"
#include "navigation/route.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"

namespace Kelmo {

// An action that names a short list, and behind it the full one.
class ShowMoreApiAction : public ApiAction {
    DESCRIBED
public:
    Ref<ApiAction> show_more;
};

class GradeSelectionItemModel : public Object {
    DESCRIBED
public:
    int id = 0;
    std::string grade;
    bool selected = false;
    Ref<RouteModel> guided_demo;
};

class ProfileAvatar : public Object {
    DESCRIBED
public:
    std::string avatar_3d_name, image_url;
};

class ProfileChildModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view Type = "StudentProfile";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    int gradeIdx() const;  // of the child's grade among those below; -1 when it is not there

    std::string username, display_name;
    std::string avatar_url;
    Ref<ProfileAvatar> avatar;
    std::string grade;
    int grade_id = 0;
    bool is_guest = false;
    bool recite_questions = false;
    std::vector<Ref<GradeSelectionItemModel>> grades;  // that the child may choose
    Ref<ApiAction> change_grade;                       // null when it may not
    Ref<ApiAction> change_landscape, change_recite_questions, avatar_collection, edit_profile;
    Ref<ShowMoreApiAction> achievements_recent;
};

class ProfileEditModel : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("StudentProfileEdit"); }

    Ref<ApiAction> edit_profile;
};

}  // namespace Kelmo
