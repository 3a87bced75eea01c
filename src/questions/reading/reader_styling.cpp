#include "questions/reading/reader_styling.h"
#include "core/smart_logger.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

DESCRIBE(ReaderStyle, json<&T::name, &T::fontSize, &T::textWidth, &T::lineHeight, &T::handwriting>())
DESCRIBE(ReaderStyling, json<&T::regularFont, &T::handwritingFont, &T::styles>())

float ReaderStyle::GetFontSizeScaled(bool index) const {
    const int extra = type == TextFieldType::Title ? 8 : type == TextFieldType::Subtitle ? 4 : 0;
    return static_cast<float>((fontSize + (index ? 0 : extra)) * pixelMulti);
}

Ref<ReaderStyle> ReaderStyling::GetByFontSizeAndStyle(int fontSize, bool handwriting) const {
    const auto found = std::ranges::find_if(styles, [&](const Ref<ReaderStyle>& style) {
        return style->fontSize == fontSize && style->handwriting == handwriting;
    });
    if (found == styles.end())
        SmartLogger::GetLogger<ReaderStyling>().Warning(
            "Styling with these settings not found: fontSize: {0}, handwriting: {1}", fontSize, handwriting);
    const Ref<ReaderStyle>& style = found != styles.end() ? *found : styles.at(0);
    style->regularFont = regularFont;
    style->handwritingFont = handwritingFont;
    return style;
}

}  // namespace Kelmo::App::Mission
