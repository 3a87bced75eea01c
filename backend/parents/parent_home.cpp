#include "backend/parents/parent_home.h"

#include "backend/parents/family.h"
#include "backend/parents/overview.h"
#include "backend/parents/wording.h"

#include <algorithm>
#include <climits>

namespace Backend {

static Json ChildEntry(Visit& visit, const Account& child) {
    return {{"id", std::to_string(child.id)},
            {"display_name", child.name},
            {"avatar_url", visit.Picture("avatars/" + child.avatar)},
            {"report_message", ReportOfTheWeek(visit, child)},
            {"overview_url", OverviewUrl(visit, child)},
            {"formatted_total_xp", std::to_string(child.xp)},
            {"dictavo_provider_chooser_url", ""},
            {"should_set_password", NeedsLogin(child)}};
}

static Json ParentBanners(Visit& visit) {
    Json banners = visit.school->parents.at("banners");
    for (Json& banner : banners) {
        banner["href"] = visit.request.address + "/login/" + banner.at("href").get<std::string>();
        banner["image_url"] = visit.Picture(banner.at("image_url"));
    }
    return banners;
}

// Another one for each child, of signs that cannot be mistaken for each other: "K7M-42P".
static std::string ReferralCode(const Account& child) {
    constexpr std::string_view signs = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";
    std::uint32_t scrambled = std::uint32_t(child.id) * 2654435761u;
    std::string code;
    for (int i = 0; i < 6; ++i, scrambled /= signs.size()) code += signs[scrambled % signs.size()];
    return code.insert(3, "-");
}

static Json Referrals(Visit& visit, const std::vector<Account>& children) {
    const Json& texts = visit.school->parents.at("friendship_discount");
    Json codes = Json::array();
    for (const Account& child : children) {
        const TextMap values{{"name", child.name}, {"code", ReferralCode(child)}};
        Json entry{{"code", ReferralCode(child)}};
        for (const auto& [key, text] : texts.at("children_code").items())
            entry[key] = FillGaps(text.get<std::string>(), values);
        codes.push_back(entry);
    }
    return {{"description", texts.at("description")},
            {"instruction", texts.at("instruction")},
            {"children_codes", codes}};
}

// ---- The question for a rating

// Not before the family has settled in and knows what it is asked about.
static bool IsRatingDue(Visit& visit, const std::vector<Account>& children) {
    const auto rows =
        visit.database.Run("SELECT not_before FROM rating_question WHERE account = ?", {visit.account.id});
    if (!rows.empty() && visit.clock.Today() < rows.front().Int("not_before")) return false;
    return std::ranges::none_of(children, NeedsLogin) &&
           std::ranges::any_of(children, [&](const Account& child) { return HasPlayed(visit, child); });
}

static Json RatingQuestion(Visit& visit) {
    return {{"actions",
             {{"modal_seen", Action("/v3/parent/rating/seen")},
              {"response", Action("/v3/parent/rating/answered")},
              {"no_response", Action("/v3/parent/rating/declined")}}},
            {"modal", {{"rating_text", visit.school->parents.at("rating_text")}}}};
}

Reply NoteRatingQuestion(Visit& visit) {
    const std::string& what = visit.names[0];
    const int notBefore = what == "answered" ? INT_MAX : visit.clock.Today() + (what == "declined" ? 90 : 7);
    visit.database.Run("INSERT INTO rating_question VALUES (?, ?) "
                       "ON CONFLICT DO UPDATE SET not_before = max(not_before, excluded.not_before)",
                       {visit.account.id, notBefore});
    return Give({{"ok", 1}});
}

// ---- All of it

Reply ParentHome(Visit& visit) {
    const std::vector<Account> children = ChildrenOf(visit, visit.account);
    Json home{{"type", "ParentHomeModel"},
              {"splash_battle_enabled", false},  // there are no battles yet
              {"children", Json::array()},
              {"promotions", visit.school->parents.at("promotions")},
              {"banners", ParentBanners(visit)},
              {"friendship_discount", Referrals(visit, children)},
              {"notification_settings", Action("/v3/notifications")},
              {"privacy", Action("/v3/parent/privacy")}};
    for (const Account& child : children) {
        home["children"].push_back(ChildEntry(visit, child));
        if (NeedsLogin(child))
            home["edit_child_profile"] = Action("/v3/parent/children/" + std::to_string(child.id) + "/login");
    }
    if (IsRatingDue(visit, children)) home["nps"] = RatingQuestion(visit);
    return Give(home);
}

}  // namespace Backend
