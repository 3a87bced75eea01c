#include "questions/tiles/answer_button_text.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/text/fonts.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(AnswerButtonText, property<&T::mikado, &T::latoBold, &T::latoRegular>())

static constexpr int shortSize = 54, mediumSize = 54, longSize = 48, veryLongSize = 36;
static constexpr float displayScale = 76.0f / shortSize, numberScale = 96.0f / shortSize;

static bool IsNumber(const std::string& text) {
    return !text.empty() && text.find_first_not_of("0123456789., ") == text.npos;
}

void AnswerButtonText::ApplyModel(const std::string& text) {
    SetText(text);
    const std::size_t length = Utf16Length(text);
    if (length > 178)
        SetFontAndSize({latoRegular, veryLongSize});
    else if (length > 78)
        SetFontAndSize({latoBold, longSize});
    else if (length > 30)
        SetFontAndSize({latoBold, mediumSize});
    else
        SetFontAndSize({mikado, shortSize, IsNumber(text) ? numberScale : displayScale});
}

void AnswerButtonText::SetFontAndSize(const AnswerTextParameters& parameters) {
    textParameters = parameters;
    Label().style.font = parameters.font;
    Label().style.size = static_cast<float>(parameters.size) * parameters.scale;
}

AnswerTextParameters AnswerButtonText::FittingParameters() const {
    AnswerTextParameters fitting = textParameters;
    fitting.scale = Label().Layout().size / static_cast<float>(fitting.size);
    return fitting;
}

}  // namespace Kelmo
