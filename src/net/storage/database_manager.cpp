#include "net/storage/database_manager.h"

namespace Kelmo {

DESCRIBE(DatabaseManager,
    constructor<T, Ref<IConfiguration>, Ref<Preferences>, Ref<Device>>(), singletonModule(),
    providesSingleton<&T::ProvideSQLiteConnection>())

constexpr int latestDbVersion = 8;
constexpr const char* firstTables =
    "CREATE TABLE UserLite (id INTEGER PRIMARY KEY AUTOINCREMENT, user_id TEXT, country_id TEXT, user_type TEXT, "
    "parent_user_id TEXT, is_guest_account INTEGER, avatar_url TEXT, display_name TEXT, grade TEXT, "
    "refresh_token TEXT, access_token TEXT, expires_at TEXT, last_updated TEXT)";

// What brings the database to each version: a statement, or an operation by name.
const std::map<int, std::string> DB_MIGRATION_MAP{
    {2, "CREATE TABLE PushNotificationLite (id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, user_lite_id INTEGER NOT "
        "NULL, user_lite_user_id TEXT NOT NULL, date_time TEXT, status INTEGER NOT NULL, message STRING NOT NULL)"},
    {3, "ALTER TABLE UserLite ADD COLUMN secure INTEGER NOT NULL DEFAULT 0"},
    {4, "ALTER TABLE UserLite ADD COLUMN username TEXT NOT NULL DEFAULT ''"},
    {5, "RemoveGuestPlayerPreference"},
    {6, "RemoveOldCacheDirectories"},
    {7, "CREATE TABLE RequestLite (id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, user_id TEXT NOT NULL, data BLOB)"},
    {8, "ALTER TABLE UserLite ADD COLUMN avatar_3d_name TEXT NOT NULL DEFAULT ''"},
};

DatabaseManager::DatabaseManager(const Ref<IConfiguration>& configuration, const Ref<Preferences>& preferences,
                                 const Ref<Device>& device)
    : preferences(preferences), folder(device->facts.dataFolder),
      dbVersionKey(configuration->IsStaging() ? "staging_DatabaseVersion" : "DatabaseVersion"),
      database(Open(folder / (configuration->IsStaging() ? "staging_KelmoUser.db" : "KelmoUser.db"))) {
    try {
        database->Transact([this] { Migrate(); });
        preferences->Remove(dbVersionKey);
    } catch (const DatabaseError& error) {  // the tables are as before, and the next start tries again
        if (error.cause == DatabaseError::DiskFull)
            logger.Warning("sql lite exception: User's storage is full sql lite exception");
        else
            logger.Error("sql lite exception: \"{0}\"", error.what());
    }
}

// Where there can be no file at all, the accounts last until the app ends.
Ref<Database> DatabaseManager::Open(const std::string& file) {
    if (const std::string fresh = file + ".new"; !std::filesystem::exists(file) && std::filesystem::exists(fresh)) {
        Database::Remove(file);  // the rest of its journal: a repair was broken off before its last step
        std::filesystem::rename(fresh, file);
    }
    for (const bool isRepaired : {false, true}) {
        try {
            const auto opened = Make<Database>(file);
            if (!isRepaired) opened->Inspect();
            return opened;
        } catch (const DatabaseError& error) {
            logger.Error("cannot open {0}: {1}", file, error.what());
            if (error.cause != DatabaseError::DamagedFile) break;
        }
        if (!isRepaired) Repair(file);
    }
    return Make<Database>(":memory:");
}

// A damaged file is set aside, and a new one takes over its whole tables: a guest has no other way back to what it has
// earned. That one is made first, so that a full disk changes nothing.
void DatabaseManager::Repair(const std::string& file) {
    const std::string fresh = file + ".new";
    std::error_code ignored;  // SQLite reads nothing of a file that was cut short. What is added takes no room.
    std::filesystem::resize_file(file, std::filesystem::file_size(file) + (1 << 20), ignored);
    try {
        Database::Remove(fresh);
        CopyTables(file, fresh);
    } catch (const DatabaseError& error) {
        logger.Error("{0}: {1}", fresh, error.what());
        if (error.cause != DatabaseError::DamagedFile) return;  // else it is no database at all
    }
    Database::Move(file, file + ".damaged");
    std::filesystem::rename(fresh, file);
}

void DatabaseManager::CopyTables(const std::string& damaged, const std::string& fresh) {
    Database copy(fresh);
    copy.Run("ATTACH ? AS damaged", {damaged});
    for (const Database::Row& table :
         copy.Run("SELECT name, sql FROM damaged.sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'")) {
        copy.Run(table.Text("sql"));
        try {
            // With a condition, since SQLite copies damaged rows as they are when it copies all.
            copy.Run(
                FormatText("INSERT OR IGNORE INTO main.{0} SELECT * FROM damaged.{0} WHERE true", table.Text("name")));
        } catch (const DatabaseError& error) {
            if (error.cause != DatabaseError::DamagedFile) throw;
            logger.Warning("{0}: {1}", table.Text("name"), error.what());
        }
    }
    copy.Run("PRAGMA main.wal_checkpoint(TRUNCATE)");  // the file goes on without its journal, and throws if it has no room
}

void DatabaseManager::Migrate() {
    const int version = CurrentVersion();
    logger.Debug("---------- User database version: {0}, latest: {1}", version, latestDbVersion);
    if (version == latestDbVersion) return;
    for (const auto& [next, operation] : DB_MIGRATION_MAP) {
        if (next <= version) continue;
        logger.Debug("Applying: DB Version: {0}, Command: {1}", next, operation);
        ExecuteDatabaseOperation(operation);
    }
    database->Run("UPDATE AppData SET Version = ? WHERE id = 1", {latestDbVersion});
}

int DatabaseManager::CurrentVersion() {
    const auto has = [this](const char* table) {
        return !database->Run("SELECT 1 FROM sqlite_master WHERE type = 'table' AND name = ?", {table}).empty();
    };
    if (has("AppData"))
        if (const auto rows = database->Run("SELECT Version FROM AppData WHERE id = 1"); !rows.empty())
            return rows[0].Int("Version");

    int version = 1;
    if (has("UserLite"))
        version = preferences->Int(dbVersionKey, 1);
    else
        database->Run(firstTables);
    database->Run(
        "CREATE TABLE IF NOT EXISTS AppData (id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, "
        "Version INTEGER NOT NULL DEFAULT 0)");
    database->Run("INSERT INTO AppData (id, Version) VALUES (1, ?)", {version});
    return version;
}

void DatabaseManager::ExecuteDatabaseOperation(const std::string& operation) {
    if (operation == "RemoveGuestPlayerPreference") return RemoveGuestPlayerPreference();
    if (operation == "RemoveOldCacheDirectories") return RemoveOldCacheDirectories();
    try {
        database->Run(operation);
    } catch (const DatabaseError& error) {
        const std::string_view reason = error.what();
        const bool isDone =
            reason.find("duplicate column") != reason.npos || reason.find("already exists") != reason.npos;
        if (!isDone) throw;
    }
}

// Early versions left the name of a platform where the guest's address belongs.
void DatabaseManager::RemoveGuestPlayerPreference() {
    if (preferences->Text("guest_email") == "IOS") preferences->Set("guest_email", "");
}

void DatabaseManager::RemoveOldCacheDirectories() {
    std::error_code ignored;
    for (const char* name : {"AudioClip", "Leaderboard", "HTTPCache"})
        std::filesystem::remove_all(folder / name, ignored);
}

}  // namespace Kelmo
