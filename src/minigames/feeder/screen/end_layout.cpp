#include "minigames/feeder/screen/end_layout.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "minigames/feeder/screen/monster_feeder_signals.h"
#include "minigames/trainer/game_button.h"
#include "ui/widgets/ui_helper.h"

namespace Kelmo {

DESCRIBE(MonsterFeederEndLayout,
    inject<&T::babel>(),
    child<&T::navigationHeader>("header"),
    child<&T::endButton>("other"),
    child<&T::playAgainButton>("again"),
    child<&T::scoreTitleLabel>("score_title"),
    child<&T::scoreLabel>("score"),
    property<&T::scoreChannel, &T::skinModel>())

void MonsterFeederEndLayout::OnDisabled() { SafeKill(countUpTween); }

void MonsterFeederEndLayout::ApplyModel(const GameMode& model, bool isRecord) {
    navigationHeader->ApplyModel(TitleOf(model), skinModel->SecondaryDark(), false);
    scoreTitleLabel->text = isRecord ? babel->GetText("New high score!") : babel->GetText("Your score:");
    scoreTitleLabel->color = scoreLabel->color = skinModel->Dark();
    scoreLabel->text = "0";
    countUpTween = KelmoUIHelper::UpdateAnimation(this, *scoreLabel, 0, static_cast<int>(scoreChannel->Score), 3);
    endButton->ApplyModel(GameButton{.text = babel->GetText("Choose another category"), .skin_code = "azure"}.Model(
        MonsterFeederSignals::OpenMonsterFeederStartLayout));
    playAgainButton->ApplyModel(GameButton{.text = babel->GetText("Play again"), .image = ImagesEnum::Refresh}.Model(
        MonsterFeederSignals::PlayAgain));
}

// Letter by letter, so that ß stays apart from SS.
std::string MonsterFeederEndLayout::TitleOf(const GameMode& model) const {
    if (model.words.empty()) return babel->GetText("Monster feeder");
    std::string title;
    for (const auto& [letterGroup, words] : model.words) {
        if (!title.empty()) title += " " + babel->GetText("vs") + " ";
        for (const char32_t letter : CharactersOf(letterGroup)) Append(title, ToUpper(letter));
    }
    return title;
}

}  // namespace Kelmo
