#include "home/themes/theme_wave_component.h"
#include "core/signals/themed_home_signals.h"
#include "core/utilities/extensions.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ThemeWaveComponent,
    child<&T::crest>(), child<&T::foam>(), child<&T::water>(),
    on<&T::Restart>(ThemedHomeSignals::cmd_RefreshThemeWaves))

static constexpr float waveLength = 1080;

void ThemeWaveComponent::InitializeThemeWave(Color color) {
    if (std::exchange(isInitialized, true)) {
        Animate().Append(To<&Picture::color>(*crest, color, 0.5f)).Join(To<&Picture::color>(*water, color, 0.5f));
        return;
    }
    crest->color = water->color = color;
    Restart();
}

// Each has a speed of its own. After one whole wave it looks as it did at first.
void ThemeWaveComponent::Restart() {
    if (!isInitialized || !IsRunning()) return;
    SafeKill(waveAnimation);
    const float start = Random::Between(0.25f, 0.75f), endUvValue = start - 1;
    Shift(start);
    constexpr float pass = 12;
    waveAnimation = Animate()
        .Append(FromTo(start, endUvValue, pass / -endUvValue, [this](float u) { Shift(u); }, ease::Linear))
        .Repeat();
}

void ThemeWaveComponent::OnDisabled() {
    SafeKill(waveAnimation);
    Shift(0);
}

void ThemeWaveComponent::Shift(float u) {
    const float waves = crest->node->size.x / waveLength;
    crest->uv = {{u, 0}, {u + waves, 1}};
    foam->uv = {{-u, 0}, {waves - u, 1}};
}

}  // namespace Kelmo
