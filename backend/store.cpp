#include "backend/store.h"

#include "backend/secrets.h"

#include <ctime>

namespace Backend {

using Row = Engine::Database::Row;

Store::Store(const std::filesystem::path& file) : database(file) {
    database.Run(
        "CREATE TABLE IF NOT EXISTS account (id INTEGER PRIMARY KEY, username TEXT UNIQUE COLLATE NOCASE, "
        "password TEXT, name TEXT, language TEXT, avatar TEXT, grade INTEGER, is_guest INTEGER, coins INTEGER, "
        "xp INTEGER)");
    database.Run(
        "CREATE TABLE IF NOT EXISTS key (digest TEXT PRIMARY KEY, kind INTEGER, account INTEGER, expires INTEGER)");
    database.Run(
        "CREATE TABLE IF NOT EXISTS progress (account INTEGER, level TEXT, ratio REAL, PRIMARY KEY (account, level))");
}

static std::optional<Account> ReadAccount(const std::vector<Row>& rows) {
    if (rows.empty()) return std::nullopt;
    const Row& row = rows.front();
    return Account{row.Int("id"),       row.Text("username"), row.Text("name"),         row.Text("language"),
                   row.Text("avatar"),  row.Int("grade"),     row.Int("is_guest") != 0, row.Int("coins"),
                   row.Int("xp")};
}

std::optional<Account> Store::Find(const std::string& username) {
    return ReadAccount(database.Run("SELECT * FROM account WHERE username = ?", {username}));
}

bool Store::IsPasswordOf(const Account& account, const std::string& password) {
    const auto rows = database.Run("SELECT password FROM account WHERE id = ?", {account.id});
    return !rows.empty() && IsPassword(password, rows.front().Text("password"));
}

void Store::Add(Account& account, const std::string& password) {
    database.Run("INSERT INTO account (password) VALUES (?)", {password.empty() ? "" : HashPassword(password)});
    account.id = database.LastId();
    Save(account);
}

void Store::Save(const Account& a) {
    database.Run("UPDATE account SET username = NULLIF(?, ''), name = ?, language = ?, avatar = ?, grade = ?, "
                 "is_guest = ?, coins = ?, xp = ? WHERE id = ?",
                 {a.username, a.name, a.language, a.avatar, a.grade, a.isGuest, a.coins, a.xp, a.id});
}

std::string Store::MakeKey(Key kind, const Account& account, std::chrono::seconds life) {
    const std::string token = MakeToken();
    const std::time_t now = std::time(nullptr);
    database.Run("DELETE FROM key WHERE expires < ?", {now});
    database.Run("INSERT INTO key VALUES (?, ?, ?, ?)", {Digest(token), int(kind), account.id, now + life.count()});
    return token;
}

std::optional<Account> Store::Owner(Key kind, const std::string& token) {
    return ReadAccount(database.Run("SELECT account.* FROM account JOIN key ON account.id = key.account "
                                    "WHERE digest = ? AND kind = ? AND expires >= ?",
                                    {Digest(token), int(kind), std::time(nullptr)}));
}

void Store::RemoveKey(const std::string& token) { database.Run("DELETE FROM key WHERE digest = ?", {Digest(token)}); }

std::map<std::string, float> Store::Progress(const Account& account) {
    std::map<std::string, float> progress;
    for (const Row& row : database.Run("SELECT level, ratio FROM progress WHERE account = ?", {account.id}))
        progress[row.Text("level")] = row.Float("ratio");
    return progress;
}

}  // namespace Backend
