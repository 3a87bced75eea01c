#include "tools/debug/debug_main_tab.h"

#include "app/services/dynamic_optimizer.h"
#include "core/config/locale_configuration.h"
#include "engine/objects/unicode.h"
#include "tools/debug/staging.h"

namespace Kelmo::Debug {

DESCRIBE(DebugMainTab,
    child<&T::busCmdInputField>(), child<&T::busValueInputField>(),
    child<&T::themesSaturationInput>(), child<&T::themesLightnessInput>(),
    property<&T::kelmoColors, &T::statMonitorTemplate, &T::debugDot>(),
    action<&T::SetTimeScale, &T::SetRenderScale, &T::EnableStatMonitor, &T::ToggleLoginPanelVisibility>(),
    action<&T::ToggleAnswerCorrectIncorrectMode, &T::AnswerCorrect, &T::AnswerIncorrect>(),
    action<&T::SendBusSignal, &T::SetThemeGradient, &T::SetStaging>())

DESCRIBE(StatMonitor, child<&T::figures>())

static constexpr std::string_view cmd_AnswerCorrectIncorrect = "cmd://mission/answer-correct-incorrect";

void DebugMainTab::SetTimeScale(float scale) { node->stage.clock.scale = scale; }

void DebugMainTab::SetRenderScale(float scale) {
    graph->Get<DynamicOptimizer>()->SetupResolution(scale);
    Console::Write({ConsoleKind::Plain, FormatText("Setting resolution scale to {0}x{1}", scale, scale)});
}

void DebugMainTab::AnswerCorrect() { bus->Publish(cmd_AnswerCorrectIncorrect, true); }

void DebugMainTab::AnswerIncorrect() { bus->Publish(cmd_AnswerCorrectIncorrect, false); }

void DebugMainTab::EnableStatMonitor(bool isOn) {
    if (statMonitor) return statMonitor->SetActive(isOn);
    if (isOn) statMonitor = node->stage.templates.Instantiate(statMonitorTemplate, *debugDot->node->Parent());
}

static std::optional<float> ParseFraction(std::string text, std::string_view culture) {
    if (!culture.starts_with("en")) std::ranges::replace(text, ',', '.');
    const std::optional<float> number = ParseNumber<float>(text);
    return number && std::isfinite(*number) ? number : std::nullopt;
}

Payload PayloadOf(const std::string& text, std::string_view culture) {
    if (text.empty()) return {};
    if (EqualIgnoringCase(text, "true") || EqualIgnoringCase(text, "false")) return EqualIgnoringCase(text, "true");
    if (const auto whole = ParseNumber<std::int32_t>(text)) return *whole;
    if (const auto fraction = ParseFraction(text, culture)) return *fraction;
    return text;
}

void DebugMainTab::SendBusSignal() {
    const std::string culture = graph->Get<ILocaleConfiguration>()->CurrentCulture();
    bus->Publish(busCmdInputField->Value(), PayloadOf(busValueInputField->Value(), culture));
}

void DebugMainTab::SetThemeGradient() {}

void DebugMainTab::SetStaging(bool isStaging) {
    node->stage.AtEndOfFrame([&stage = node->stage, scene = graph->Get<Node>("mainCanvas"), isStaging] {
        if (scene) scene->DestroyNow();  // which closes the database
        WipeAndSetStaging(stage.Shared<Platform>(), isStaging);
        stage.scenes.Load("scene_the_app");
    });
}

void StatMonitor::OnUpdate(float) {
    const Stage& stage = node->stage;
    ++frames;
    seconds += stage.clock.realSeconds;
    longestFrame = std::max(longestFrame, stage.clock.realSeconds);
    if (seconds < 0.5f) return;
    figures->text = FormatText("{0} fps, longest {1} ms\n{2} tweens, {3} objects", std::lround(frames / seconds),
                               std::lround(longestFrame * 1000), stage.jobs.PlayingTweens(), RefTarget::alive);
    frames = 0;
    seconds = longestFrame = 0;
}

}  // namespace Kelmo::Debug
