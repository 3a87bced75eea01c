#include "minigames/bouncy/screen/end_layout.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "minigames/bouncy/play/signals.h"
#include "minigames/trainer/game_button.h"
#include "ui/buttons/contracts.h"
#include "ui/widgets/ui_helper.h"

namespace Kelmo::BouncySums {

DESCRIBE(BouncySumsEndLayout,
    inject<&T::babel>(),
    child<&T::navigationHeader>("header"),
    child<&T::scoreTitleLabel>("score_title"),
    child<&T::scoreLabel>("score"),
    child<&T::tablesTitle>("tables_title"),
    child<&T::tablesLabel>("tables"),
    child<&T::tablesAnsweredTitle>("answered_title"),
    child<&T::tablesAnsweredLabel>("answered"),
    child<&T::playAgainButton>("again"),
    child<&T::otherTablesButton>("other"),
    property<&T::skinModel, &T::highScoreSkinModel, &T::foregroundBeatAnimations>())

void BouncySumsEndLayout::AfterAwake() {
    playAgainButton->node->Get<IButton>()->onClick.Add(*this, [this] { WhenClickedPlayAgain(); });
    otherTablesButton->node->Get<IButton>()->onClick.Add(*this, [this] { WhenClickedOtherTables(); });
}

void BouncySumsEndLayout::WhenClickedPlayAgain() { bus->Publish(BouncySumsSignals::PlayAgain); }

void BouncySumsEndLayout::WhenClickedOtherTables() { bus->Publish(BouncySumsSignals::ShowStartLayout); }

void BouncySumsEndLayout::OnDisabled() {
    SafeKill(countUpTween);
    if (foregroundBeatAnimations) foregroundBeatAnimations->CalmDown();
}

void BouncySumsEndLayout::ApplyModel(const BouncySumsChannel& channel, bool isRecord) {
    navigationHeader->ApplyModel(babel->GetText("Bouncy Sums"), skinModel->SecondaryDark(), false);
    tablesTitle->text = babel->GetText("Tables");
    const bool hasAllTables = channel.GameModel()->Filters().size() == 10;
    tablesLabel->text = hasAllTables ? babel->GetText("All numbers") : channel.NumberListText();
    tablesAnsweredTitle->text = babel->GetText("Tables answered");
    tablesAnsweredLabel->text = std::to_string(channel.AnsweredCount);
    ShowScore(channel, isRecord);
    ShowButtons();
}

void BouncySumsEndLayout::ShowScore(const BouncySumsChannel& channel, bool isRecord) {
    scoreTitleLabel->text = isRecord ? babel->GetText("New high score!") : babel->GetText("Your score:");
    scoreLabel->color = isRecord ? highScoreSkinModel->Primary() : skinModel->Dark();
    scoreLabel->text = "0";
    const auto countUp = Guarded(*this, [this, target = channel.Points()] {
        countUpTween = KelmoUIHelper::UpdateAnimation(this, *scoreLabel, 0, target, 4);
    });
    if (!foregroundBeatAnimations) return countUp();
    scoreLabel->node->scale = {0, 0, 1};
    foregroundBeatAnimations->ThrowConfetti()
        .Join(To<&Node::scale>(*scoreLabel->node, {1, 1, 1}, 0.7f, ease::OutBack))
        .Call(countUp);
}

void BouncySumsEndLayout::ShowButtons() {
    playAgainButton->ApplyModel(GameButton{.text = babel->GetText("Play again"), .image = ImagesEnum::Refresh}.Model());
    otherTablesButton->ApplyModel(
        GameButton{.text = babel->GetText("Choose other tables"), .skin_code = "white"}.Model());
    otherTablesButton->ChangeTextColor(skinModel->SecondaryDark());
}

}  // namespace Kelmo::BouncySums
