#include "cardmission/board/boss_bar.h"
#include "cardmission/board/card_mission_screen.h"
#include "cardmission/cards/card_faces.h"
#include "cardmission/cards/card_proxy.h"
#include "cardmission/cards/chance_card.h"
#include "cardmission/headers/boss_battle_header.h"
#include "cardmission/headers/one_shot_header.h"
#include "cardmission/headers/timed_header.h"
#include "cardmission/stage/boss_card_screen.h"
#include "cardmission/stage/boss_victory_screen.h"
#include "cardmission/stage/onboarding_screen.h"
#include "tools/testers/testers.h"
#include "ui/pager/scroll_snapper.h"

namespace Kelmo::TDD {

using namespace App::CardMission;

// ---- Cards

// A face that only the reel of a chance card shows, taken out of it.
template <class Face>
static void AppliesReelFace(Tester& tester, const Json& data) {
    Node& face = *tester.Subject<Face>().node;
    if (const Ref<ChanceCard> reel = face.GetAbove<ChanceCard>()) {
        face.SetParent(*reel->node->Parent());
        reel->node->SetActive(false);
    }
    tester.node->GetAllBelow<Face>().at(0)->ApplyModel(tester.Modelize<BaseCardModel>(data));
}

static void PlayMonster(Tester& tester, const Json&) { tester.node->GetAllBelow<MonsterCard>().at(0)->Play(nullptr); }

static void AnimateCardIn(Tester& tester, const Json&) { tester.Subject<CardProxy>().currentCard->AnimateIn(); }

static void AnimateCardOut(Tester& tester, const Json&) { tester.Subject<CardProxy>().currentCard->AnimateOut(); }

// ---- The board

static void ApplyBossProgress(Tester& tester, const Json& data) {
    tester.Subject<BossBar>().ApplyModel_Progress(tester.Modelize<BossBarModel>(data));
}

static void ApplyBoard(Tester& tester, const Json& data) {
    const auto mission = tester.Modelize<CardMissionModel>(data);
    mission->cards = ValueAt<std::vector<Ref<BaseCardModel>>>(data, "cards");  // in a mission, each is loaded by itself
    tester.Subject<CardMissionScreen>().ApplyModel(mission);
    constexpr float secondsUntilDealt = 0.6f;
    tester.Animate().Wait(secondsUntilDealt).Call([&tester] { tester.Subject<Kelmo::ScrollSnapper>().SnapTo(0); });
}

static void ReplaceCard(Tester& tester, std::size_t index, const Ref<BaseCardModel>& successor) {
    const std::vector<Ref<CardProxy>> cards = tester.node->GetAllBelow<CardProxy>();
    if (index < cards.size()) tester.Subject<CardMissionScreen>().CardAnimateOut(cards[index], successor);
}

static void CardSwitch(Tester& tester, const Json& data) {
    ReplaceCard(tester, 1, tester.Modelize<BaseCardModel>(data));
    tester.Subject<Kelmo::ScrollSnapper>().SnapTo(0);
}

static void BossCardSwitch(Tester& tester, const Json& data) {
    ReplaceCard(tester, 1, tester.Modelize<BossCardModel>(data));
}

static void CardOut(Tester& tester, const Json& data) { ReplaceCard(tester, data.at("card").get<int>(), nullptr); }

static void ScrollToCard(Tester& tester, const Json& data) {
    const int index = data.at("card");
    if (index >= 0 && index < std::ssize(tester.node->GetAllBelow<CardProxy>()))
        tester.Subject<CardMissionScreen>().ScrollTo(index);
}

// ---- Headers

template <class Progress>
static void FillProgress(Tester& tester, const Json& data) {
    tester.Modelize<Progress>(data);
}

template <class Progress>
static void QuestionShown(Tester& tester, const Json&) {
    tester.Injected<Progress>()->QuestionShown();
}

static void AnswerTheBoss(Tester& tester, const Json& data) {
    tester.Injected<BossBattleProgressModel>()->QuestionAnswered(data.at("is_correct"));
    tester.Subject<BossBattleHeader>().QuestionAnswered();
}

static void AnswerInTime(Tester& tester, const Json& data) {
    const bool isCorrect = data.at("is_correct");
    tester.Injected<TimedHeaderProgressModel>()->QuestionAnswered(isCorrect);
    tester.Subject<TimedHeader>().QuestionAnswered(isCorrect);
}

TesterTable CardTesters() {
    const std::string reel = "size=640,900\nreel: chance_card";
    return {"cards", {
        {"ux_Card", "plain_card", Applies<Card, BaseCardModel>},
        {"ux_BossCard", "boss_card", Applies<BossCard, BaseCardModel>},
        {"ux_CoinRunnerCard", "runner_card", Applies<CoinRunnerCard, BaseCardModel>},
        {"ux_ChanceCard", "chance_card", Applies<ChanceCard, BaseCardModel>, {{"Play", Calls<&ChanceCard::Play>}}},
        {"ux_CoinCard", reel, AppliesReelFace<CoinCard>},
        {"ux_MonsterCard", reel, AppliesReelFace<MonsterCard>, {{"Play", PlayMonster}}},
        {"ux_CardProxy", "card_slot", Applies<CardProxy, BaseCardModel>,
         {{"ShowBossCard", Applies<CardProxy, BaseCardModel>}, {"AnimateIn", AnimateCardIn},
          {"AnimateOut", AnimateCardOut}}},
        {"ux_BossBar", "boss_bar", Applies<BossBar, BossBarModel>, {{"ApplyModel_Progress", ApplyBossProgress}}},
        {"ux_CardMissionScreen", "card_mission_screen", ApplyBoard,
         {{"CardSwitch", CardSwitch}, {"BossCardSwitch", BossCardSwitch}, {"CardOut", CardOut},
          {"ScrollTo", ScrollToCard}}},
        {"ux_BossCardScreen", "boss_card_screen", Applies<BossCardScreen, BossCardModel>},
        {"ux_BossVictoryScreen", "boss_victory_screen", Applies<BossVictoryScreen, BossVictoryModel>},
        {"ux_Onboarding", "card_onboarding_screen", Applies<CardMissionOnboardingScreen, OnboardingCardModel>,
         {{"Next", Calls<&CardMissionOnboardingScreen::NextStep>},
          {"StartOutro", Calls<&CardMissionOnboardingScreen::PresentOutro>}}},
        {"ux_BossBattleHeader", "boss_battle_header", Applies<BossBattleHeader, BossBattleHeaderModel>,
         {{"ApplyProgressModel", FillProgress<BossBattleProgressModel>},
          {"QuestionShown", QuestionShown<BossBattleProgressModel>},
          {"QuestionAnswered", AnswerTheBoss}}},
        {"ux_TimeHeader", "timed_header", Applies<TimedHeader, TimedHeaderProgressModel>,
         {{"QuestionShown", QuestionShown<TimedHeaderProgressModel>},
          {"QuestionAnswered", AnswerInTime},
          {"FunctionThatRemovesAnimatedStuff", AsBuilt}}},
        {"ux_OneShotHeader", "one_shot_header", Applies<OneShotHeader, OneShotHeaderModel>,
         {{"Correct", Calls<&OneShotHeader::IncreaseCount>}}},
        {"ux_CoinOnlyHeader", "coin_only_header", Calls<&CoinOnlyHeader::ApplyModel_Increment>},
    }};
}

}  // namespace Kelmo::TDD
