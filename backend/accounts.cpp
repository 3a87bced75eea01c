// Logging in, and who somebody is.
#include "backend/accounts.h"

#include "backend/answers.h"
#include "backend/gems.h"

#include <algorithm>

namespace Backend {

using namespace std::chrono_literals;

static constexpr auto accessLife = 1h;
static constexpr auto refreshLife = 24h * 90;

static Reply RefuseToken(int status, const std::string& error, const std::string& description) {
    Reply reply = Give({{"error", error}, {"error_description", description}});
    reply.status = status;
    return reply;
}

static Reply GiveTokens(Visit& visit, const Account& account) {
    return Give({{"access_token", visit.store.MakeKey(Store::Key::Access, account, accessLife)},
                 {"refresh_token", visit.store.MakeKey(Store::Key::Refresh, account, refreshLife)},
                 {"token_type", "Bearer"},
                 {"expires_in", std::chrono::seconds(accessLife).count()}});
}

// Children begin their names with a capital, or not.
std::optional<Account> LogIn(Visit& visit, std::string username, const std::string& password) {
    std::ranges::transform(username, username.begin(), [](unsigned char letter) { return std::tolower(letter); });
    if (auto account = visit.store.Find(username))
        return visit.store.IsPasswordOf(*account, password) ? account : std::nullopt;
    // A ready-made child gets an account at the first login.
    for (const School& school : visit.schools)
        for (const Json& child : school.children)
            if (child.at("username") == username && child.at("password") == password) {
                Account account{.username = username, .language = school.language};
                account.name = child.at("name");
                account.avatar = child.at("avatar");
                account.grade = child.at("grade");
                visit.store.Add(account, password);
                return account;
            }
    return std::nullopt;
}

Account MakeGuest(Visit& visit, const School& school) {
    Account account{.language = school.language, .isGuest = true};
    account.name = school.guest.at("name");
    account.avatar = school.guest.at("avatar");
    account.grade = school.guest.at("grade");
    visit.store.Add(account, "");
    return account;
}

Reply Token(Visit& visit) {
    TextMap& form = visit.form;
    const std::string grant = form["grant_type"];
    const int refusal = grant == "refresh_token" ? 401 : 400;
    const std::string* secret = visit.settings.clients.Find(form["client_id"]);
    if (!secret || *secret != form["client_secret"])
        return RefuseToken(refusal, "invalid_client", "This app is not known here.");

    if (grant == "guest_access") return GiveTokens(visit, MakeGuest(visit, *visit.school));
    if (grant == "password") {
        const auto account = LogIn(visit, form["username"], form["password"]);
        return account ? GiveTokens(visit, *account)
                       : RefuseToken(refusal, "invalid_grant", visit.school->Text("wrong login"));
    }
    if (grant == "authorization_code") {
        const auto account = visit.store.Owner(Store::Key::Code, form["code"]);
        if (!account) return RefuseToken(refusal, "invalid_grant", "This code has been used or is too old.");
        visit.store.RemoveKey(form["code"]);
        return GiveTokens(visit, *account);
    }
    if (grant == "refresh_token") {
        const auto account = visit.store.Owner(Store::Key::Refresh, form["refresh_token"]);
        if (!account) return RefuseToken(refusal, "invalid_grant", "Please log in again.");
        return Give({{"access_token", visit.store.MakeKey(Store::Key::Access, *account, accessLife)},
                     {"refresh_token", form["refresh_token"]},
                     {"token_type", "Bearer"},
                     {"expires_in", std::chrono::seconds(accessLife).count()}});
    }
    return RefuseToken(refusal, "unsupported_grant_type", "There is no such way to log in.");
}

// Forgotten names and passwords go out by e-mail, which this server cannot send.
Reply RecoverLogin(Visit& visit) { return Refuse(400, "no_mail", visit.school->Text("no mail")); }

Reply Init(Visit& visit) {
    Json locales = Json::object();
    for (const School& school : visit.schools) locales[school.locale] = true;
    return Give({{"type", "Init"},
                 {"active_locales", locales},
                 {"android_latest_build", build},
                 {"android_min_allowed_build", build},
                 {"ios_latest_build", build},
                 {"ios_min_allowed_build", build},
                 {"about_label", ""},
                 {"about_url_demo", ""},
                 {"about_url_Tavik", ""},
                 {"support_email", ""},
                 {"usp_body", ""}});
}

XpLevel LevelAt(int xp) {
    XpLevel level{1, 0, 30};
    while (xp >= level.max) level = {level.number + 1, level.max, level.max + 30 + 10 * level.number};
    return level;
}

Json MeOf(const Visit& visit) {
    const Account& account = visit.account;
    const Grade& grade = visit.school->GradeOf(account.grade);
    const XpLevel level = LevelAt(account.xp);
    const double ratio = double(account.xp - level.min) / (level.max - level.min);
    const std::string avatar = visit.Picture("avatars/" + account.avatar);
    return {{"type", "Me"},
            {"id", std::to_string(account.id)},
            {"username", account.username},
            {"display_name", account.name},
            {"user_type", "student"},
            {"user_subtype", account.isGuest ? "guest" : "student"},
            {"grade", grade.title},
            {"grade_id", grade.id},
            {"avatar_url", avatar},
            {"avatar_url_hq", avatar},
            {"avatar_3d_name", "default"},
            {"formatted_total_coins", std::to_string(account.coins)},
            {"formatted_total_xp", std::to_string(account.xp)},
            {"total_coins", account.coins},
            {"total_xp", account.xp},
            {"xp_level", level.number},
            {"xp_to_next_level", level.max - account.xp},
            {"percentage_ratio_to_next_level", ratio},
            {"percentage_to_next_level", ratio * 100},
            {"segmentation", grade.segment},
            {"has_beta_permission", false},
            {"current_onboarding_step", 0},
            {"should_set_password", false},
            {"landscape_feature", "not_applicable"},
            {"fun_navigation", "navigation"},
            {"engagement_challenge", "variation"},
            {"extra_features", {{"href", "/v3/extra-features"}, {"href_type", "ExtraFeatures"}}}};
}

static Json AboutGems(const Visit& visit) {
    const int today = Today();
    Account account = visit.account;
    RenewGems(account, today);
    const bool hasAll = account.gemIndex == gemsPerWeek - 1 && account.gemProgress == answersPerGem;
    const std::string title = visit.school->Text("gems"), words = visit.school->Text("about gems");
    return {{"auto_show_enabled", false},
            {"header", title},
            {"header_audio_url", visit.Speech(title)},
            {"description", words},
            {"description_audio_url", visit.Speech(words)},
            {"gem_state",
             {{"progress", float(account.gemProgress) / answersPerGem},
              {"index", account.gemIndex},
              {"days_left_to_earn_new_gems", hasAll ? DaysToNewGems(today) : 0}}}};
}

Json PlayerDataOf(const Visit& visit) {
    const XpLevel level = LevelAt(visit.account.xp);
    return {{"type", "PlayerData"},
            {"xp_level", level.number},
            {"total_xp", visit.account.xp},
            {"xp_level_min", level.min},
            {"xp_level_max", level.max},
            {"total_coins", visit.account.coins},
            {"total_gems", visit.account.gems},
            {"gems_enabled", true},
            {"gems_tooltip", AboutGems(visit)},
            {"show_gem_animation", false}};  // gems fly to the shop, which has no tab yet
}

Reply PlayerData(Visit& visit) { return Give(PlayerDataOf(visit)); }
Reply Me(Visit& visit) { return Give(MeOf(visit)); }

Reply ExtraFeatures(Visit&) {
    return Give({{"type", "ExtraFeatures"}, {"feature_custom_keyboard", "False"}});  // the app has none yet
}

}  // namespace Backend
