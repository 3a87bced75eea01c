#include "backend/accounts/player.h"

#include "backend/accounts/gems.h"
#include "backend/speech/speech.h"

namespace Backend {

XpLevel LevelAt(int xp) {
    XpLevel level{1, 0, 30};
    while (xp >= level.max) level = {level.number + 1, level.max, level.max + 30 + 10 * level.number};
    return level;
}

Json MeOf(const Visit& visit, const Account& account) {
    const Grade& grade = visit.school->GradeOf(account.grade);
    const XpLevel level = LevelAt(account.xp);
    const double ratio = double(account.xp - level.min) / (level.max - level.min);
    const std::string avatar = visit.Portrait(account.avatar);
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
            {"avatar_3d_name", visit.school->FigureOfAvatar(account.avatar)},
            {"formatted_total_coins", std::to_string(account.coins)},
            {"formatted_total_xp", std::to_string(account.xp)},
            {"total_coins", account.coins},
            {"total_xp", account.xp},
            {"xp_level", level.number},
            {"xp_to_next_level", level.max - account.xp},
            {"percentage_ratio_to_next_level", ratio},
            {"percentage_to_next_level", ratio * 100},
            {"segmentation", grade.segment},
            {"has_beta_permission", std::ranges::count(visit.settings.developers, account.username) > 0},
            {"current_onboarding_step", 0},
            {"should_set_password", false},
            {"landscape_feature", "not_applicable"},
            {"fun_navigation", "navigation"},
            {"engagement_challenge", "variation"},
            {"extra_features", {{"href", "/v3/extra-features"}, {"href_type", "ExtraFeatures"}}}};
}

static Json AboutGems(Visit& visit) {
    const int today = visit.clock.Today();
    Account account = visit.account;
    RenewGems(account, today);
    const bool hasAll = account.gemIndex == gemsPerWeek - 1 && account.gemProgress == answersPerGem;
    const std::string title = visit.school->Text("gems"), words = visit.school->Text("about gems");
    return {{"auto_show_enabled", false},
            {"header", title},
            {"header_audio_url", SpeechUrl(visit, title)},
            {"description", words},
            {"description_audio_url", SpeechUrl(visit, words)},
            {"gem_state",
             {{"progress", float(account.gemProgress) / answersPerGem},
              {"index", account.gemIndex},
              {"days_left_to_earn_new_gems", hasAll ? DaysToNewGems(today) : 0}}}};
}

static Json PlayerDataOf(Visit& visit) {
    const XpLevel level = LevelAt(visit.account.xp);
    Json player{{"type", "PlayerData"},
                {"xp_level", level.number},
                {"total_xp", visit.account.xp},
                {"xp_level_min", level.min},
                {"xp_level_max", level.max},
                {"total_coins", visit.account.coins},
                {"total_gems", visit.account.gems},
                {"gems_enabled", true},
                {"gems_tooltip", AboutGems(visit)},
                {"show_gem_animation", false}};
    visit.Announce(PlayerAsked{player});
    return player;
}

static constexpr const char* playerAddress = "/v3/player";

void SendPlayerData(Visit& visit) { visit.SendAhead(playerAddress, PlayerDataOf(visit)); }

void TellOfWallet(Visit& visit) {
    const Json player = PlayerDataOf(visit);
    visit.SendAhead(playerAddress, player);
    visit.PushAhead(visit.account.id, playerAddress, player);
}

Reply PlayerData(Visit& visit) { return Give(PlayerDataOf(visit)); }

Reply Me(Visit& visit) {
    Json me = MeOf(visit, visit.account);
    visit.Announce(MeAsked{me});
    return Give(me);
}

Reply ExtraFeatures(Visit&) {
    return Give({{"type", "ExtraFeatures"}, {"feature_custom_keyboard", "True"}});
}

}  // namespace Backend
