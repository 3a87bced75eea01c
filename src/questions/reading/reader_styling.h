// How passages are set, for each size and style of letters that the server may ask for.
#pragma once

#include "core/engine.h"
#include "engine/scene/assets.h"

namespace Kelmo::App::Mission {

enum class TextFieldType { Normal, Subtitle, Title, Intro };

class ReaderStyle : public Object {
    DESCRIBED
public:
    float GetFontSizeScaled(bool index) const;  // of the text, or of numbers that keep the size of paragraphs
    float GetTextWidth() const { return static_cast<float>(textWidth * pixelMulti); }
    static float GetMargin(bool altMargin) { return altMargin ? 72 : 96; }
    static float GetSpacing() { return 48; }
    bool IsBold() const { return type == TextFieldType::Subtitle || type == TextFieldType::Title; }
    bool IsLightGray() const { return type == TextFieldType::Intro; }
    const std::string& GetFont() const { return handwriting ? handwritingFont : regularFont; }

    std::string name;
    int fontSize = 0, textWidth = 0;  // in the server's units
    float lineHeight = 0;
    bool handwriting = false;
    TextFieldType type = TextFieldType::Normal;  // of the part that is being made
    std::string regularFont, handwritingFont;

private:
    static constexpr int pixelMulti = 3;
};

class ReaderStyling : public Asset {
    DESCRIBED
public:
    Ref<ReaderStyle> GetByFontSizeAndStyle(int fontSize, bool handwriting) const;  // or else the first one

private:
    std::string regularFont, handwritingFont;
    std::vector<Ref<ReaderStyle>> styles;
};

}  // namespace Kelmo::App::Mission
