#include "backend/splash/rivals.h"

#include "backend/accounts/accounts.h"
#include "backend/friends/friendships.h"
#include "backend/home/home.h"
#include "backend/parents/family.h"

namespace Backend::Splash {

// A made-up classmate plays as the robot that is nearest to its level.
static const Json& RobotLike(const Json& robots, int level) {
    const auto distance = [&](const Json& robot) { return std::abs(robot.at("xp_level").get<int>() - level); };
    return *std::min_element(robots.begin(), robots.end(),
                             [&](const Json& a, const Json& b) { return distance(a) < distance(b); });
}

std::optional<Rival> FindRival(Visit& visit, const Account& viewer, int id) {
    const School& school = visit.SchoolOf(viewer);
    const Json& robots = school.battles.at("robots");
    if (id < 0 && id >= -std::ssize(robots)) {
        const Json& robot = robots[-id - 1];
        return Rival{id, robot.at("display_name"), visit.Picture(robot.at("avatar_url")),
                     "", robot.at("xp_level"),     &robot};
    }
    const auto person = [&](const std::string& name, const std::string& avatar, int level) {
        return Rival{id, name, visit.Portrait(avatar), school.FigureOfAvatar(avatar), level};
    };
    if (const auto account = FindAccount(visit, id))
        return person(account->name, account->avatar, LevelAt(account->xp).number);

    const std::optional<Pupil> pupil = FindPupil(visit, viewer, id);
    if (!pupil) return std::nullopt;
    Rival classmate = person(pupil->name, pupil->avatar, pupil->level);
    classmate.robot = &RobotLike(robots, pupil->level);
    return classmate;
}

static std::vector<int> Playing(Visit& visit, std::vector<int> people) {
    std::erase_if(people, [&](int id) {
        const std::optional<Account> person = FindAccount(visit, id);
        return person && FollowsProgramme(visit, *person);
    });
    return people;
}

std::vector<int> RivalsOf(Visit& visit, const Account& player) {
    std::vector<int> ids;
    if (player.isParent) {
        for (const Account& child : ChildrenOf(visit, player)) ids.push_back(child.id);
        return Playing(visit, std::move(ids));
    }
    for (const Pupil& pupil : FriendsOf(visit, player)) ids.push_back(pupil.id);
    ids = Playing(visit, std::move(ids));

    const School& school = visit.SchoolOf(player);
    const Json& offered = school.battles.at("splash").at("opponents").at(school.GradeOf(player.grade).segment);
    for (int number = 0; const Json& robot : school.battles.at("robots")) {
        --number;
        if (std::count(offered.begin(), offered.end(), robot.at("id"))) ids.push_back(number);
    }
    return ids;
}

bool MayChallenge(Visit& visit, const Account& player, int rival) {
    if (std::ranges::count(RivalsOf(visit, player), rival)) return true;
    const std::optional<Account> other = FindAccount(visit, rival);
    return other && other->isParent && std::ranges::count(RivalsOf(visit, *other), player.id);
}

}  // namespace Backend::Splash
