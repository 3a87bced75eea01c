/*
 * Fills the parts of the home that change with the week, the date and the child's level, from the
 * lists in the school's home data. AddToHome sends banners, campaign, news and the state of the
 * features when the home is asked for. PromiseFeatures tells at the start of a level what it will
 * open, and UpdateFeatures sends the states anew once a payment has moved the child to another
 * level. The database keeps sums of banner events and which features an account has seen.
 */
#include "backend/promotions/promotions.h"
#include "backend/accounts/accounts.h"
#include "backend/accounts/player.h"
#include "backend/accounts/wallet.h"
#include "backend/cards/card_nodes.h"
#include "backend/home/home.h"
#include "backend/missions/missions.h"
#include "backend/missions/tree.h"
#include "backend/server/calendar.h"

namespace Backend {

static constexpr std::size_t bannersAtOnce = 3;

// ---- Banners

// Null when what it leads to is not there.
static Json TargetOf(Visit& visit, const Json& banner) {
    // The name may differ by age. Cards are told by href_type, missions by type, and what is left
    // is taken for a subject.
    const std::string name = visit.ForAge(banner.at("href"));
    if (banner.at("href_type") == "CardMissionNode") {
        const Deck* deck = FindDeck(visit, name);
        return deck ? OfferBoard(visit, *deck) : Json();
    }
    Tree tree(visit);
    if (banner.at("type") == "QuizBanner") {
        const Mission* mission = visit.school->FindMission(name);
        if (!mission) return nullptr;
        tree.SendMission(*mission);
        return Link(Tree::AddressOf(tree.OpenLevel(*mission)), "QuizNode");
    }
    const Subject* subject = visit.school->Find(name);
    if (!subject) return nullptr;
    const Json tile = tree.Tile(*subject);
    return Link(tile.at("href"), tile.at("href_type"));
}

// They move on by one each week.
static Json BannersNode(Visit& visit) {
    Json node = visit.school->home.at("banners");
    // Takes the whole list out and leaves an empty one to fill. The node is a copy, so the school
    // keeps its own list.
    const Json all = std::exchange(node["banners"], Json::array());
    // Goes round the list once at most and passes over banners without a target, so there may be
    // fewer than three. An empty list never gets to the remainder by zero below.
    for (std::size_t i = 0; i < all.size() && node["banners"].size() < bannersAtOnce; ++i) {
        // With five banners, week 12 starts at 12 % 5 = 2 and shows those at 2, 3 and 4; week 13
        // shows 3, 4 and 0.
        Json banner = all.at((WeekOf(visit.clock.Today()) + i) % all.size());
        const Json target = TargetOf(visit, banner);
        if (target.is_null()) continue;
        // Keys of the target replace those of the same name in the banner, such as the href that
        // held a mere name.
        banner.update(target);
        banner["image_url"] = visit.Picture(banner.at("image_url"));
        node["banners"].push_back(std::move(banner));
    }
    node["type"] = "Banners";
    node["banner_events"]["href"] = "/v3/banners/events";
    return node;
}

static Reply Banners(Visit& visit) { return Give(BannersNode(visit)); }

// Only sums are kept, not who has seen what.
static Reply CountBannerEvents(Visit& visit) {
    // Entries are numbered from 0 for each kind: viewed-0-banner_id with viewed-0-count, then
    // viewed-1-banner_id. The first number that is missing ends the kind, so what follows a gap is
    // not read.
    for (const std::string kind : {"viewed", "clicked"})
        for (int i = 0;; ++i) {
            const std::string entry = kind + "-" + std::to_string(i);
            if (!visit.form.Find(entry + "-banner_id")) break;
            const int banner = std::atoi(visit.form[entry + "-banner_id"].c_str());
            // A negative count becomes 0, so that a sum never goes down.
            const int count = std::max(0, std::atoi(visit.form[entry + "-count"].c_str()));
            // The first event of a banner makes its row, and later ones add to it: 10 in the table
            // and 3 in the form give 13.
            visit.database.Run("INSERT INTO banner_event VALUES (?, ?, ?, ?) "
                               "ON CONFLICT DO UPDATE SET count = count + excluded.count",
                               {visit.school->language, banner, kind, count});
        }
    return Give({{"ok", 1}});
}

// ---- What the days of the year bring

// Without any for today, a ranking that hides it.
static Json NodeOfToday(const Visit& visit, const char* type, const char* list, const char* picture) {
    // Days are compared as text, with both ends included, and the first item that fits wins. An
    // item whose from is later than its until fits no day, so a period across New Year takes two
    // items.
    const std::string today = MonthAndDay(visit.clock.Today());
    for (const Json& item : visit.school->home.at(list))
        if (today >= item.at("from") && today <= item.at("until"))
            return {{"type", type},
                    {"ranking", item.at("ranking")},
                    {"title", visit.ForAge(item.at("title"))},
                    {picture, visit.Picture(visit.ForAge(item.at(picture)))}};
    return {{"type", type}, {"ranking", 0}};
}

// ---- Features

static constexpr const char* featuresAddress = "/v3/features";

// A feature of level 5 is closed at level 4 and open at level 5. A code that is not in the list
// counts as open. The child may be another than the visitor, hence SchoolOf.
bool IsFeatureOpen(Visit& visit, const Account& child, const std::string& code) {
    bool isOpen = std::ranges::none_of(visit.SchoolOf(child).home.at("features"), [&](const Json& feature) {
        return feature.at("code") == code && feature.at("level") > LevelAt(child.xp).number;
    });
    // The event refers to isOpen itself, so a listener that sets it changes what is returned.
    // Nobody is asked about a feature that is open by level.
    if (!isOpen) visit.Announce(FeatureAsked{child, code, isOpen});
    return isOpen;
}

// An open feature is "unlocked" until SeeFeature has stored it, and "default" from then on. Those
// of level 1 are never new, and need no row.
static const char* StateOf(Visit& visit, const Account& child, const Json& feature) {
    const std::string code = feature.at("code");
    if (!IsFeatureOpen(visit, child, code)) return "locked";
    if (feature.at("level") == 1) return "default";
    const auto seen = visit.database.Run("SELECT 1 FROM feature_seen WHERE account = ? AND code = ?", {child.id, code});
    return seen.empty() ? "unlocked" : "default";
}

static Json FeaturesNode(Visit& visit, const Account& child) {
    Json features = Json::array();
    for (const Json& feature : visit.SchoolOf(child).home.at("features"))
        features.push_back(
            {{"code", feature.at("code")}, {"level", feature.at("level")}, {"state", StateOf(visit, child, feature)}});
    return {{"type", "FeatureUnlocking"}, {"feature_viewed", Action("/v3/features/seen")}, {"features", features}};
}

static void SendFeatures(Visit& visit) { visit.SendAhead(featuresAddress, FeaturesNode(visit, visit.account)); }

// For a child that need not be the visitor: it pushes to the child's apps, where SendFeatures adds
// to the visitor's own reply.
void PushFeatures(Visit& visit, const Account& child) {
    visit.PushAhead(child.id, featuresAddress, FeaturesNode(visit, child));
}

// A code that is unknown or still closed is not stored, yet the reply is the same. Repeats change
// nothing. The states are sent after the insert, so that they already show it as seen.
static Reply SeeFeature(Visit& visit) {
    const std::string code = visit.form["feature_code"];
    for (const Json& feature : visit.school->home.at("features"))
        if (feature.at("code") == code && IsFeatureOpen(visit, visit.account, code))
            visit.database.Run("INSERT OR IGNORE INTO feature_seen VALUES (?, ?)", {visit.account.id, code});
    SendFeatures(visit);
    return Give({{"ok", 1}});
}

// A level ends with all its questions right, so what it will open is known when it begins. Only battles open later.
static void PromiseFeatures(Visit& visit, const LevelStarted& started) {
    if (FollowsProgramme(visit, visit.account)) return;
    const int gain = started.session.at("points_calculator").at("total_score");
    // Going from level 3 to 5 promises the features of levels 4 and 5, and not those of 3, which
    // were open before.
    const int before = LevelAt(visit.account.xp).number, after = LevelAt(visit.account.xp + gain).number;
    Json features = Json::array();
    for (const Json& feature : visit.school->home.at("features"))
        if (feature.at("level") > before && feature.at("level") <= after)
            features.push_back({{"title", feature.at("title")}, {"image_url", visit.Picture(feature.at("image_url"))}});
    if (features.empty()) return;
    // The same address goes into the session below, so the app finds there what was sent ahead. A
    // level that opens nothing adds neither.
    const std::string href = "/v3/features/at-level/" + std::to_string(after);
    visit.SendAhead(href, {{"type", "UnlockedFeatures"}, {"features", features}});
    started.session["unlocked_features"] = Action(href);
}

// The xp already holds the payment, so the level before it is found by subtracting: with 120 now
// and 50 paid, the levels at 120 and at 70 are compared. Payments to other accounts are passed
// over.
static void UpdateFeatures(Visit& visit, const Paid& paid) {
    const int xp = visit.account.xp;
    if (paid.account == visit.account.id && LevelAt(xp).number != LevelAt(xp - paid.amount.xp).number)
        SendFeatures(visit);
}

static void AddToHome(Visit& visit, const HomeAsked& home) {
    SendFeatures(visit);
    visit.SendAhead("/v3/campaign", NodeOfToday(visit, "CampaignCountdown", "campaigns", "coach_icon_url"));
    visit.SendAhead("/v3/news", NodeOfToday(visit, "HomeInfoWidget", "news", "image_url"));
    home.AddWidget("banners", "/v3/banners", BannersNode(visit));
}

static void ForgetSeenFeatures(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM feature_seen WHERE account = ?", {account.id});
}

// The primary keys carry the rules of the queries above: one sum for each language, banner and
// kind, and one row for each feature that an account has seen.
Feature PromotionsFeature() {
    return {.name = "promotions",
            .steps = {"CREATE TABLE banner_event (language TEXT, banner INTEGER, kind TEXT, count INTEGER, "
                      "PRIMARY KEY (language, banner, kind))",
                      "CREATE TABLE feature_seen (account INTEGER, code TEXT, PRIMARY KEY (account, code))"},
            .addresses = {{"GET", "/v3/banners", For::User, Banners},
                          {"POST", "/v3/banners/events", For::User, CountBannerEvents},
                          {"POST", "/v3/features/seen", For::User, SeeFeature}},
            .listeners = {AddToHome, PromiseFeatures, UpdateFeatures, ForgetSeenFeatures}};
}

}  // namespace Backend
