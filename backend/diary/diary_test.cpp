#include "backend/backend_test.h"

namespace Backend {

TEST_F(PlayTest, WhenAPlayBeganIsForgottenAfterAWeekAndItsAnswersStillCount) {
    Start("sums/tafels/1");
    const Json left = session;
    backend.Step(24h * 8);
    LogIn("sem", "raket");
    Start("sums/tafels/1");
    EXPECT_EQ(Database(DatabaseFile()).Run("SELECT * FROM beginning").size(), 1);

    session = left;
    Send(Form(session["questions"][0], true, false));
    EXPECT_EQ(Diary(), "sums 1/1 ");
}

}  // namespace Backend
