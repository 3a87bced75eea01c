#include "tools/debug/debug_main_tab.h"

#include "app/services/dynamic_optimizer.h"
#include "core/config/locale_configuration.h"
#include "core/signals/mission_signals.h"
#include "engine/objects/unicode.h"
#include "home/themes/home_theme.h"
#include "home/themes/home_themes_gradient.h"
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

void DebugMainTab::SetTimeScale(float scale) { node->stage.clock.scale = scale; }

void DebugMainTab::SetRenderScale(float scale) {
    graph->Get<DynamicOptimizer>()->SetupResolution(scale);
    Console::Write({ConsoleKind::Plain, FormatText("Setting resolution scale to {0}x{1}", scale, scale)});
}

void DebugMainTab::AnswerCorrect() { bus->Publish(MissionSignals::cmd_mission_answer_correct_incorrect, true); }

void DebugMainTab::AnswerIncorrect() { bus->Publish(MissionSignals::cmd_mission_answer_correct_incorrect, false); }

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

static Color BaseColorOf(SegmentsEnum segment, const KelmoColors& colors) {
    switch (segment) {
        case SegmentsEnum::default_:
        case SegmentsEnum::junior: return colors[EKelmoColor::KelmoJRPrimary];
        case SegmentsEnum::medior: return colors[EKelmoColor::KelmoMDPrimary];
        case SegmentsEnum::senior: return colors[EKelmoColor::KelmoSRPrimary];
        default: return {0, 0, 0, 0};
    }
}

void DebugMainTab::SetThemeGradient() {
    const std::string culture = graph->Get<ILocaleConfiguration>()->CurrentCulture();
    const std::optional<float> saturation = ParseFraction(themesSaturationInput->Value(), culture);
    const std::optional<float> lightness = ParseFraction(themesLightnessInput->Value(), culture);
    const auto themes = node->stage.Root().GetAllBelow<App::Mission::HomeTheme>(false);  // in the order of their rows
    if (!saturation || !lightness || themes.empty()) return;

    const Color base = BaseColorOf(graph->Get<ISegmentationProvider>()->GetCurrentSegmentation(), *kelmoColors);
    const std::vector<Color> colors =
        HomeThemesGradient::GenerateGradientColors(base, themes.size(), *saturation / 100, *lightness / 100);
    for (std::size_t i = 0; i < themes.size(); ++i) themes[i]->InitializeThemeWave(colors[i]);
}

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
