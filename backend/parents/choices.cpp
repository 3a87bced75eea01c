#include "backend/parents/choices.h"

#include "backend/home/home.h"
#include "backend/parents/family.h"
#include "backend/speech/speech.h"

namespace Backend {

static std::string ChoiceOf(Visit& visit, const Account& account, const std::string& name, const char* otherwise) {
    const auto rows = visit.database.Run("SELECT value FROM choice WHERE account = ? AND name = ?", {account.id, name});
    return rows.empty() ? otherwise : rows.front().Text("value");
}

static void Choose(Visit& visit, const Account& account, const std::string& name, const std::string& value) {
    visit.database.Run("REPLACE INTO choice VALUES (?, ?, ?)", {account.id, name, value});
}

static Reply RefuseChoice() { return Refuse(400, "unknown_choice", "There is no such choice."); }

// ---- Notifications

static Json ChannelsOf(Visit& visit, const Account& account) {
    const char* const key = account.isParent ? "parent notifications" : "child notifications";
    Json channels = Json::array();
    for (Json entry : visit.SchoolOf(account).parents.at(key)) {
        const bool isForOthers = entry.at("channel") == "goal" || entry.at("channel") == "battles";
        if (isForOthers && FollowsProgramme(visit, account)) continue;
        const std::string name = "notify " + entry.at("channel").get<std::string>();
        entry["allowed"] = ChoiceOf(visit, account, name, entry.at("allowed").get<bool>() ? "1" : "0") == "1";
        channels.push_back(std::move(entry));
    }
    return channels;
}

bool Wants(Visit& visit, const Account& account, std::string_view channel) {
    const Json channels = ChannelsOf(visit, account);
    return std::ranges::any_of(
        channels, [&](const Json& entry) { return entry.at("channel") == channel && entry.at("allowed") == true; });
}

static Json NotificationsOf(Visit& visit, const Account& account) {
    return {{"user_id", account.id}, {"name", account.name}, {"notifications", ChannelsOf(visit, account)}};
}

static Json OwnNotifications(Visit& visit) {
    Json node = NotificationsOf(visit, visit.account);
    node.update({{"type", visit.account.isParent ? "ParentProfileNotifications" : "StudentProfileNotifications"},
                 {"hide_warning", false},
                 {"self", Action("/v3/notifications")},
                 {"children", Json::array()}});
    for (const Account& child : ChildrenOf(visit, visit.account))
        node["children"].push_back(NotificationsOf(visit, child));
    return node;
}

Reply Notifications(Visit& visit) { return Give(OwnNotifications(visit)); }

Reply SwitchNotification(Visit& visit) {
    const std::string id = visit.form["user_id"], wanted = visit.form["channel"], enable = visit.form["enable"];
    const auto user = id == std::to_string(visit.account.id) ? visit.account : OwnChild(visit, id);
    if (!user || (enable != "0" && enable != "1")) return RefuseChoice();
    bool isKnown = false;
    for (const Json& entry : ChannelsOf(visit, *user)) {
        const std::string channel = entry.at("channel");
        if (wanted != "all" && wanted != channel) continue;
        Choose(visit, *user, "notify " + channel, enable);
        isKnown = true;
    }
    return isKnown ? Notifications(visit) : RefuseChoice();
}

// ---- Reading aloud, and the way up

Reply ChangeLandscape(Visit& visit) {
    const std::string feature = visit.form["landscape_feature"];
    if (feature != "landscape" && feature != "portrait") return RefuseChoice();
    Choose(visit, visit.account, "orientation", feature);
    return Give({{"ok", 1}});
}

Reply ChangeRecite(Visit& visit) {
    const std::string enable = visit.form["enable"];
    if (enable != "true" && enable != "false") return RefuseChoice();
    Choose(visit, visit.account, "recite", enable);
    return Give({{"ok", 1}});
}

static bool WantsRecital(Visit& visit) { return ChoiceOf(visit, visit.account, "recite", "true") == "true"; }

// What says more than the text on the screen, such as a word to spell, is still heard.
void SilenceQuestion(Visit& visit, const QuestionMade& made) {
    const std::string text = made.question.value("question", "");
    if (WantsRecital(visit) || text.empty() || made.question.value("question_type", "") == "dictation") return;
    if (made.question.value("audio_url", "") == SpeechUrl(visit, text)) made.question.erase("audio_url");
}

void AddChoicesToMe(Visit& visit, const MeAsked& asked) {
    asked.me["landscape_feature"] = ChoiceOf(visit, visit.account, "orientation", "portrait");
}

void AddChoicesToProfile(Visit& visit, const ProfileAsked& asked) {
    asked.profile.update({{"recite_questions", WantsRecital(visit)},
                          {"change_recite_questions", Action("/v3/profile/recite")},
                          {"change_landscape", Action("/v3/profile/landscape")}});
    visit.SendAhead("/v3/notifications", OwnNotifications(visit));
}

}  // namespace Backend
