#include "mission/views/mission_header_tab.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionHeaderTab,
    property<&T::timeLeft, &T::height, &T::tabImage, &T::dropShadowTab, &T::timeLeftCounterCircle, &T::progressBar>(),
    on<&T::SetIceClimberStuff>(ClimberSignals::cmd_Manager))

void MissionHeaderTab::SetIceClimberStuff(const Ref<IClimberGame>& game) {
    gameManager = game;
    gameManager->heightReached.Add(*this, [this](int metres) { height->text = FormatText("{0}m", metres); });
    gameManager->coinEarned.Add(*this, [this](auto&&...) { bus->Publish(ClimberSignals::cmd_CoinCollected); });
}

void MissionHeaderTab::OnDisabled() {
    if (!gameManager) return;
    gameManager->heightReached.Remove(*this);
    gameManager->coinEarned.Remove(*this);
    gameManager = nullptr;
}

void MissionHeaderTab::OnUpdate(float) {
    if (!gameManager) return;
    const auto seconds = static_cast<int>(gameManager->TimeRemaining());
    timeLeft->text = std::to_string(seconds);
    if (gameManager->GameTime() > 0) progressBar->UpdateProgress(static_cast<float>(seconds) / gameManager->GameTime());
}

void MissionHeaderTab::ApplySkin(const SkinModel& skin) {
    tabImage->color = skin.panel;
    dropShadowTab->color = skin.SecondaryDark();
    timeLeftCounterCircle->color = skin.bar;
}

}  // namespace Kelmo::App::Mission
