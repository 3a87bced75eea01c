#include "backend/backend_test.h"

namespace Backend {
namespace {

struct ParentsTest : PlayTest {
    // Answers a question, and tells whether the app is to ask for stars after that level.
    bool PlayAfter(int days) {
        backend.Step(std::chrono::days(days));
        LogIn("sem", "raket");
        Start("sums/tafels/1");
        EXPECT_EQ(Send(Form(session["questions"][0], true, false)).code, 200);
        return session["ask_for_app_review"];
    }
};

TEST_F(ParentsTest, AChildIsAskedForStarsOnlyWhenItKeepsComingAndUntilItHasAnswered) {
    backend.Settings().hasStore = true;
    Restart();
    for (int day = 0; day < 3; ++day) EXPECT_FALSE(PlayAfter(1));
    EXPECT_TRUE(PlayAfter(1));
    EXPECT_FALSE(PlayAfter(0));
    Ask("POST", "/v3/app-review", "response=remind-later");
    EXPECT_FALSE(PlayAfter(6));
    EXPECT_TRUE(PlayAfter(1));
    Ask("POST", "/v3/app-review", "response=will-not-rate");
    EXPECT_FALSE(PlayAfter(400));
}

TEST_F(ParentsTest, NoTableKeepsAnythingOfADeletedFamily) {
    Ask("POST", "/nl/login/sign-up", "fullname=Els&email_address=x@voorbeeld.example&password=zonnebloem");
    LogIn("x@voorbeeld.example", "zonnebloem");
    Database(DatabaseFile()).Run("INSERT INTO guest_address VALUES (99, 'Mila', 'x@voorbeeld.example')");
    ASSERT_EQ(Ask("POST", "/v3/parent/delete", "current_password=zonnebloem").code, 200);

    PlayAfter(0);
    LogIn("marit", "vuurtoren");
    Ask("POST", "/v3/parent/rating/seen");
    ASSERT_EQ(Ask("POST", "/v3/parent/delete", "current_password=vuurtoren").code, 200);
    backend.Step(11min);
    EXPECT_EQ(Ask("GET", "/v3/me").code, 401);

    Database database(DatabaseFile());
    EXPECT_TRUE(database.Run("SELECT 1 FROM account").empty());
    for (const Row& table : database.Run("SELECT t.name FROM sqlite_master t JOIN pragma_table_info(t.name) c "
                                         "WHERE t.type = 'table' AND c.name = 'account'"))
        EXPECT_TRUE(database.Run("SELECT 1 FROM " + table.Text("name")).empty()) << table.Text("name");
}

}  // namespace
}  // namespace Backend
