#include "minigames/feeder/screen/start_layout.h"

#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "minigames/feeder/kitchen/monster.h"
#include "minigames/feeder/screen/monster_feeder_signals.h"
#include "minigames/trainer/game_button.h"

namespace Kelmo {

DESCRIBE(MonsterFeederStartLayout,
    inject<&T::babel>(),
    child<&T::optionButtonsBuilder>("modes"),
    child<&T::kelmoToggle>("modes"),
    child<&T::monsterBuilder>("onlookers"),
    child<&T::navigationHeader>("header"),
    child<&T::descriptionText>("description"),
    child<&T::playButtonContent>("play"),
    property<&T::skinModel, &T::monsterAssetList>(),
    on<&T::ChangeChosenMode>(MonsterFeederSignals::ChangeChosenMode),
    on<&T::StartMonsterFeederGame>(MonsterFeederSignals::StartMonsterFeederGame))

void MonsterFeederStartLayout::OnEnabled() {
    navigationHeader->ApplyModel(babel->GetText("Monster feeder"), skinModel->Dark(), false);
    descriptionText->text =
        babel->GetText("Feed the right words to hungry monsters. With which lettergroup do you want to practice?");
    descriptionText->color = skinModel->Dark();
}

void MonsterFeederStartLayout::ApplyModel(const MonsterFeederGameModel& model) {
    optionButtonsBuilder->Ensure(model.game_modes.size());
    for (std::size_t i = 0; i < model.game_modes.size(); ++i)
        optionButtonsBuilder->Resolve<MonsterFeederToggle>(i)->ApplyModel({
            .toggleGroup = kelmoToggle,
            .text = babel->GetText(model.game_modes[i]->mode),
            .command = std::string(MonsterFeederSignals::ChangeChosenMode),
            .gameMode = model.game_modes[i],
        });
    SetPlayButtonState(false);
    PlaceIdleMonsters();
}

void MonsterFeederStartLayout::PlaceIdleMonsters() {
    const int first = Random::Below(monsterAssetList->Count());
    monsterBuilder->Ensure(2);
    for (const int side : {0, 1}) {
        const Ref<Monster> monster = monsterBuilder->Resolve<Monster>(side);
        monster->node->anchors.min.x = monster->node->anchors.max.x = static_cast<float>(side);
        monster->ApplyModel({"", monsterAssetList->At(first + side, node->stage.Shared<Sprites>())});
    }
}

void MonsterFeederStartLayout::SetPlayButtonState(bool on) {
    playButtonContent->node->SetActive(on);
    if (!on) return;
    playButtonContent->ApplyModel(GameButton{.text = babel->GetText("Play"), .image = ImagesEnum::Play}.Model(
        MonsterFeederSignals::StartMonsterFeederGame));
}

void MonsterFeederStartLayout::ChangeChosenMode(const Ref<MonsterFeederToggle>& toggle) {
    currentGameMode = toggle->gameMode;
    SetPlayButtonState(true);
}

void MonsterFeederStartLayout::StartMonsterFeederGame() {
    bus->Publish(MonsterFeederSignals::OpenMonsterFeederGame, currentGameMode);
}

}  // namespace Kelmo
