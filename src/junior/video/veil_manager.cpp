#include "junior/video/veil_manager.h"

namespace Kelmo::Junior {

DESCRIBE(VeilManager, child<&T::waiting>())

// Black hides the buttons and the games as well; dimming leaves what comes later in the scene as it is.
static constexpr int aboveEverything = 100;

void VeilManager::OnCreated() {
    veilImage = node->Get<Picture>();
    node->drawOrder = aboveEverything;
}

void VeilManager::OnEnabled() {
    FadeToBlackController& requests = Use<FadeToBlackController>();
    requests.OnFadeToBlack.Add(WhileOn(), [this](const std::function<void()>& callback) { FadeToBlack(callback); });
    requests.OnFadeOut.Add(WhileOn(), [this] { Hide(); });
    requests.OnDim.Add(WhileOn(), [this](bool on) { on ? Show() : Hide(); });
}

void VeilManager::OnStarted() {
    FadeToBlack(nullptr);
    Start(LiftFromWholePicture());
}

// The first frames ask for the scene's pictures, and a room without its wall makes no sense to a child. What takes too
// long comes later.
Routine VeilManager::LiftFromWholePicture() {
    constexpr double patience = 3;
    const Stage& stage = node->stage;
    const double latest = stage.clock.real + patience;
    co_await Frames(2);
    co_await Until([&stage, latest] { return !stage.workers.AreBusy() || stage.clock.real > latest; });
    Hide();
}

void VeilManager::Show() {
    node->drawOrder = 0;
    FadeTo(0.55f, 1);
}

void VeilManager::Hide() {
    FadeTo(0, 1).Call([this] { veilImage->SetEnabled(false); });
}

void VeilManager::FadeToBlack(const std::function<void()>& callback) {
    node->drawOrder = aboveEverything;
    Sequence& darkening = FadeTo(1, 0.8f);
    if (callback) darkening.Call(callback);
    darkening.Wait(0.5f).Call([this] { waiting->SetActive(true); });
}

Sequence& VeilManager::FadeTo(float alpha, float seconds) {
    if (fade) fade->Stop();
    waiting->SetActive(false);
    veilImage->SetEnabled(true);
    veilImage->catchesTouches = alpha > 0;  // a child need not wait until it has lifted
    fade = Animate().Append(To<&Picture::color, &Color::a>(*veilImage, alpha, seconds));
    return *fade;
}

}  // namespace Kelmo::Junior
