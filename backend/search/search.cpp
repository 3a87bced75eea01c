#include "backend/search/search.h"
#include "backend/home/home.h"
#include "backend/missions/tree.h"
#include "backend/school/folding.h"
#include "backend/server/visit.h"
#include "engine/http/url.h"
#include "engine/objects/format.h"
#include "engine/objects/unicode.h"

#include <sstream>

namespace Backend {

using Words = std::vector<std::string>;  // folded

static constexpr std::size_t mostHits = 30, mostWords = 8;

static Words WordsIn(const std::string& query) {
    std::istringstream folded(Folded(query));
    Words words;
    for (std::string word; words.size() < mostWords && folded >> word;) words.push_back(word);
    return words;
}

static bool Holds(const std::string& text, const std::string& word) {
    return Folded(text).find(word) != std::string::npos;
}

// With <em> round the words, as they are spelled there.
static std::string Marked(const std::string& text, const Words& words) {
    const std::string folded = Folded(text);
    std::vector<bool> isHit(folded.size());
    for (const std::string& word : words)
        for (std::size_t at = folded.find(word); at != folded.npos; at = folded.find(word, at + 1))
            std::fill_n(isHit.begin() + at, word.size(), true);

    std::string marked;
    bool isOpen = false;
    std::size_t at = 0;
    for (const char32_t character : Engine::CharactersOf(text)) {
        if (std::exchange(isOpen, isHit[at]) != isHit[at]) marked += isOpen ? "<em>" : "</em>";
        Engine::Append(marked, character);
        at += Folded(character).size();
    }
    return isOpen ? marked + "</em>" : marked;
}

static Findable FindableOf(const Visit& visit, const Mission& mission) {
    return {.href = Tree::AddressOf(mission),
            .type = "MissionTrainerNode",
            .name = mission.title,
            .description = mission.description,
            .picture = mission.picture,
            .subject = visit.school->Find(mission.subject),
            .suitsAge = mission.segment == visit.school->GradeOf(visit.account.grade).segment};
}

static std::vector<Findable> Everything(Visit& visit) {
    std::vector<Findable> all;
    const Tree tree(visit);
    for (const Subject& subject : visit.school->subjects) {
        const Json tile = tree.Tile(subject);
        all.push_back({.contentType = tile.at("href_type") == "SubjectNode" ? "TrainerGroup" : "TrainerCategory",
                       .href = tile.at("href"),
                       .type = tile.at("href_type"),
                       .name = subject.title,
                       .picture = "subjects/" + subject.name,
                       .subject = &subject});
        for (const Mission& mission : subject.missions) all.push_back(FindableOf(visit, mission));
    }
    visit.Announce(SearchAsked{all});
    return all;
}

// 0 unless each word is found somewhere. Other words for a subject find the subject, but not all that is in it.
static int Score(const Visit& visit, const Findable& item, const Words& words) {
    const bool isSubject = item.contentType != "Trainer";
    const std::string aliases = visit.school->home.at("search").at("words").value(item.subject->name, "");
    int score = item.suitsAge;
    for (const std::string& word : words) {
        if (Holds(item.name, word)) score += isSubject ? 16 : 8;
        else if (Holds(item.description, word)) score += 4;
        else if (Holds(isSubject ? aliases : item.subject->title, word)) score += 2;
        else return 0;
    }
    return score;
}

static Json HitOf(const Visit& visit, const Findable& item, const Words& words) {
    const bool isMission = item.contentType == "Trainer";
    return {{"content_type", item.contentType},
            {"type", item.type},
            {"href", item.href},
            {"name", Marked(item.name, words)},
            {"description", Marked(item.description, words)},
            {"breadcrumb_title", isMission ? Marked(item.subject->title, words) : ""},
            {"path", item.subject->title},
            {"image_url", visit.Picture(item.picture)},
            {"skin_code", item.subject->name},
            {"trainer_group_id", item.subject->name},
            {"trainer_category_id", ""},
            {"trainer_id", isMission ? item.href : ""}};
}

// Tells the taps on one search from those on another.
static int NextNumber(Visit& visit) {
    return visit.database.Run("UPDATE search_number SET last = last + 1 RETURNING last").at(0).Int("last");
}

static Reply Search(Visit& visit) {
    const std::string query = Engine::PercentDecode(visit.Name());
    const Words words = WordsIn(query);
    const Json& written = visit.school->home.at("search");
    std::multimap<int, Json, std::greater<>> ranked;
    for (const Findable& item : Everything(visit))
        if (const int score = Score(visit, item, words); score > 0 && !words.empty())
            ranked.emplace(score, HitOf(visit, item, words));

    Json hits = Json::array();
    for (auto& [score, hit] : ranked)
        if (hits.size() < mostHits) hits.push_back(std::move(hit));
    if (ranked.empty())
        for (const std::string name : visit.ForAge(written.at("suggestions")))
            if (const Mission* mission = visit.school->FindMission(name))
                hits.push_back(HitOf(visit, FindableOf(visit, *mission), {}));
    return Give({{"type", "SearchPage"},
                 {"search_request_id", NextNumber(visit)},
                 {"zero_results", ranked.empty()},
                 {"error_message", Engine::FormatText(written.at("error_message").get<std::string>(), query)},
                 {"search_results", hits}});
}

// Only sums are kept: what a child has typed is not.
static Reply CountClick(Visit& visit) {
    visit.database.Run("INSERT INTO search_click VALUES (?, 1) ON CONFLICT DO UPDATE SET count = count + 1",
                       {std::clamp(std::atoi(visit.form["position_of_click"].c_str()), 0, int(mostHits))});
    return Give({{"ok", 1}});
}

static void AddToHome(Visit&, const HomeAsked& home) {
    home.page["search"] = Link("/v3/search", "SearchScreen");
    home.page["search_click"] = Action("/v3/search/click");
}

Feature SearchFeature() {
    return {.name = "search",
            .steps = {"CREATE TABLE search_click (position INTEGER PRIMARY KEY, count INTEGER)",
                      "CREATE TABLE search_number AS SELECT 0 AS last"},
            .addresses = {{"GET", "/v3/search/own/*", For::User, Search},
                          {"POST", "/v3/search/click", For::User, CountClick}},
            .listeners = {AddToHome}};
}

}  // namespace Backend
