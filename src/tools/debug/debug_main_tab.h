// Time, sharpness, answers, commands by hand, the colours of the themes, and the environment.
#pragma once

#include "core/utilities/kelmo_colors.h"
#include "engine/text/input_field.h"
#include "tools/debug/debug_dot.h"

namespace Kelmo::Debug {

class DebugMainTab : public BehaviourV2 {
    DESCRIBED

public:
    void SetTimeScale(float);
    void SetRenderScale(float);
    void ToggleAnswerCorrectIncorrectMode() { debugDot->ToggleAnswerIcons(); }
    void AnswerCorrect();
    void AnswerIncorrect();
    void EnableStatMonitor(bool);
    void ToggleLoginPanelVisibility(bool visible) { debugDot->LoginPanelToggleChanged(visible); }
    void SendBusSignal();
    void SetThemeGradient();
    void SetStaging(bool);  // wipes what is stored, and begins anew

private:
    Ref<InputField> busCmdInputField, busValueInputField, themesSaturationInput, themesLightnessInput;
    Ref<KelmoColors> kelmoColors;
    std::string statMonitorTemplate;
    Ref<DebugDot> debugDot;
    Ref<Node> statMonitor;
};

// The first that the text can be read as: nothing, a truth value, a whole number, a fraction, or itself.
Payload PayloadOf(const std::string& text, std::string_view culture);

template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

// Frames, tweens and objects, twice a second.
class StatMonitor : public Component {
    DESCRIBED

    void OnUpdate(float) override;

    Ref<Text> figures;
    int frames = 0;
    float seconds = 0, longestFrame = 0;
};

}  // namespace Kelmo::Debug
