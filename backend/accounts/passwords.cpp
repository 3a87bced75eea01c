#include "backend/accounts/passwords.h"

#include "backend/accounts/accounts.h"
#include "backend/server/secrets.h"
#include "engine/objects/unicode.h"

#include <algorithm>

namespace Backend {

namespace {

using namespace std::chrono_literals;

class Guesses {
public:
    // Counts a guess as wrong until it is known to be right, or many could be under way at once.
    bool Allow(const std::string& username, Time now) {
        Sweep(now);
        Record& record = byName[Digest(username)];
        const auto left = record.next - now;  // more than its wait only when somebody has set the clock back
        if (left > 0s && left <= record.wait) return false;
        record.next = now + record.wait;
        if (++record.count >= freeGuesses - 1) record.wait = std::clamp(2 * record.wait, shortestWait, longestWait);
        return true;
    }
    void Forget(const std::string& username) { byName.erase(Digest(username)); }

private:
    void Sweep(Time now) {
        if (now < nextSweep) return;
        nextSweep = now + 1min;
        std::erase_if(byName, [&](const auto& entry) { return entry.second.next + forgottenAfter < now; });
    }

    static constexpr int freeGuesses = 5;  // children mistype
    static constexpr std::chrono::seconds shortestWait = 2s, longestWait = 60s, forgottenAfter = 15min;

    struct Record {
        int count = 0;
        std::chrono::seconds wait{0};
        Time next;
    };
    std::map<std::string, Record> byName;  // by its digest: a name can be any length
    Time nextSweep;
};

// Of two whose names once differed only by letters such as Ł and ł, each is still known by its own.
std::string NameOnRecord(Database& database, std::string_view typed) {
    std::string spelt(Engine::Trim(typed));
    std::ranges::transform(spelt, spelt.begin(), [](unsigned char letter) { return std::tolower(letter); });
    const bool isKnown = !database.Run("SELECT 1 FROM account WHERE username = ?", {spelt}).empty();
    return isKnown ? spelt : AsUsername(typed);
}

std::string UsernameOf(Visit& visit) { return NameOnRecord(visit.database, visit.form["username"]); }

std::optional<std::string> StoredHash(Visit& visit) {
    const auto rows = visit.database.Run("SELECT password FROM account WHERE username = ?", {UsernameOf(visit)});
    if (rows.empty()) return std::nullopt;
    return rows.front().Text("password");
}

ReadyMade ReadReadyMade(const School& school, const Json& described) {
    return {{.username = described.at("username"),
             .name = described.at("name"),
             .language = school.language,
             .avatar = described.at("avatar"),
             .grade = described.value("grade", 0),
             .isParent = described.contains("children")},
            described.at("password")};
}

Reply RefuseWrong(Visit& visit, LoginReplies replies) {
    return replies.refuse(visit, visit.school->Text("wrong login"));
}

Reply Welcome(Visit& visit, LoginReplies replies) {
    const Account account = FindByUsername(visit, UsernameOf(visit)).value();
    visit.Memory<Guesses>().Forget(account.username);
    return replies.welcome(visit, account);
}

Reply CheckPassword(const std::string& password, const std::string& hash, LoginReplies replies) {
    return Slowly([=](const Deadline&) { return IsPassword(password, hash); },
                  [=](Visit& visit, bool isRight) {
                      const bool isStillValid = StoredHash(visit) == hash;
                      return isRight && isStillValid ? Welcome(visit, replies) : RefuseWrong(visit, replies);
                  });
}

// Takes as long as for a user, so that nobody learns which names there are.
Reply RefuseStranger(const std::string& password, LoginReplies replies) {
    return Slowly([=](const Deadline&) {
                      static const std::string nobodys = HashPassword(MakeToken());
                      return IsPassword(password, nobodys);
                  },
                  [=](Visit& visit, bool) { return RefuseWrong(visit, replies); });
}

// A ready-made user gets an account at the first login.
Reply Enrol(const Account& user, const std::string& password, LoginReplies replies) {
    return Slowly([=](const Deadline&) { return HashPassword(password); },
                  [=](Visit& visit, const std::string& hash) {
                      if (const auto stored = StoredHash(visit))  // another device was quicker
                          return CheckPassword(password, *stored, replies);
                      Account account = user;
                      AddAccount(visit, account, hash);
                      visit.Announce(Enrolled{account});
                      return Welcome(visit, replies);
                  });
}

}  // namespace

Reply LogInByName(Visit& visit, LoginReplies replies) {
    if (!visit.Memory<Guesses>().Allow(UsernameOf(visit), visit.clock.Now()))
        return replies.refuse(visit, visit.school->Text("too many guesses"));
    const std::string password = visit.form["password"];
    if (const auto hash = StoredHash(visit)) return CheckPassword(password, *hash, replies);
    const auto user = FindReadyMade(visit, UsernameOf(visit));
    return user && user->password == password ? Enrol(user->account, password, replies)
                                               : RefuseStranger(password, replies);
}

Reply ConfirmPassword(Visit& visit, const Account& account, const std::string& password, Reply (*goOn)(Visit&),
                      Reply (*refuse)(Visit&)) {
    if (!visit.Memory<Guesses>().Allow(account.username, visit.clock.Now())) return refuse(visit);
    const auto rows = visit.database.Run("SELECT password FROM account WHERE id = ?", {account.id});
    const std::string hash = rows.at(0).Text("password");
    return Slowly([=](const Deadline&) { return IsPassword(password, hash); },
                  [=, username = account.username](Visit& later, bool isRight) {
                      if (!isRight) return refuse(later);
                      later.Memory<Guesses>().Forget(username);
                      return goOn(later);
                  });
}

bool ReplacePassword(const Settings& settings, std::string_view username, const std::string& password) {
    const std::filesystem::path file = settings.data / "backend.db";
    if (!std::filesystem::exists(file)) return false;  // no server has run here yet
    Database database(file);
    const auto found =
        database.Run("SELECT id, is_parent FROM account WHERE username = ?", {NameOnRecord(database, username)});
    if (found.empty()) return false;
    const std::size_t shortest = found.front().Int("is_parent") ? shortestParentPassword : shortestPassword;
    if (Engine::Utf16Length(password) < shortest) return false;
    database.Transact([&] { SavePassword(database, found.front().Int("id"), HashPassword(password)); });
    return true;
}

std::string AsUsername(std::string_view typed) { return Engine::ToLower(Engine::Tidy(typed)); }

std::optional<ReadyMade> FindReadyMade(const Visit& visit, const std::string& username) {
    if (!visit.database.Run("SELECT 1 FROM account WHERE first_username = ?", {username}).empty()) return std::nullopt;
    for (const School& school : visit.schools) {
        const Json& parent = school.parents.at("parent");
        if (parent.at("username") == username) return ReadReadyMade(school, parent);
        if (const Json* const child = school.FindChild(username)) return ReadReadyMade(school, *child);
    }
    return std::nullopt;
}

}  // namespace Backend
