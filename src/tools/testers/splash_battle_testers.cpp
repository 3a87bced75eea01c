#include "battle/splash/ending/battle_end_screen.h"
#include "battle/splash/list/battle_confirm_popup.h"
#include "battle/splash/list/battle_status_list.h"
#include "battle/splash/list/opponents_screens.h"
#include "battle/splash/play/answer_feedback.h"
#include "battle/splash/play/splash_header.h"
#include "battle/splash/tile/splash_tile.h"
#include "core/signals/battle_signals.h"
#include "parent/home/promotions.h"
#include "tools/testers/testers.h"

namespace Kelmo::TDD {

namespace Splash = App::SplashBattle;

// ---- A battle

static Splash::PlayerModel SplashPlayerOf(const Json& data) {
    return {TextAt(data, "name"), TextAt(data, "xp"), TextAt(data, "avatar_url")};
}

static void InitPlayers(Tester& tester, const Json& data) {
    const auto state = tester.Injected<Splash::SplashBattleState>();
    state->SetHomePlayer(SplashPlayerOf(data.at("home")));
    state->SetAwayPlayer(SplashPlayerOf(data.at("away")));
    tester.Subject<Splash::SplashBattleHeader>().ApplyModel_Avatar(*state);
}

static void ApplySplashProgress(Tester& tester, const Json& data) {
    Splash::SplashBattleHeader& header = tester.Subject<Splash::SplashBattleHeader>();
    header.ApplyModel_Home(*tester.Modelize<Splash::QuizResultModel>(data.at("home")));
    if (data.contains("away")) header.ApplyModel_Away(*tester.Modelize<Splash::QuizResultModel>(data["away"]));
    if (!ValueAt(data, "winner_set", false)) return;

    const auto state = tester.Injected<Splash::SplashBattleState>();
    state->am_i_winner = ValueAt(data, "am_i_winner", false);
    state->UpdateWinner();
    header.ApplyModel_Winner(*state);
}

static void ApplyBattleEnd(Tester& tester, const Json& data) {
    tester.Subject<Splash::BattleEndScreen>().ApplyModel(
        {TextAt(data, "username"), TextAt(data, "win_avatar_url"), TextAt(data, "lose_avatar_url"),
         ValueAt(data, "balloon_amount", 0), ValueAt(data, "is_home_winner", false), TextAt(data, "reason")});
}

// ---- The list of them

static void ApplySection(Tester& tester, const Json& data) {
    const auto statuses = tester.node->stage.assets.Get<Splash::BattleItemStatusSet>("battle_item_statuses");
    const Ref<Splash::BattleItemStatus> status = statuses->NameToStatus(TextAt(data, "status"));
    tester.Subject<Splash::BattleItemCategoryList>().ApplyModel(
        ValueAt<std::vector<Ref<Splash::BattleItemModel>>>(data, "items"),
        status ? *status : *Make<Splash::BattleItemStatus>());
}

static void ChangeStatus(Tester& tester, const Json& data) {
    tester.bus->Publish(BattleSignals::model_Opponents_List_Item_Updated,
                        tester.Modelize<Splash::BattleItemModel>(data));
}

static Ref<Splash::StudentSplashBattlesModel> BattlesOf(const Tester& tester, const Json& items) {
    const auto battles = tester.Injected<Splash::StudentSplashBattlesModel>();
    battles->Clear();
    for (const Json& item : items) battles->Add(tester.Modelize<Splash::BattleItemModel>(item));
    return battles;
}

static void ApplyStatusList(Tester& tester, const Json& data) {
    tester.Subject<Splash::BattleStatusList>().ApplyModel(BattlesOf(tester, data.at("items")));
}

static void ShowFriendsSearch(Tester& tester, const Json& data) {
    const auto battles = tester.Injected<Splash::StudentSplashBattlesModel>();
    tester.Fill(*battles->friends_search, data);
    tester.Subject<Splash::BattleStatusList>().ApplyModel(battles);
}

static void ApplyOpponents(Tester& tester, const Json& data) {
    tester.node->Find("heading")->Get<Text>()->text = tester.Injected<Babel>()->GetText("Splash battle!");
    tester.bus->Publish(BattleSignals::model_Opponents_List_Updated, BattlesOf(tester, data.at("battles")));
}

// ---- The ways to it

static void ApplyTile(Tester& tester, const Json& data) {
    for (const Ref<ParticleSystem>& drops : tester.node->GetAllBelow<ParticleSystem>()) drops->SetEnabled(false);
    const auto widget = tester.Injected<Splash::SplashBattleWidgetModel>();
    tester.Fill(*widget, data);
    tester.Subject<Splash::SplashBattleMissionPanel>().ApplyModel(*widget);
}

TesterTable SplashBattleTesters() {
    return {"splash_battles", {
        {"ux_SplashBattleHeader", "splash_header", ApplySplashProgress, {{"InitPlayers", InitPlayers}}},
        {"ux_AnswerResultFeedback", "answer_feedback", Applies<Splash::AnswerResultFeedback, Splash::QuizResultModel>,
         {{"Reset", AsBuilt}}},
        {"ux_BattleEndscreen", "battle_end_screen", ApplyBattleEnd},
        {"ux_BattleItem", InColumn("battle_row"), Applies<Splash::BattleItem, Splash::BattleItemModel>},
        {"ux_BattleItemCategoryList", InColumn("battle_section"), ApplySection, {{"ChangeStatus", ChangeStatus}}},
        {"ux_BattleStatusScreen", "opponents_page", ApplyStatusList, {{"ShowFriendsSearch", ShowFriendsSearch}}},
        {"ux_SplashBattleOpponentsScreen", "opponents_student_screen", ApplyOpponents},
        {"ux_BattleConfirmPopup", "battle_confirm_popup",
         Applies<Splash::BattleConfirmPopup, Splash::BattleItemModel>},
        {"ux_SplashBattleTile", InColumn("splash_tile"), ApplyTile},
        {"ux_ParentSplashBattleBanner", InColumn("splash_battle_banner"),
         Applies<ParentSplashBattleBanner, ParentHomeModel>},
    }};
}

}  // namespace Kelmo::TDD
