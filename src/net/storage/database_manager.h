// The database of stored accounts and unsent answers, always with the newest tables.
#pragma once

#include "core/config/configuration.h"
#include "core/smart_logger.h"
#include "engine/database/preferences.h"
#include "engine/device/device.h"
#include "engine/objects/describe.h"

namespace Kelmo {

class DatabaseManager : public Object {
    DESCRIBED
public:
    DatabaseManager(const Ref<IConfiguration>&, const Ref<Preferences>&, const Ref<Device>&);

    Ref<Database> ProvideSQLiteConnection() { return database; }

private:
    Ref<Database> Open(const std::string& file);
    void Repair(const std::string& file);
    void CopyTables(const std::string& damaged, const std::string& fresh);
    void Migrate();
    int CurrentVersion();
    void ExecuteDatabaseOperation(const std::string&);
    void RemoveGuestPlayerPreference();
    void RemoveOldCacheDirectories();

    SmartLogger& logger = SmartLogger::GetLogger<DatabaseManager>();
    const Ref<Preferences> preferences;
    const std::filesystem::path folder;
    const std::string dbVersionKey;  // where the version stood before it moved into the database
    const Ref<Database> database;
};

}  // namespace Kelmo
