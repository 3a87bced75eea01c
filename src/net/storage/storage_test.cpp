#include "core/config/kelmo_configuration.h"
#include "engine/device/desktop.h"
#include "engine/files/files.h"
#include "net/storage/database_manager.h"
#include "net/storage/player_pref_manager.h"
#include "net/storage/request_storage_impl.h"
#include "testing/temp_folder.h"
#include "testing/test_app.h"

#include <csignal>
#include <sys/resource.h>

namespace Kelmo {
namespace {

struct StorageTest : testing::Test {
    StorageTest() {
        const auto resources = Make<Resources>();
        resources->AddFolder(SOURCE_FOLDER "/assets/configuration");
        app.graph.Provide(resources);
        app.graph.Provide(preferences);
        app.graph.Provide(Engine::MakeDesktop({.dataFolder = folder.path}));
        app.graph.Provide(Ref<IConfiguration>(app.graph.Get<KelmoConfiguration>()));
    }

    Ref<Database> OpenFile() { return Make<Database>(file); }
    Ref<Database> Start() {
        return Make<DatabaseManager>(app.graph.Get<IConfiguration>(), preferences, app.graph.Get<Device>())
            ->ProvideSQLiteConnection();
    }

    // The file still opens, but this table can be neither read nor written.
    void Damage(std::string_view table) {
        constexpr int pageSize = 4096;
        const auto found = OpenFile()->Run("SELECT rootpage FROM sqlite_schema WHERE name = ?", {table});
        std::fstream pages(file, std::ios::in | std::ios::out);
        pages.seekp((found[0].Int("rootpage") - 1) * pageSize) << "no page of a table";
    }

    // The version, and whether an account can be stored and read.
    static std::string Check(const Ref<Database>& database) {
        database->Run("INSERT INTO UserLite (user_id, secure, username, avatar_3d_name) VALUES ('7', 1, 'noor', '')");
        database->Run("INSERT INTO RequestLite (user_id, data) VALUES ('7', '')");
        return database->Run("SELECT Version FROM AppData")[0].Text("Version") + " " +
               database->Run("SELECT username FROM UserLite WHERE user_id = '7'")[0].Text("username");
    }

