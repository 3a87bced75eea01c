#include "tools/development/stored_data.h"

namespace Kelmo {

void DeletePreferences(const Platform& platform) {
    Database stored(platform.device->facts.dataFolder / "preferences");
    for (const Database::Row& row : stored.Run("SELECT key FROM Preferences"))
        platform.preferences->Remove(row.Text("key"));
}

void DeleteUserDatabases(const Device& device) {
    for (const std::string database : {"KelmoUser.db", "staging_KelmoUser.db"})
        for (const char* part : {"", "-wal", "-shm", "-journal"})  // a journal that stays would spoil the next database
            std::filesystem::remove(device.facts.dataFolder / (database + part));
}

}  // namespace Kelmo
