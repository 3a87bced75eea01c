#include "backend/server/storage.h"

#include <fcntl.h>
#include <iostream>
#include <mutex>
#include <unistd.h>

namespace Backend {

namespace fs = std::filesystem;
using Engine::Database;
using Engine::DatabaseError;

static constexpr const char *original = "backend.db", *copy = "backend-copy.db", *damaged = "backend-damaged.db",
                            *unfinished = "backend-copy.new";  // on its way to one of the first two

static bool IsSound(const fs::path& file) {
    try {
        Database(file).Inspect();
        return true;
    } catch (const DatabaseError& error) {
        if (error.cause == DatabaseError::DamagedFile) return false;
        throw;
    }
}

// One without tables is what the first start makes, and what a power cut may leave.
static bool IsWhole(const fs::path& file) {
    return IsSound(file) && !Database(file).Run("SELECT name FROM sqlite_schema LIMIT 1").empty();
}

// A file that is renamed before it is on the disk may be empty after a power cut.
static void AwaitDisk(const fs::path& file) {
    const int opened = open(file.c_str(), O_RDONLY);
    fsync(opened);
    close(opened);
}

fs::path SoundDatabase(const fs::path& folder) {
    const fs::path file = folder / original;
    const bool hasCopy = fs::exists(folder / copy);
    if (IsWhole(file) || (!hasCopy && IsSound(file))) return file;
    if (!hasCopy || !IsWhole(folder / copy))
        throw std::runtime_error(file.string() +
                                 " is damaged, empty or gone, and there is no sound copy. Without it and " + copy +
                                 ", all begin anew.");
    // Made first, so that a full disk changes nothing.
    const fs::path fresh = folder / unfinished;
    fs::copy_file(folder / copy, fresh, fs::copy_options::overwrite_existing);
    AwaitDisk(fresh);
    Database::Move(file, folder / damaged);
    fs::rename(fresh, file);
    std::cerr << file.string() << " was damaged, empty or gone. Its last copy has taken its place; what was left is "
              << damaged << " now.\n";
    return file;
}

void CopyDatabase(const fs::path& folder) try {
    static std::mutex one;  // the daily copy, or that of a family that leaves
    const std::scoped_lock alone(one);
    const fs::path fresh = folder / unfinished;
    fs::remove(fresh);  // what a power cut may have left
    Database(folder / original).Run("VACUUM INTO ?", {fresh.native()});
    AwaitDisk(fresh);
    fs::rename(fresh, folder / copy);
} catch (const std::exception& error) {
    std::cerr << "no new copy of the database: " << error.what() << '\n';
}

void ForgetDeleted(Database& database, const fs::path& folder) {
    database.Run("VACUUM");
    database.Run("PRAGMA wal_checkpoint(TRUNCATE)");
    CopyDatabase(folder);
    Database::Remove(folder / damaged);
}

}  // namespace Backend