    TestApp app;
    const Engine::TempFolder folder;
    const std::string file = folder.path + "/KelmoUser.db";
    const Ref<Preferences> preferences = Make<Preferences>(folder.path + "/preferences");
};

TEST_F(StorageTest, AFreshInstallGetsTheNewestTables) {
    preferences->Set("guest_email", "IOS");
    std::filesystem::create_directories(folder.path + "/HTTPCache/old");
    app.graph.RegisterModules<DatabaseManager>();
    EXPECT_EQ(Check(app.graph.Get<Database>()), "8 noor");
    EXPECT_EQ(preferences->Text("guest_email"), "");
    EXPECT_FALSE(std::filesystem::exists(folder.path + "/HTTPCache"));
}

// Each file as that version of the app left it.
TEST_F(StorageTest, EveryEarlierVersionIsBroughtUpToDateWithItsAccounts) {
    const std::vector<std::string> steps{
        "CREATE TABLE UserLite (id INTEGER PRIMARY KEY AUTOINCREMENT, user_id TEXT, country_id TEXT, user_type TEXT, "
        "parent_user_id TEXT, is_guest_account INTEGER, avatar_url TEXT, display_name TEXT, grade TEXT, "
        "refresh_token TEXT, access_token TEXT, expires_at TEXT, last_updated TEXT)",
        "CREATE TABLE \"PushNotificationLite\" (`id` INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, `user_lite_id` "
        "INTEGER NOT NULL, `user_lite_user_id` TEXT NOT NULL, `date_time` TEXT, `status` INTEGER NOT NULL, "
        "`message` STRING NOT NULL)",
        "ALTER TABLE UserLite ADD COLUMN `secure` INTEGER NOT NULL DEFAULT 0",
        "ALTER TABLE UserLite ADD COLUMN `username` TEXT NOT NULL DEFAULT ''",
        "", "",
        "CREATE TABLE \"RequestLite\" (`id` INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, user_id TEXT NOT NULL, "
        "data BLOB)",
        "ALTER TABLE UserLite ADD COLUMN `avatar_3d_name` TEXT NOT NULL DEFAULT ''"};
    for (int version = 1; version <= 9; ++version) {
        for (const bool isLegacy : {true, false}) {
            std::filesystem::remove(file);
            {
                const auto old = OpenFile();
                for (int i = 0; i < std::min(version, 8); ++i)
                    if (!steps[std::size_t(i)].empty()) old->Run(steps[std::size_t(i)]);
                old->Run("INSERT INTO UserLite (user_id, display_name) VALUES ('3', 'Sem')");
                if (isLegacy) {
                    preferences->Set("DatabaseVersion", version);
                } else {
                    old->Run(
                        "CREATE TABLE AppData (`id` INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT, `Version` INTEGER)");
                    old->Run("INSERT INTO AppData (Version) VALUES (?)", {version});
                }
            }
            const Ref<Database> database = Start();
            EXPECT_EQ(Check(database), "8 noor") << version;
            EXPECT_EQ(database->Run("SELECT display_name FROM UserLite")[0].Text("display_name"), "Sem") << version;
            EXPECT_FALSE(preferences->Has("DatabaseVersion"));
        }
    }
}

TEST_F(StorageTest, ADamagedFileIsSetAside) {
    std::ofstream(file) << "this is no database, and long enough to be sure of it";
    EXPECT_EQ(Check(Start()), "8 noor");
    EXPECT_TRUE(std::filesystem::exists(file + ".damaged"));
}

TEST_F(StorageTest, ADamagedTableCostsNoOtherOne) {
    for (const char* damaged : {"RequestLite", "UserLite"}) {
        std::filesystem::remove(file);
        Check(Start());
        OpenFile()->Run("ALTER TABLE UserLite DROP COLUMN avatar_3d_name");  // as version 7 has left it
        OpenFile()->Run("UPDATE AppData SET Version = 7");
        Damage(damaged);
        const Ref<Database> database = Start();
        for (const std::string table : {"RequestLite", "UserLite"})
            EXPECT_EQ(database->Run("SELECT * FROM " + table).size(), table == damaged ? 0u : 1u) << damaged;
        EXPECT_EQ(Check(database), "8 noor") << damaged;
        EXPECT_TRUE(std::filesystem::exists(file + ".damaged"));
    }
}

TEST_F(StorageTest, AFileThatWasCutShortKeepsItsWholeTables) {
    Check(Start());
    const std::string whole = *Engine::ReadFile(file);
    for (std::size_t left = 1000; left < whole.size(); left += 1000) {
        std::ofstream(file) << whole.substr(0, left);
        const std::size_t known = Start()->Run("SELECT * FROM UserLite WHERE username = 'noor'").size();
        EXPECT_EQ(known, left < 8192 ? 0u : 1u) << left;  // where the second page ends
        Check(Start());
        EXPECT_EQ(Start()->Run("SELECT * FROM UserLite WHERE username = 'noor'").size(), known + 1) << left;
    }
}

// No file of this process can grow beyond a few bytes.
struct FullDisk {
    FullDisk() {
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit aFewBytes{64, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &aFewBytes);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &before);
        std::signal(SIGXFSZ, signalBefore);
    }
    void (*const signalBefore)(int) = std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
};

TEST_F(StorageTest, OnAFullDiskTheAppStartsWithAllThatItKnew) {
    std::optional<FullDisk> fullDisk(std::in_place);
    const std::string firstStart = Check(Start());
    fullDisk.reset();
    EXPECT_EQ(firstStart, "8 noor") << "until the app ends";

    Check(Start());
    fullDisk.emplace();
    const Ref<Database> database = Start();
    const std::string known = database->Run("SELECT username FROM UserLite")[0].Text("username");
    EXPECT_THROW(Check(database), DatabaseError);
    fullDisk.reset();
    EXPECT_EQ(known, "noor");
    EXPECT_EQ(Check(database), "8 noor") << "as soon as there is room";
}

TEST_F(StorageTest, ADamagedTableIsRepairedOnceThereIsRoom) {
    Check(Start());
    Damage("RequestLite");
    std::optional<FullDisk> fullDisk(std::in_place);
    const std::size_t known = Start()->Run("SELECT * FROM UserLite").size();
    fullDisk.reset();
    EXPECT_EQ(known, 1u);
    const Ref<Database> database = Start();
    EXPECT_EQ(Check(database), "8 noor");
    EXPECT_EQ(database->Run("SELECT * FROM UserLite").size(), 2u);
}

TEST_F(StorageTest, ARepairThatWasBrokenOffIsFinished) {
    Check(Start());
    Database::Move(file, file + ".new");  // all but its last step
    EXPECT_EQ(Start()->Run("SELECT * FROM UserLite").size(), 1u);
}

TEST_F(StorageTest, RequestsWaitForTheirOwnChild) {
    app.graph.RegisterModules<DatabaseManager>();
    const auto database = app.graph.Get<Database>();
    const auto storage = app.graph.Get<IRequestStorage_Impl>();
    const auto request = Make<POSTRequest>(Make<ApiAction>("/v3/answers"));
    request->id = "12";
    request->action->params = {{"mission", "a"}};
    request->postParameters = {{"answer", "\u00e9"}, {"", ""}};
    const int first = storage->Add("7", *request);
    for (const char* damaged : {"", "{", "[]", "{}", "{\"action\": 3}"})
        database->Run("INSERT INTO RequestLite (user_id, data) VALUES ('7', ?)", {damaged});
    storage->Add("8", *request);

    for (int times = 0; times < 2; ++times) {  // reading does not remove them
        const auto stored = storage->GetAll("7");
        ASSERT_EQ(stored.size(), 1u);
        EXPECT_EQ(stored[0].id, first);
        EXPECT_EQ(stored[0].request->id, "12");
        EXPECT_EQ(stored[0].request->action->params, request->action->params);
        EXPECT_EQ(stored[0].request->postParameters, request->postParameters);
    }
    storage->Remove(first);
    EXPECT_TRUE(storage->GetAll("7").empty());
    EXPECT_EQ(storage->GetAll("8").size(), 1u);

    database->Run("PRAGMA max_page_count = 1");
    request->postParameters = {{"answer", std::string(100'000, 'x')}};
    EXPECT_EQ(storage->Add("7", *request), 0);
}

TEST_F(StorageTest, WhatIsShownOnceIsRememberedForEachChild) {
    const auto prefs = app.graph.Get<PlayerPrefManager>();
    EXPECT_TRUE(prefs->CheckShouldOnBoard("seen"));
    EXPECT_TRUE(prefs->CheckShouldOnBoardAndSetKey("seen"));
    EXPECT_FALSE(prefs->CheckShouldOnBoardAndSetKey("seen"));
    EXPECT_EQ(prefs->GetKeyIntValue("unknown"), -1);

    preferences->Set("user_boarding_7", 1);
    preferences->Set("user_catapult_onboarding_stones_7", 1);
    for (const char* child : {"7", "8"}) {
        preferences->Set("current_user_id", child);
        EXPECT_FALSE(prefs->ShouldShowGemToolTip());
        EXPECT_TRUE(prefs->ShouldShowGemToolTip());
        EXPECT_EQ(prefs->VeilCounter(), 0);
        EXPECT_EQ(prefs->VeilCounter(), 1);
        for (const bool isFirst : {true, false}) {
            EXPECT_EQ(prefs->ThreeWayQCheckShouldOnBoardAndSetKey(2), isFirst);
            EXPECT_EQ(prefs->CatapultCheckShouldOnBoardAndSetKey("stones"), isFirst);
        }
    }
    EXPECT_TRUE(preferences->Has("user_catapult_onboarding_7_stones"));
    EXPECT_FALSE(preferences->Has("user_catapult_onboarding_stones_7"));
    EXPECT_FALSE(preferences->Has("user_boarding_7"));
}

}  // namespace
}  // namespace Kelmo
