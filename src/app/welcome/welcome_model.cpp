#include "app/welcome/welcome_model.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(WelcomeModel,
    json<&T::active_locales, &T::android_latest_build, &T::android_min_allowed_build, &T::ios_latest_build>(),
    json<&T::ios_min_allowed_build, &T::about_label, &T::about_url_demo, &T::about_url_Tavik>(),
    json<&T::support_email, &T::usp_body>())
DESCRIBE(InitModel,
    json<&T::android_latest_build, &T::android_min_allowed_build, &T::ios_latest_build, &T::ios_min_allowed_build>(),
    json<&T::prefetch_question_count, &T::collect_metric_data_b10, &T::auto_run, &T::use_http2>(),
    json<&T::use_progress_retry, &T::use_native_json, &T::use_native_asset>())
DESCRIBE(MeLite, json<&T::id, &T::grade_id>())
DESCRIBE(WSSWelcomeModel, json<&T::me, &T::init>())

}  // namespace Kelmo
