/*
 * Ties the fields of the lite types to the Json of the server, and reads the status that decides
 * when a fact is shown.
 */
#include "mission/question/question_lite.h"
#include "core/utilities/extensions.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

// The keys are the names of the members, so renaming a member changes what is read from the
// server.
DESCRIBE(QuestionLite,
    json<&T::id, &T::question_type, &T::display_type, &T::onboarding_type, &T::question>(),
    json<&T::audio_url, &T::video_url, &T::image_url, &T::text_image_url>(),
    json<&T::validate_matching_images, &T::pieces_count>())
DESCRIBE(AnswerLite,
    json<&T::id, &T::answer, &T::image_url, &T::audio_url, &T::background_color, &T::foreground_color>(),
    json<&T::display_order, &T::is_correct, &T::is_preferred, &T::frequency>())
DESCRIBE(AnswersLite, json<&T::answers>())
DESCRIBE(QuestionMediaLite,
    json<&T::id, &T::text, &T::image_url, &T::audio_url, &T::background_color, &T::foreground_color>(),
    json<&T::can_display, &T::display_order>())
DESCRIBE(QuestionMediasLite, json<&T::question_medias>())
DESCRIBE(DidYouKnowLite,
    json<&T::id, &T::did_you_know, &T::did_you_know_audio_url, &T::did_you_know_no_text_next_button>(),
    json<&T::avatar_visible, &T::did_you_know_show_status>())

DYKShowStatus DidYouKnowLite::DykShowStatus() const {
    // The text is matched against the enumerators' names: "INCORRECT" gives Incorrect, while an
    // unknown word gives Always.
    return FindValueIgnoringCase<DYKShowStatus>(did_you_know_show_status).value_or(DYKShowStatus::Always);
}

}  // namespace Kelmo::App::Mission
