// Settings that several texts and pictures of a screen share: they take them from the nearest TextData above.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/text.h"

namespace Kelmo {

class TextAlignmentUtility {
public:
    static TextAlignment ToAlignmentOptions(Alignment);
};

class TextData : public Component {
    DESCRIBED
public:
    enum class Horizontal { Wrap, Overflow };
    enum class Vertical { Truncate, Overflow };

    int fontSize = 14;
    Alignment alignment = Alignment::TopLeft;
    Horizontal horizontalOverflow = Horizontal::Overflow;
    Vertical verticalOverflow = Vertical::Truncate;
    bool ignoreColor = false;
    Color color{0, 0, 0, 1};
    bool raycast = true;
    bool resizeTextForBestFit = false;
    int resizeTextMinSize = 0, resizeTextMaxSize = 0;
    float lineSpacing = 0;  // 0 leaves the text's own
    bool bold = false;
};

class TextCustomizer : public Component {
    DESCRIBED
    void OnStarted() override;
};

class ImageCustomizer : public Component {
    DESCRIBED
    void OnStarted() override;
};

// Makes the first text here or below as large as what it says.
class TextContentSizeFitter : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;
};

}  // namespace Kelmo
