// What the server tells everybody who opens the app.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

#include <map>

namespace Kelmo {

class WelcomeModel : public Object {
    DESCRIBED
public:
    static constexpr Command<Ref<WelcomeModel>> model_current{"model://current/welcome"};
    static constexpr Command<> model_current_WithImage{"model://current/welcome-with-image"};

    std::map<std::string, bool> active_locales;
    int android_latest_build = 0, android_min_allowed_build = 0;
    int ios_latest_build = 0, ios_min_allowed_build = 0;
    std::string about_label, about_url_demo, about_url_Tavik;
    std::string support_email;
    std::string usp_body;
};

class InitModel : public Object {
    DESCRIBED
public:
    int android_latest_build = 0, android_min_allowed_build = 0;
    int ios_latest_build = 0, ios_min_allowed_build = 0;
    int prefetch_question_count = 12;
    bool collect_metric_data_b10 = false;
    bool auto_run = false;
    bool use_http2 = false;
    bool use_progress_retry = false;
    bool use_native_json = false;
    bool use_native_asset = false;
};

class MeLite : public Object {
    DESCRIBED
public:
    std::string id;
    int grade_id = 0;
};

// The first thing that the websocket says.
class WSSWelcomeModel : public Object {
    DESCRIBED
public:
    Ref<MeLite> me;
    Ref<InitModel> init;
};

}  // namespace Kelmo
