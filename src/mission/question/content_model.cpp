#include "mission/question/content_model.h"
#include "engine/objects/json.h"
#include "ui/images/color_converter.h"

namespace Kelmo::App::Mission {

DESCRIBE(ContentModel,
    json<&T::id, &T::text, &T::image_url, &T::video_url, &T::audio_url, &T::background_color, &T::foreground_color>(),
    json<&T::is_multiselect, &T::speaker_visible, &T::did_you_know_no_text_next_button>())
DESCRIBE(ContentStateModel)

static Color ColorOf(const std::string& hex) {
    return hex.empty() ? Color{0, 0, 0, 0} : ColorConverter::HexToColor(hex);
}

Color ContentModel::backgroundColor() const { return ColorOf(background_color); }
Color ContentModel::foregroundColor() const { return ColorOf(foreground_color); }

std::string ContentModel::AnswerText() const {
    return hasColorInfo() || image_url.empty() ? text : image_url.substr(image_url.rfind('/') + 1);
}

void ContentStateModel::UpdateCorrected(bool is_correct) {
    if (!isAnswered() && is_correct) state = AnsweredState::corrected;
}

}  // namespace Kelmo::App::Mission
