#include "ui/widgets/font_size_calculator.h"
#include "engine/objects/json.h"
#include "engine/objects/unicode.h"

namespace Kelmo {

DESCRIBE(FontSizeText, json<&T::name, &T::textSize, &T::textLength>())
DESCRIBE(FontSizeCalculator, json<&T::fontSizes>())

int FontSizeCalculator::ReturnTextSizePreset(const std::vector<std::string>& texts) const {
    std::size_t longest = 0;
    for (const std::string& text : texts) longest = std::max(longest, Utf16Length(text));
    for (const Ref<FontSizeText>& preset : fontSizes)
        if (preset->textLength < static_cast<int>(longest)) return preset->textSize;
    return fontSizes.back()->textSize;
}

}  // namespace Kelmo
