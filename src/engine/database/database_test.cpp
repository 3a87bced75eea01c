#include "engine/database/preferences.h"
#include "testing/temp_folder.h"

#include <gtest/gtest.h>

#include <fstream>

namespace Engine {
namespace {

struct DatabaseTest : testing::Test {
    DatabaseError::Cause CauseOf(const std::function<void()>& action) {
        try {
            action();
        } catch (const DatabaseError& error) {
            return error.cause;
        }
        throw std::logic_error("no error");
    }

    const TempFolder folder;
    const std::string file = folder.path + "/some.db";
};

TEST_F(DatabaseTest, ValuesComeBackAsTheyWentIn) {
    Database database(file);
    database.Run(
        "CREATE TABLE Child (id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT, grade INT, size REAL, face BLOB)");
    const std::string name = "Robert'); DROP TABLE Child; --", face("\x89P\0G", 4);
    database.Run("INSERT INTO Child (name, grade, size, face) VALUES (?, ?, ?, ?)", {name, 4, 1.25, face});
    database.Run("INSERT INTO Child (name) VALUES (?)", {nullptr});
    EXPECT_EQ(database.LastId(), 2);

    const auto rows = database.Run("SELECT * FROM Child ORDER BY id");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].Text("name"), name);
    EXPECT_EQ(rows[0].Int("grade"), 4);
    EXPECT_EQ(rows[0].Float("size"), 1.25f);
    EXPECT_EQ(rows[0].Text("face"), face);
    EXPECT_EQ(rows[1].Text("name"), "");
    EXPECT_THROW(rows[1].Int("naem"), std::invalid_argument);
}

TEST_F(DatabaseTest, AFailedTransactionChangesNothing) {
    Database database(file);
    database.Run("CREATE TABLE T (x INTEGER UNIQUE)");
    EXPECT_EQ(CauseOf([&] {
                  database.Transact([&] {
                      database.Run("INSERT INTO T VALUES (1)");
                      database.Run("INSERT INTO T VALUES (1)");
                  });
              }),
              DatabaseError::Other);
    database.Transact([&] { database.Run("INSERT INTO T VALUES (2)"); });
    const auto rows = database.Run("SELECT x FROM T");
    ASSERT_EQ(rows.size(), 1u);
    EXPECT_EQ(rows[0].Int("x"), 2);
}

TEST_F(DatabaseTest, WhoeverOnlyReadsNeedNotWaitForOthersWhoWrite) {
    Database database(file), other(file);
    database.Run("CREATE TABLE T (x)");
    const auto add = [&] { database.Run("INSERT INTO T VALUES (1)"); };
    const auto count = [&] { return database.Run("SELECT * FROM T").size(); };
    other.Transact([&] {
        other.Run("INSERT INTO T VALUES (1)");
        database.Transact([&] { EXPECT_EQ(count(), 0u); });
        EXPECT_THROW(database.Transact([&] { count(), add(); }), DatabaseError);
    });
    int tries = 0;
    database.Transact([&] {
        count();
        if (++tries == 1) other.Run("INSERT INTO T VALUES (1)");
        add();
    });
    EXPECT_EQ(tries, 2) << "what it had read was no longer true";
    EXPECT_EQ(count(), 3u);
}

TEST_F(DatabaseTest, ErrorsSayWhatToDoAboutThem) {
    Database database(file);
    database.Run("CREATE TABLE T (x)");
    database.Run("PRAGMA max_page_count = 3");
    EXPECT_EQ(CauseOf([&] { database.Run("INSERT INTO T VALUES (?)", {std::string(100'000, 'x')}); }),
              DatabaseError::DiskFull);
    std::ofstream(folder.path + "/text.db") << "this is no database, and long enough to be sure of it";
    EXPECT_EQ(CauseOf([&] { Database damaged(folder.path + "/text.db"); }), DatabaseError::DamagedFile);
    EXPECT_EQ(CauseOf([&] { Database nowhere(folder.path + "/no/such/folder.db"); }), DatabaseError::Other);
}

TEST_F(DatabaseTest, PreferencesSurviveTheApp) {
    {
        Preferences preferences(file);
        preferences.Set("volume", 0.1f);
        preferences.Set("locale", 5);
        preferences.Set("name", "Zo\u00eb");
        preferences.Set("gone", 1);
        preferences.Remove("gone");
    }
    const Preferences preferences(file);
    EXPECT_EQ(preferences.Float("volume"), 0.1f);
    EXPECT_EQ(preferences.Int("locale"), 5);
    EXPECT_EQ(preferences.Text("name"), "Zo\u00eb");
    EXPECT_FALSE(preferences.Has("gone"));
    EXPECT_EQ(preferences.Int("gone", -1), -1);
}

TEST_F(DatabaseTest, PreferencesWorkWithADamagedFileAndWithNone) {
    std::ofstream(file) << "this is no database, and long enough to be sure of it";
    for (const std::string& path : {file, std::string("/proc/no-such-folder/preferences")}) {
        Preferences preferences(path);
        preferences.Set("locale", 2);
        EXPECT_EQ(preferences.Int("locale"), 2) << path;
    }
    EXPECT_EQ(Preferences(file).Int("locale"), 2);
}

}  // namespace
}  // namespace Engine
