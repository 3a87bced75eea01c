#include "battle/splash/play/splash_header.h"

#include "engine/scene/setting.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(AnsweredStatus, property<&T::animator>())
DESCRIBE(HeaderPanel,
    property<&T::iamAwayPlayer>(),
    child<&T::playerAnimator>("player"), child<&T::playerAvatar>("face"), child<&T::playerName>(),
    child<&T::playerXP>(), child<&T::listBuilder>("answeredList"))
DESCRIBE(SplashBattleHeader, child<&T::homePanel>(), child<&T::awayPanel>())

// ---- one side ----

void HeaderPanel::AfterAwake() {
    if (iamAwayPlayer) playerName->style.alignment = playerXP->style.alignment = TextAlignment::Right;
    for (int i = 0; i < SplashBattleState::MAX_QUESTIONS; ++i)
        answers.push_back(listBuilder->Resolve<AnsweredStatus>(i));
}

void HeaderPanel::ApplyModel_Avatar(const SplashBattleState& state) {
    const PlayerModel& player = iamAwayPlayer ? state.awayPlayer : state.homePlayer;
    playerAvatar->ApplyModel(player.avatar_url);
    playerName->text = player.name;
    playerXP->text = player.xp;
    index = points = 0;
    CleanAnswers();
    SetAnswersState(state);
}

void HeaderPanel::CleanAnswers() {
    if (celebration) celebration->Stop();
    for (const Ref<AnsweredStatus>& slot : answers) slot->Clear();
}

void HeaderPanel::SetAnswersState(const SplashBattleState& state) {
    const int answered = (iamAwayPlayer ? state.opponent_answer_stats : state.your_answer_stats)->AnsweredCount();
    for (const Ref<AnsweredStatus>& slot : answers | std::views::drop(answered)) slot->Clear();
}

void HeaderPanel::ApplyModel(const QuizResultModel& result) {
    playerXP->text = std::to_string(points += result.points);
    if (index < answers.size()) answers[index++]->Show(result.is_correct);
    if (!result.is_correct) playerAnimator->SetTrigger("Rong");
}

void HeaderPanel::ApplyModel_Winner(const SplashBattleState& state) {
    if (state.am_i_winner != iamAwayPlayer) celebration = Start(Celebrate());
}

Routine HeaderPanel::Celebrate() {
    playerAnimator->SetTrigger("CallAttention");
    co_await Seconds(1.5f);
    for (const Ref<AnsweredStatus>& slot : answers) {
        slot->CallAttention();
        co_await Seconds(0.08f);
    }
}

// ---- both ----

void SplashBattleHeader::ApplyModel_Avatar(const SplashBattleState& state) {
    homePanel->ApplyModel_Avatar(state);
    awayPanel->ApplyModel_Avatar(state);
}

void SplashBattleHeader::ApplyModel_Winner(const SplashBattleState& state) {
    homePanel->ApplyModel_Winner(state);
    awayPanel->ApplyModel_Winner(state);
}

}  // namespace Kelmo::App::SplashBattle
