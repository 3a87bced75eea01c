#include "backend/accounts/accounts.h"

#include "backend/accounts/keys.h"
#include "backend/accounts/passwords.h"
#include "backend/accounts/player.h"
#include "backend/accounts/profile.h"
#include "backend/accounts/socket.h"

namespace Backend {

Account ReadAccount(const Row& row) {
    return {.id = row.Int("id"),
            .username = row.Text("username"),
            .name = row.Text("name"),
            .language = row.Text("language"),
            .avatar = row.Text("avatar"),
            .firstUsername = row.Text("first_username"),
            .grade = row.Int("grade"),
            .isGuest = row.Int("is_guest") != 0,
            .isParent = row.Int("is_parent") != 0,
            .coins = row.Int("coins"),
            .xp = row.Int("xp"),
            .gems = row.Int("gems"),
            .gemIndex = row.Int("gem_index"),
            .gemProgress = row.Int("gem_progress"),
            .gemDay = row.Int("gem_day")};
}

static std::optional<Account> FirstAccount(const std::vector<Row>& rows) {
    if (rows.empty()) return std::nullopt;
    return ReadAccount(rows.front());
}

std::optional<Account> FindAccount(Visit& visit, int id) {
    return FirstAccount(visit.database.Run("SELECT * FROM account WHERE id = ?", {id}));
}

std::optional<Account> FindByUsername(Visit& visit, const std::string& username) {
    return FirstAccount(visit.database.Run("SELECT * FROM account WHERE username = ?", {username}));
}

// The id of a deleted account is never given again: a websocket or a timed call may still hold it.
void AddAccount(Visit& visit, Account& account, const std::string& passwordHash) {
    account.firstUsername = account.username;
    visit.database.Run("INSERT INTO account (id, first_username, password, coins, xp, gems) VALUES "
                       "((SELECT max(id) + 1 FROM (SELECT id FROM account UNION SELECT id FROM deleted_account)), "
                       "?, ?, 0, 0, 0)",
                       {account.firstUsername, passwordHash});
    account.id = visit.database.LastId();
    SaveAccount(visit, account);
}

void SaveAccount(Visit& visit, const Account& account) {
    visit.database.Run("UPDATE account SET username = NULLIF(?, ''), name = ?, language = ?, avatar = ?, grade = ?, "
                       "is_guest = ?, is_parent = ?, gem_index = ?, gem_progress = ?, gem_day = ? WHERE id = ?",
                       {account.username, account.name, account.language, account.avatar, account.grade,
                        account.isGuest, account.isParent, account.gemIndex, account.gemProgress, account.gemDay,
                        account.id});
}

void SavePassword(Database& database, int id, const std::string& hash) {
    database.Run("UPDATE account SET password = ? WHERE id = ?", {hash, id});
    database.Run("DELETE FROM key WHERE account = ? AND kind != ?", {id, int(Key::Page)});  // which is its parent's
    database.Run("DELETE FROM device WHERE account = ?", {id});  // else these would still let in whoever is there
}

void EmptyAccount(Visit& visit, int id, std::chrono::seconds access) {
    visit.Announce(AccountDeleted{id});
    visit.database.Run(
        "UPDATE account SET username = NULL, first_username = '', password = '', name = '' WHERE id = ?", {id});
    visit.database.Run("DELETE FROM key WHERE account = ? AND kind != ?", {id, int(Key::Access)});
    visit.database.Run("UPDATE key SET expires = ? WHERE account = ?", {visit.clock.Seconds() + access.count(), id});
}

void DeleteAccount(Visit& visit, int id) {
    visit.Announce(AccountDeleted{id});
    visit.database.Run("DELETE FROM payment WHERE account = ?", {id});
    visit.database.Run("DELETE FROM key WHERE account = ?", {id});
    visit.database.Run("DELETE FROM account WHERE id = ?", {id});
    visit.database.Run("INSERT OR IGNORE INTO deleted_account VALUES (?)", {id});
}

// Names were once compared by their plain letters only. Where another child has the name already, each keeps its own.
static void LowerAllLettersOfNames(Database& database) {
    for (const Row& row : database.Run("SELECT id, username FROM account WHERE username IS NOT NULL"))
        database.Run("UPDATE OR IGNORE account SET username = ? WHERE id = ?",
                     {AsUsername(row.Text("username")), row.Int("id")});
}

Feature AccountsFeature() {
    return {.name = "accounts",
            .steps =
                {
                    "CREATE TABLE IF NOT EXISTS account (id INTEGER PRIMARY KEY, username TEXT UNIQUE, password TEXT, "
                    "name TEXT, language TEXT, avatar TEXT, grade INTEGER, is_guest INTEGER, coins INTEGER, "
                    "xp INTEGER, gems INTEGER, gem_index INTEGER, gem_progress INTEGER, gem_day INTEGER)",
                    "CREATE TABLE IF NOT EXISTS key (digest TEXT PRIMARY KEY, kind INTEGER, account INTEGER, "
                    "expires INTEGER)",
                    "CREATE TABLE payment (account INTEGER, reason TEXT, coins INTEGER, xp INTEGER, gems INTEGER, "
                    "time INTEGER, PRIMARY KEY (account, reason))",
                    "CREATE TABLE deleted_account (id INTEGER PRIMARY KEY)",
                    "ALTER TABLE account ADD is_parent INTEGER DEFAULT 0",
                    LowerAllLettersOfNames,
                    "ALTER TABLE account ADD first_username TEXT DEFAULT ''",
                    "UPDATE account SET first_username = coalesce(username, '')",
                },
            .addresses = {
                {"GET", "/v3/init", For::Anybody, Init},
                {"GET", "/v3/me", For::User, Me},
                {"GET", "/v3/extra-features", For::User, ExtraFeatures},
                {"GET", "/v3/player", For::User, PlayerData},
                {"GET", "/v3/profile", For::User, Profile},
                {"POST", "/v3/profile/grade", For::User, ChangeGrade},
                {"GET", "/push/*/*", For::Anybody, OpenSocket},  // which looks at the token in the address
                {"SOCKET", "/ping", For::User, Pong},
            }};
}

}  // namespace Backend
