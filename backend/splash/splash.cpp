#include "backend/splash/splash.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/player.h"
#include "backend/contests/quiz.h"
#include "backend/friends/friendships.h"
#include "backend/home/home.h"
#include "backend/inbox/inbox.h"
#include "backend/promotions/promotions.h"
#include "backend/splash/rivals.h"
#include "backend/splash/turns.h"
#include "backend/splash/views.h"

namespace Backend {
namespace Splash {

static Reply NoSuchBattle() { return Refuse(404, "not_found", "There is no such battle."); }

static void CatchUpWithAll(Visit& visit) {
    for (Battle& battle : BattlesOf(visit, visit.account.id)) CatchUp(visit, battle);
}

// ---- Lists

static Json WidgetNode(Visit& visit) {
    CatchUpWithAll(visit);
    return TileOf(visit, visit.account.id);
}

static Reply Widget(Visit& visit) { return Give(WidgetNode(visit)); }

static void AddToHome(Visit& visit, const HomeAsked& home) {
    home.AddWidget("splash_battle", tileAddress, WidgetNode(visit));
}

static Reply List(Visit& visit) {
    CatchUpWithAll(visit);
    Json items = Json::array();
    for (const Battle& battle : ListFor(visit, visit.account)) items.push_back(ItemOf(visit, visit.account, battle));
    Json search = RulesFor(visit, visit.account).at("friends_search");
    if (visit.account.isParent || !CanHaveFriends(visit.account)) search["show"] = false;
    if (!visit.account.isParent) visit.SendAhead(tileAddress, WidgetNode(visit));
    return Give({{"type", "SplashBattles"}, {"battles", items}, {"friends_search", search}});
}

static void AddBattleToMessage(Visit& visit, const MessageShown& shown) {
    if (shown.when != "challenged" && shown.when != "battle over") return;
    if (const auto battle = FindBattle(visit, shown.about))
        shown.message["content"] = ItemOf(visit, shown.reader, *battle);
}

// ---- One battle, whose address names the rival and its number

static Battle Named(const Visit& visit) {
    return {.number = std::atoi(visit.names[1].c_str()),
            .first = {.player = visit.account.id},
            .second = {.player = std::atoi(visit.names[0].c_str())}};
}

static Json NextItem(Visit& visit, const Battle& battle) {
    return ItemOf(visit, visit.account,
                  LatestBetween(visit, visit.account.id, battle.Against(visit.account.id).player));
}

static bool MayBegin(Visit& visit, const Battle& battle) {
    const Account& player = visit.account;
    const bool isOpen = player.isParent || battle.number > 1 || IsFeatureOpen(visit, player, "splash-battle");
    return isOpen && MayChallenge(visit, player, battle.second.player) &&
           LatestBetween(visit, player.id, battle.second.player).number == battle.number;
}

static Json TurnOf(Visit& visit, const Battle& battle) {
    const Json& rules = RulesFor(visit, visit.account);
    Json turn = ScoresOf(battle, visit.account.id);
    turn["reason"] = ReasonOf(visit, visit.account, battle);
    turn["questions"] = MakeQuiz(visit, Json::parse(battle.questions));
    for (Json& question : turn["questions"])
        question["answer_time_in_seconds"] = rules.at("answer_time_in_seconds").at(battle.segment);
    for (const char* key : {"expires_in", "points_calculator", "coins_calculator"}) turn[key] = rules.at(key);
    turn["answer_question"] = Action("/v3/splash-battles/" + visit.Name() + "/answers");
    return turn;
}

// Without questions when it is not the player's turn: the other one may have been quicker to challenge.
static Reply Start(Visit& visit) {
    Battle battle = FindBattle(visit, Named(visit).Id()).value_or(Named(visit));
    if (!battle.HasBegun()) {
        if (!MayBegin(visit, battle)) return Refuse(400, "no_rival", "This battle cannot be begun.");
        Challenge(visit, battle);
    }
    CatchUp(visit, battle);
    Json reply = Json::object();
    if (!battle.IsOver() && battle.OnTurn().player == visit.account.id) {
        BeginTurn(visit, battle);
        reply = TurnOf(visit, battle);
    }
    reply["battle"] = ItemOf(visit, visit.account, battle);
    return Give(std::move(reply));
}

// Answers wait in the app while it has no connection, and come again when it has missed the reply.
static Reply TakeAnswer(Visit& visit) {
    std::optional<Battle> battle = FindBattle(visit, Named(visit).Id());
    if (!battle) return NoSuchBattle();
    const auto number = [&](const char* field) { return std::atoi(visit.form[field].c_str()); };
    const int player = visit.account.id;
    const Side& own = battle->Of(player);
    if (StatusOf(*battle, player) == "in_progress" && number("question_index") == std::ssize(own.results))
        Answer(visit, *battle, visit.form["is_correct"] == "True", number("calculated_xp"),
               number("answer_time_in_ms"));

    const Json scores = ScoresOf(*battle, player);
    Json reply{{"battle", NextItem(visit, *battle)},
               {"progress",
                {{"session_points", own.Points()},
                 {"session_coins", scores["your_answer_stats"]["session_coins"]},
                 {"session_ended", own.IsDone()},
                 {"am_i_winner", scores["am_i_winner"]},
                 {"reason", ReasonOf(visit, visit.account, *battle)}}}};
    if (battle->IsOver()) reply["completed_battle"] = ItemOf(visit, visit.account, *battle);
    if (!visit.account.isParent) TellOfWallet(visit);
    return Give(std::move(reply));
}

static Reply ShowResult(Visit& visit) {
    std::optional<Battle> battle = FindBattle(visit, Named(visit).Id());
    if (!battle) return NoSuchBattle();
    Json reply = Json::object();
    if (battle->IsOver()) {
        Acknowledge(visit, *battle);
        reply = ScoresOf(*battle, visit.account.id);
        reply["reason"] = ReasonOf(visit, visit.account, *battle);
        reply["completed_battle"] = ItemOf(visit, visit.account, *battle);
    }
    reply["battle"] = NextItem(visit, *battle);
    return Give(std::move(reply));
}

// Who has been challenged may play, whatever its level.
static void OpenToTheChallenged(Visit& visit, const FeatureAsked& asked) {
    asked.isOpen |= asked.code == "splash-battle" && HasBattles(visit, asked.child.id);
}

// In a list that is open.
static void AddNewFriend(Visit& visit, const FriendMade& made) {
    if (MayChallenge(visit, FindAccount(visit, made.account).value(), made.other))
        Tell(visit, LatestBetween(visit, made.account, made.other), made.account);
}

static void ForgetBattles(Visit& visit, const AccountDeleted& account) {
    for (const Battle& battle : BattlesOf(visit, account.id)) {
        const int other = battle.Against(account.id).player;
        for (const char* occasion : {"challenged", "battle over"}) Withdraw(visit, other, occasion, battle.Id());
        visit.Push(other, {{"type", "SplashBattleItem_Delete"}, {"id", battle.Id()}});
    }
    visit.database.Run("DELETE FROM splash_battle WHERE ? IN (low, high)", {account.id});
}

}  // namespace Splash

Feature SplashBattlesFeature() {
    using namespace Splash;
    return {.name = "splash battles",
            .steps = {"CREATE TABLE splash_battle (id TEXT PRIMARY KEY, low INTEGER, high INTEGER, number INTEGER, "
                      "is_closed INTEGER, state TEXT)"},
            .addresses = {{"GET", tileAddress, For::User, Widget},
                          {"GET", "/v3/game/splash-battle", For::User, List},
                          {"POST", "/v3/splash-battles/*/*/start", For::User, Start},
                          {"POST", "/v3/splash-battles/*/*/answers", For::User, TakeAnswer},
                          {"POST", "/v3/splash-battles/*/*/result", For::User, ShowResult}},
            .listeners = {AddToHome, AddBattleToMessage, OpenToTheChallenged, AddNewFriend, ForgetBattles}};
}

}  // namespace Backend
