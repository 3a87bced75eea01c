/*
 * Keeps accounts, keys, devices, missions and speech texts in a database file, one table for each
 * kind of thing. Values are bound to the question marks in the statements and not pasted into the
 * SQL. Each method runs its own statements, so whatever has to change together belongs in one
 * Transact.
 */
#include "backend/store.h"

#include "backend/secrets.h"

#include <ctime>

namespace Backend {

using Row = Engine::Database::Row;

// Tables that exist are left as they are, so a column added here does not reach an older file.
// Several inserts below give values without column names and rely on this order.
static constexpr const char* tables[] = {
    "account (id INTEGER PRIMARY KEY, username TEXT UNIQUE, password TEXT, name TEXT, language TEXT, "
    "avatar TEXT, grade INTEGER, is_guest INTEGER, coins INTEGER, xp INTEGER, gems INTEGER, gem_index INTEGER, "
    "gem_progress INTEGER, gem_day INTEGER)",
    "key (digest TEXT PRIMARY KEY, kind INTEGER, account INTEGER, expires INTEGER)",
    "device (digest TEXT, account INTEGER, seen INTEGER, PRIMARY KEY (digest, account))",
    "session (id TEXT PRIMARY KEY, account INTEGER, level TEXT, marks TEXT, coins INTEGER)",
    "answer (session TEXT, digest TEXT, PRIMARY KEY (session, digest))",
    "progress (account INTEGER, level TEXT, marks TEXT, PRIMARY KEY (account, level))",
    "speech (name TEXT PRIMARY KEY, voice TEXT, text TEXT)",
};

Store::Store(const std::filesystem::path& file) : database(file) {
    for (const std::string table : tables) database.Run("CREATE TABLE IF NOT EXISTS " + table);
}

// ---- Accounts

static Account ReadAccount(const Row& row) {
    // Columns are read by name, but the values fill Account by position, so their order has to be
    // that of its fields. The password hash is left out on purpose: only IsPasswordOf reads it.
    return {row.Int("id"),           row.Text("username"), row.Text("name"),         row.Text("language"),
            row.Text("avatar"),      row.Int("grade"),     row.Int("is_guest") != 0, row.Int("coins"),
            row.Int("xp"),           row.Int("gems"),      row.Int("gem_index"),     row.Int("gem_progress"),
            row.Int("gem_day")};
}

static std::optional<Account> First(const std::vector<Row>& rows) {
    if (rows.empty()) return std::nullopt;
    return ReadAccount(rows.front());
}

// An empty name finds nobody, as guests are stored with NULL, which equals nothing.
std::optional<Account> Store::Find(const std::string& username) {
    return First(database.Run("SELECT * FROM account WHERE username = ?", {username}));
}

bool Store::IsPasswordOf(const Account& account, const std::string& password) {
    const auto rows = database.Run("SELECT password FROM account WHERE id = ?", {account.id});
    return !rows.empty() && IsPassword(password, rows.front().Text("password"));
}

// The row is made first to get an id, which the caller's account receives, and Save then fills in
// the rest. Save leaves the password alone, so later saves keep it.
void Store::Add(Account& account, const std::string& password) {
    database.Run("INSERT INTO account (password) VALUES (?)", {password.empty() ? "" : HashPassword(password)});
    account.id = database.LastId();
    Save(account);
}

// Writes the whole account, coins included, so an old copy would undo what was saved since. An
// empty username becomes NULL, because UNIQUE allows many NULLs but only one empty text, and there
// can be many guests.
void Store::Save(const Account& a) {
    database.Run("UPDATE account SET username = NULLIF(?, ''), name = ?, language = ?, avatar = ?, grade = ?, "
                 "is_guest = ?, coins = ?, xp = ?, gems = ?, gem_index = ?, gem_progress = ?, gem_day = ? WHERE id = ?",
                 {a.username, a.name, a.language, a.avatar, a.grade, a.isGuest, a.coins, a.xp, a.gems, a.gemIndex,
                  a.gemProgress, a.gemDay, a.id});
}

std::string Store::MakeKey(Key kind, const Account& account, std::chrono::seconds life) {
    const std::string token = MakeToken();
    const std::time_t now = std::time(nullptr);
    // The counterpart of the test in Owner: a key made at 1000 for 60 seconds is accepted up to
    // and including 1060, and can be deleted from 1061.
    database.Run("DELETE FROM key WHERE expires < ?", {now});
    database.Run("INSERT INTO key VALUES (?, ?, ?, ?)", {Digest(token), int(kind), account.id, now + life.count()});
    return token;
}

// The kind has to match, so a login code does not pass for an access token. Kinds are stored as
// numbers, so a new order in the enum would change the meaning of stored keys.
std::optional<Account> Store::Owner(Key kind, const std::string& token) {
    return First(database.Run("SELECT account.* FROM account JOIN key ON account.id = key.account "
                              "WHERE digest = ? AND kind = ? AND expires >= ?",
                              {Digest(token), int(kind), std::time(nullptr)}));
}

void Store::RemoveKey(const std::string& token) { database.Run("DELETE FROM key WHERE digest = ?", {Digest(token)}); }

void Store::Remember(const std::string& device, const Account& account) {
    // Replaces only the row of this device and this account: a new login renews the time, and
    // others on the device stay remembered.
    database.Run("REPLACE INTO device VALUES (?, ?, ?)", {Digest(device), account.id, std::time(nullptr)});
}

std::vector<Account> Store::Remembered(const std::string& device) {
    std::vector<Account> accounts;
    for (const Row& row : database.Run("SELECT account.* FROM account JOIN device ON account.id = device.account "
                                       "WHERE digest = ? ORDER BY seen DESC, id",
                                       {Digest(device)}))
        accounts.push_back(ReadAccount(row));
    return accounts;
}

// ---- Missions

void Store::Add(const Session& session) {
    database.Run("INSERT INTO session VALUES (?, ?, ?, ?, ?)",
                 {session.id, session.account, session.level, session.marks, session.coins});
}

void Store::Save(const Session& session) {
    database.Run("UPDATE session SET marks = ?, coins = ? WHERE id = ?", {session.marks, session.coins, session.id});
}

std::optional<Session> Store::FindSession(const std::string& id, const Account& account) {
    // Asks for the account too, so the id of somebody else's session finds nothing.
    const auto rows = database.Run("SELECT * FROM session WHERE id = ? AND account = ?", {id, account.id});
    if (rows.empty()) return std::nullopt;
    const Row& row = rows.front();
    return Session{id, account.id, row.Text("level"), row.Text("marks"), row.Int("coins")};
}

// RETURNING gives a row only if one was inserted, so one statement both asks and remembers. Asking
// twice with the same form thus gives true, then false. Within a Transact that fails, the form is
// forgotten again and a retry counts.
bool Store::IsFirst(const Session& session, const std::string& form) {
    return !database.Run("INSERT OR IGNORE INTO answer VALUES (?, ?) RETURNING 1", {session.id, Digest(form)}).empty();
}

std::map<std::string, std::string> Store::Progress(const Account& account) {
    std::map<std::string, std::string> progress;
    for (const Row& row : database.Run("SELECT level, marks FROM progress WHERE account = ?", {account.id}))
        progress[row.Text("level")] = row.Text("marks");
    return progress;
}

void Store::SaveProgress(const Account& account, const std::string& level, const std::string& marks) {
    database.Run("REPLACE INTO progress VALUES (?, ?, ?)", {account.id, level, marks});
}

// ---- Speech

std::string Store::NameOf(const Speech& speech) {
    const std::string name = Digest(speech.voice + speech.text);
    // The set saves a statement for each text already named since the start. It is empty after a
    // restart, when OR IGNORE passes over the rows that exist.
    if (named.insert(name).second)
        database.Run("INSERT OR IGNORE INTO speech VALUES (?, ?, ?)", {name, speech.voice, speech.text});
    return name;
}

std::optional<Store::Speech> Store::FindSpeech(const std::string& name) {
    const auto rows = database.Run("SELECT voice, text FROM speech WHERE name = ?", {name});
    if (rows.empty()) return std::nullopt;
    return Speech{rows.front().Text("voice"), rows.front().Text("text")};
}

}  // namespace Backend
