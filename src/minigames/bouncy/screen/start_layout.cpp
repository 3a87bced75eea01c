#include "minigames/bouncy/screen/start_layout.h"

#include "core/audio/audio_signals.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"
#include "minigames/bouncy/play/signals.h"
#include "minigames/trainer/game_button.h"
#include "ui/buttons/bevel_toggle.h"

namespace Kelmo::BouncySums {

DESCRIBE(StartNumber, child<&T::icon>("tick"), child<&T::number>())
DESCRIBE(BouncySumsStartLayout,
    inject<&T::babel>(),
    child<&T::playModesToggleList>("tables"),
    child<&T::navigationHeader>("header"),
    child<&T::playButton>("play"),
    child<&T::bestScore>("best"),
    child<&T::gameDescription>("description"),
    child<&T::tipLabel>("tip"),
    property<&T::seaSkinModel>())

// ---- one table ----

void StartNumber::AfterAwake() {
    node->Get<BevelToggle>()->onValueChanged.Add(*this, [this](bool pressed) { HandleToggleValueChanged(pressed); });
}

void StartNumber::ApplyNumberModel(const MultiplicationGameModel& mode) {
    keptNumber = mode.filters->front();
    number->text = mode.Title();
}

void StartNumber::HandleToggleValueChanged(bool pressed) {
    icon->SetActive(pressed);
    bus->Publish(AudioSignals::cmd_Sfx_Play,
                 std::string(pressed ? ButtonModel::FORWARD_AUDIO : ButtonModel::BACKWARD_AUDIO));
    onNumberPressed(keptNumber);
}

// ---- all of them ----

void BouncySumsStartLayout::ApplyModel(const BouncySumsStartModel& model) {
    navigationHeader->ApplyModel(babel->GetText("Bouncy Sums"), ImagesEnum::Music,
                                 seaSkinModel->SecondaryDark(), false);
    gameDescription->text = babel->GetText("Select one or more tables");
    gameDescription->color = seaSkinModel->SecondaryDark();
    tipLabel->text = babel->GetText("Tip: try it with the sound on!");

    playModesToggleList->Ensure(model.modes.size());
    for (std::size_t i = 0; i < model.modes.size(); ++i) {
        const Ref<StartNumber> toggle = playModesToggleList->Resolve<StartNumber>(i, FormatText("table_{0}", i + 1));
        toggle->ApplyNumberModel(*model.modes[i]);
        toggle->onNumberPressed.Remove(*this);
        toggle->onNumberPressed.Add(*this, [this](int table) { OnToggleButtonPressed(table); });
    }
    SetPlayButtonState(!chosenNumbers.empty());
}

void BouncySumsStartLayout::OnToggleButtonPressed(int table) {
    if (std::erase(chosenNumbers, table) == 0) chosenNumbers.push_back(table);
    ShowBestScore();
    SetPlayButtonState(!chosenNumbers.empty());
}

// Each further table makes every sum worth more.
void BouncySumsStartLayout::ShowBestScore() {
    std::vector<int> tables = chosenNumbers;
    std::ranges::sort(tables);
    bestScore->ShowFor(tables.empty() ? "" : ToText(Json(tables)));
}

void BouncySumsStartLayout::SetPlayButtonState(bool mixMode) {
    using namespace BouncySumsSignals;
    playButton->ApplyModel(GameButton{.text = mixMode ? babel->GetText("Play selection") : babel->GetText("Play all"),
                                      .image = ImagesEnum::Play}
                               .Model(mixMode ? OpenMulitplicationGameMixedNumbers : OpenMulitplicationGame,
                                      Make<MultiplicationGameModel>()));
}

}  // namespace Kelmo::BouncySums
