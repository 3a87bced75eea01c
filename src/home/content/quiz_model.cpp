#include "home/content/quiz_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(WeeklyGemStateModel)
DESCRIBE(QuizSessionModel,
    json<&T::correct_count, &T::incorrect_count, &T::points, &T::coins, &T::coins_sqp>(),
    json<&T::percent_completed_ratio, &T::ended>())
DESCRIBE(CloseUrl, json<&T::href, &T::href_type, &T::no_back_button>())
DESCRIBE(QuizModel,
    json<&T::type, &T::title, &T::description, &T::level, &T::level_title, &T::state>(),
    json<&T::image_url, &T::image_background_url, &T::audio_url, &T::skin_code, &T::quiz_style>(),
    json<&T::is_beta, &T::is_new, &T::percent_completed_ratio, &T::start, &T::instructions, &T::close_url>(),
    tells<&T::ProvideSpec>())

bool QuizModel::HasFeedback(std::string_view quiz_style) {
    return quiz_style != QUIZ_TYPE_LEXORA_STARTERTEST && quiz_style != QUIZ_TYPE_LEXORA_MIDTEST;
}

std::string QuizModel::MissionPath() const {
    const std::string* const path = start ? start->params.Find("mission_path") : nullptr;
    return path ? *path : "";
}

ProgressBarModel QuizModel::progress() const {
    if (!is_in_progress()) return ProgressBarModel::Null;
    return {.progress = percent_completed_ratio, .skin_code = skin_code};
}

// A level that is finished stays so, however often it is played again.
void QuizModel::UpdateProgress(const QuizSessionModel& session) {
    if (is_completed()) return;
    percent_completed_ratio = session.percent_completed_ratio;
    state = session.ended ? State::completed : State::in_progress;
}

}  // namespace Kelmo::App::Mission
