// One level of a mission.
#pragma once

#include "home/content/quiz_session_model.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo::App::Mission {

enum class MissionSource { unknown, navigation, featured_mission, banner_mission, endscreen_mission, new_mission };

class CloseUrl : public Object {
    DESCRIBED
public:
    std::string href, href_type, no_back_button;
};

class QuizModel : public Object, public IDataModel {
    DESCRIBED
public:
    struct State {
        static constexpr std::string_view not_started = "not-started", in_progress = "in-progress", locked = "locked",
                                          completed = "completed";
    };
    static constexpr std::string_view QUIZ_TYPE_LEXORA_STARTERTEST = "dictavo_startertest";
    static constexpr std::string_view QUIZ_TYPE_LEXORA_MIDTEST = "dictavo_midtest";

    static DataSpec ProvideSpec() { return DataSpec("QuizNode"); }

    bool is_completed() const { return state == State::completed; }
    bool is_in_progress() const { return state == State::in_progress; }
    bool is_locked() const { return state == State::locked; }
    bool is_midtest() const { return quiz_style == QUIZ_TYPE_LEXORA_MIDTEST; }
    bool IsStarterTest() const { return quiz_style == QUIZ_TYPE_LEXORA_STARTERTEST; }

    // Tests do not tell which answers were right.
    bool show_feedback() const { return HasFeedback(quiz_style); }
    static bool HasFeedback(std::string_view quiz_style);

    std::string MissionPath() const;    // its name in reports; empty when there is none
    ProgressBarModel progress() const;  // no bar for what has not been begun, nor for what is finished
    void UpdateProgress(const QuizSessionModel&);

    std::string type, title, description;
    std::string level, level_title;  // "3", "Level 3"
    std::string state;               // one of the above, or empty
    std::string image_url, image_background_url, audio_url;
    std::string skin_code;
    std::string quiz_style;
    bool is_beta = false, is_new = false;
    float percent_completed_ratio = 0;
    Ref<ApiAction> start;
    Ref<GETRequest> instructions;
    Ref<CloseUrl> close_url;
    MissionSource source = MissionSource::unknown;
    bool preview_mode = false;  // its author tries it out
};

}  // namespace Kelmo::App::Mission
