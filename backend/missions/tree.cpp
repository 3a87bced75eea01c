#include "backend/missions/tree.h"
#include "backend/home/home.h"
#include "backend/missions/asked.h"
#include "backend/missions/progress.h"
#include "backend/missions/questions.h"
#include "backend/speech/speech.h"

#include <algorithm>

namespace Backend {

struct Segment {
    std::string_view name, picture;
};
static constexpr Segment segments[] = {{"junior", "missions/groups/beginners"},
                                       {"medior", "missions/groups/advanced"},
                                       {"senior", "missions/groups/experts"}};
static constexpr std::size_t missionsPerPage = 5;  // a subject with more opens on a page of segments

Tree::Tree(Visit& visit) : progress(LoadProgress(visit, visit.account)), visit(visit) {}

// ---- How far the child is

bool Tree::IsFinished(const std::string& level) const {
    const auto found = progress.find(level);
    return found != progress.end() && AreAllRight(found->second);
}

LevelRef Tree::OpenLevel(const Mission& mission) const {
    for (LevelRef level{&mission, 1}; level.number <= std::ssize(mission.levels); ++level.number)
        if (!IsFinished(level.Name())) return level;
    return {&mission, 1};
}

float Tree::RatioOf(const LevelRef& level) const {
    const auto found = progress.find(level.Name());
    if (found == progress.end()) return 0;
    return 1 - float(std::ranges::count(found->second, '0')) / found->second.size();
}

float Tree::RatioOf(const Mission& mission) const {
    float sum = 0;
    for (int number = 1; number <= std::ssize(mission.levels); ++number) sum += RatioOf({&mission, number});
    return sum / mission.levels.size();
}

std::string Tree::StateOf(const LevelRef& level) const {
    const float ratio = RatioOf(level);
    if (ratio == 1) return "completed";
    if (ratio > 0) return "in-progress";
    return level.number == 1 || RatioOf({level.mission, level.number - 1}) == 1 ? "not-started" : "locked";
}

static int PlaceOf(const std::string& segment) {
    return int(std::ranges::find(segments, segment, &Segment::name) - segments);
}

int Tree::DistanceTo(const Mission& mission) const {
    return std::abs(PlaceOf(mission.segment) - PlaceOf(visit.school->GradeOf(visit.account.grade).segment));
}

bool Tree::IsNew(const Mission& mission) const {
    constexpr int daysAsNew = 14;
    return visit.clock.Today() - mission.since < daysAsNew && RatioOf(mission) == 0;
}

// Missions of one age take turns with the pictures of their subject, so that neighbours differ. Some have their own.
std::string Tree::ThumbnailOf(const Mission& mission) const {
    const Json& thumbnails = visit.school->thumbnails;
    if (thumbnails.contains(mission.picture)) return thumbnails.at(mission.picture);
    const Json& pictures = thumbnails.at(mission.subject);
    std::vector<std::string> turns = {pictures.at(mission.segment)};
    for (const std::string picture : pictures)
        if (std::ranges::count(turns, picture) == 0) turns.push_back(picture);
    std::size_t place = 0;
    for (const Mission& other : visit.school->Find(mission.subject)->missions) {
        if (other.name == mission.name) break;
        place += other.segment == mission.segment;
    }
    return turns[place % turns.size()];
}

// ---- Nodes

Json Tree::LevelNode(const LevelRef& level) {
    const std::string number = std::to_string(level.number), href = AddressOf(level);
    std::string caption = visit.school->Text("level");
    caption.replace(caption.find("{0}"), 3, number);
    return {{"type", "QuizNode"},
            {"title", level.mission->title},
            {"description", level.mission->description},
            {"level", number},
            {"level_title", caption},
            {"state", StateOf(level)},
            {"image_url", visit.Picture(level.mission->picture)},
            {"audio_url", SpeechUrl(visit, level.mission->title)},
            {"skin_code", level.mission->subject},
            {"is_beta", level.mission->isBeta},
            {"is_new", IsNew(*level.mission)},
            {"percent_completed_ratio", RatioOf(level)},
            {"instructions", Link(href + "/instructions", "InstructionsShort")},
            {"start", {{"href", href + "/start"}, {"params", {{"mission_path", level.Name()}}}}}};
}

Json Tree::MissionNode(const Mission& mission) {
    if (!subjectsAtStake) visit.Announce(GoldenChestsAsked{subjectsAtStake.emplace()});
    const std::string href = AddressOf(mission);
    Json levels = Json::array();
    for (LevelRef level{&mission, 1}; level.number <= std::ssize(mission.levels); ++level.number) {
        levels.push_back(Link(AddressOf(level), "QuizNode"));
        visit.SendAhead(AddressOf(level), LevelNode(level));
    }
    const float ratio = RatioOf(mission);
    return {{"type", "MissionTrainerNode"},
            {"self", Link(href, "MissionTrainerNode")},
            {"title", mission.title},
            {"subject_title", visit.school->Find(mission.subject)->title},
            {"description", mission.description},
            {"href", href},
            {"href_type", "MissionTrainerNode"},
            {"image_url", visit.Picture(mission.picture)},
            {"subject_image_url", visit.Picture("subjects/" + mission.subject)},
            {"preview_thumbnail_url", visit.Picture(ThumbnailOf(mission))},
            {"refresh_theme_url", HomeGivenTo(visit) == "themed" ? Link("/v3/themes", "ThemesList") : Json()},
            {"audio_url", SpeechUrl(visit, mission.title)},
            {"skin_code", mission.subject},
            {"levels_progress", ratio},
            {"is_new", IsNew(mission)},
            {"is_beta", mission.isBeta},
            {"is_completed", ratio == 1},
            {"show_chest", true},
            {"is_fancy_chest", subjectsAtStake->contains(mission.subject)},
            {"items_count", levels.size()},
            {"hide_ui", false},
            {"quiz_urls", levels}};
}

Json Tree::SendMission(const Mission& mission) {
    visit.SendAhead(AddressOf(mission), MissionNode(mission));
    return Link(AddressOf(mission), "MissionTrainerNode");
}

// ---- Lists of missions

// Those for the child's own age come first.
Json Tree::ListNode(const Subject& subject, const std::string& title, const std::string& href,
                    const std::vector<const Mission*>& missions) {
    std::multimap<int, const Mission*> ranked;
    for (const Mission* mission : missions) ranked.emplace(DistanceTo(*mission), mission);
    Json links = Json::array();
    for (const auto& [distance, mission] : ranked) links.push_back(SendMission(*mission));
    return {{"type", "CategoryNode"},
            {"title", title},
            {"href", href},
            {"image_url", visit.Picture("subjects/" + subject.name)},
            {"audio_url", SpeechUrl(visit, title)},
            {"skin_code", subject.name},
            {"reward_url", ""},
            {"is_new", false},
            {"trainer_urls", links}};
}

static std::vector<const Mission*> MissionsFor(const Subject& subject, std::string_view segment) {
    std::vector<const Mission*> missions;
    for (const Mission& mission : subject.missions)
        if (segment == "all" || segment == mission.segment) missions.push_back(&mission);
    return missions;
}

Json Tree::CategoryNode(const Subject& subject, const std::string& segment) {
    const std::string title = segment == "all" ? subject.title : visit.school->Text(segment);
    Json node =
        ListNode(subject, title, "/v3/categories/" + subject.name + "/" + segment, MissionsFor(subject, segment));
    visit.Announce(CategoryListed{subject, segment, node["trainer_urls"]});
    return node;
}

// What other features have for this age is no part of an adventure, which would never end.
Json Tree::GroupNode(const MissionGroup& group) {
    const std::string href = "/v3/groups/" + group.Name();
    Json node = ListNode(group.subject, group.written.at("title"), href, group.missions);
    if (group.Coins() > 0)
        node["reward_url"] = href + "/reward";
    else
        visit.Announce(CategoryListed{group.subject, group.segment, node["trainer_urls"]});
    return node;
}

// ---- Tiles that lead to such lists

Json Tree::Tile(const Subject& subject) const {
    const bool hasPages = subject.missions.size() > missionsPerPage;
    std::vector<const Mission*> forChild = MissionsFor(subject, "all");
    std::erase_if(forChild, [this](const Mission* mission) { return DistanceTo(*mission) > 0; });
    const auto isDone = [this](const Mission* mission) { return IsFinished(*mission); };
    return {{"id", subject.name},
            {"title", subject.title},
            {"href", hasPages ? "/v3/subjects/" + subject.name : "/v3/categories/" + subject.name + "/all"},
            {"href_type", hasPages ? "SubjectNode" : "CategoryNode"},
            {"image_url", visit.Picture("subjects/" + subject.name)},
            {"audio_url", SpeechUrl(visit, subject.title)},
            {"skin_code", subject.name},
            {"is_new", std::ranges::any_of(forChild, [this](const Mission* mission) { return IsNew(*mission); })},
            {"is_beta", false},
            {"is_completed",
             std::ranges::any_of(MissionsFor(subject, "all"), isDone) && std::ranges::all_of(forChild, isDone)},
            {"fun_navigation", true}};
}

// Without a segment, only these missions lie behind it.
Json Tree::PartTile(const Subject& subject, const std::string& title, const std::string& picture,
                    const std::vector<const Mission*>& missions, const std::string& segment) const {
    int all = std::ssize(missions);
    int done = std::ranges::count_if(missions, [this](const Mission* mission) { return IsFinished(*mission); });
    if (!segment.empty()) visit.Announce(CategoryCounted{subject, segment, all, done});
    Json tile = Tile(subject);
    tile["title"] = title;
    tile["image_url"] = visit.Picture(picture);
    tile["audio_url"] = SpeechUrl(visit, title);
    const auto isNews = [this](const Mission* mission) { return IsNew(*mission) && DistanceTo(*mission) == 0; };
    tile["is_new"] = std::ranges::any_of(missions, isNews);
    tile["is_beta"] = std::ranges::all_of(missions, &Mission::isBeta);
    tile["missions_count"] = all;
    tile["missions_completed"] = done;
    tile["is_completed"] = done == all;
    return tile;
}

Json Tree::SubjectNode(const Subject& subject) {
    Json pages = Json::array();
    for (const auto& [segment, picture] : segments) {
        const std::vector<const Mission*> missions = MissionsFor(subject, segment);
        if (missions.empty()) continue;
        const std::string age(segment);
        const bool hasGroups = !GroupsOf(*visit.school, subject, age).empty();
        Json page = PartTile(subject, visit.school->Text(segment), std::string(picture), missions, age);
        page["id"] = segment;
        page["href"] = (hasGroups ? "/v3/groups/" : "/v3/categories/") + subject.name + "/" + age;
        page["href_type"] = hasGroups ? "ContentNavigationNode" : "CategoryNode";
        pages.push_back(std::move(page));
    }
    Json page = {{"type", "SubjectNode"},
                 {"title", subject.title},
                 {"image_url", visit.Picture("subjects/" + subject.name)},
                 {"audio_url", SpeechUrl(visit, subject.title)},
                 {"skin_code", subject.name},
                 {"href_self", "/v3/subjects/" + subject.name},
                 {"categories", pages}};
    visit.Announce(SubjectShown{subject, page});
    return page;
}

Json Tree::GroupsNode(const Subject& subject, const std::string& segment) {
    Json tiles = Json::array();
    for (const MissionGroup& group : GroupsOf(*visit.school, subject, segment)) {
        Json tile = PartTile(subject, group.written.at("title"), group.written.at("image_url"), group.missions,
                             group.Coins() > 0 ? "" : segment);
        tile["id"] = group.Name();
        tile["href"] = "/v3/groups/" + group.Name();
        tile["href_type"] = "CategoryNode";
        tiles.push_back(std::move(tile));
    }
    return {{"type", "TabCategoryNode"},
            {"title", visit.school->Text(segment)},
            {"image_url", visit.Picture("subjects/" + subject.name)},
            {"skin_code", subject.name},
            {"categories", tiles}};
}

Json Tree::Subjects() {
    Json tiles = Json::array();
    for (const Subject& subject : visit.school->subjects) tiles.push_back(Tile(subject));
    return {{"type", "ContentRoot"}, {"title", ""}, {"ranking", 4}, {"subjects", tiles}};
}

// What was begun comes first, then something new, and in the end what was played longest ago. Another subject leads
// each time a level is finished. The very first one needs no explaining.
std::vector<const Mission*> Tree::Ranked() const {
    std::vector<const Mission*> all;
    for (const Subject* subject : SubjectsOf(visit, visit.account))
        for (const Mission& mission : subject->missions) all.push_back(&mission);
    const auto finished =
        std::ranges::count_if(progress, [this](const auto& level) { return IsFinished(level.first); });
    std::ranges::rotate(all, all.begin() + finished % std::ssize(all));

    std::map<const Mission*, int> lastPlayed = LastPlayed(visit);
    const int age = PlaceOf(visit.school->GradeOf(visit.account.grade).segment);
    std::multimap<std::tuple<bool, int, bool, bool, bool, int>, const Mission*> ranked;
    for (const Mission* mission : all) {
        const float ratio = RatioOf(*mission);
        const bool isEarly = finished == 0 && !std::ranges::all_of(mission->levels.front().questions, IsPlain);
        const bool isTooEasy = PlaceOf(mission->segment) < age;
        const int turn = ratio == 1 ? lastPlayed[mission] : 0;
        ranked.emplace(std::tuple(ratio == 1, DistanceTo(*mission), ratio == 0, isTooEasy, isEarly, turn), mission);
    }
    std::vector<const Mission*> missions;
    for (const auto& [rank, mission] : ranked) missions.push_back(mission);
    return missions;
}

// What to go on with, what was hard, and something unknown, which is for the child's own age while there is any. Phones
// show two of them, so the last two take turns by day.
std::vector<const Mission*> Tree::Tips() const {
    const std::vector<const Mission*> ranked = Ranked();
    const auto isFresh = [&](const Mission* mission) { return RatioOf(*mission) == 0 && mission != ranked.front(); };
    auto fresh = std::ranges::find_if(ranked, isFresh);
    const auto news = std::find_if(fresh, ranked.end(), [&](const Mission* mission) {
        return isFresh(mission) && IsNew(*mission) && mission->segment == (*fresh)->segment;
    });
    if (news != ranked.end()) fresh = news;

    std::vector<const Mission*> tips = {ranked.front()};
    const Mission* const hard = HardestMission(visit);
    if (hard && hard != ranked.front()) tips.push_back(hard);
    if (fresh != ranked.end() && *fresh != hard) tips.push_back(*fresh);
    if (tips.size() > 2 && visit.clock.Today() % 2) std::swap(tips[1], tips[2]);
    return tips;
}

Json Tree::Featured() {
    Json links = Json::array();
    for (const Mission* tip : Tips()) links.push_back(SendMission(*tip));
    return {{"type", "FeaturedTrainers"},
            {"title", ""},
            {"variant_type", "thumbnail"},
            {"ranking", 1},
            {"trainer_urls", links}};
}

}  // namespace Backend
