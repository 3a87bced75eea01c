#include "account/users/base_user.h"
#include "backend/server/secrets.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using Kind = Backend::Fault::Kind;

// A child who plays a mission at this device.
class Play {
public:
    Play(Outside& outside, const std::string& username, const std::string& password) : app(outside) {
        app.graph.Provide<IImageDownloader>(Make<TestCache>(), "ContentNavigation");  // for the goal that answers bring
        LogIn(username, password);
    }

    void LogIn(const std::string& username, const std::string& password) {
        app.LogIn(username, password);
        const auto child = Make<ChildUser>();
        child->id = Ask("/v3/me")["id"];
        app.bus->Publish("model://current/user/changed", child);
        app.Step();
    }

    Json Ask(const std::string& href) {
        Json answer;
        app.graph.Get<IApiService>()->GET(href, [&](const Json& reply) { answer = reply; }, nullptr);
        app.Step(5);
        return answer;
    }

    void Start(const std::string& level) {
        const Json start = Ask("/v3/missions/" + level)["start"];
        const auto request = Make<POSTRequest>(Make<ApiAction>(std::string(start["href"])));
        request->postParameters = {{"mission_path", level}};
        request->onSuccess = [&](const Json& reply) {
            for (const Json& item : reply["_pre_fetched_data_"])
                if (item["data"]["type"] == "MissionSession") session = item["data"];
        };
        app.graph.Get<IApiService>()->POST(request);
        app.Step(5);
    }

    void Answer(int question) {
        const std::string id = session["game_session_id"], time = std::to_string(1000 + question);
        const auto request = Make<POSTRequest>(Make<ApiAction>(std::string(session["answer_question"]["href"])));
        request->postParameters = {{"answer_time_in_ms", time}, {"question_id", session["questions"][question]["id"]},
                                   {"answer_type", "select"}, {"is_correct", "True"}, {"is_completed", "0"},
                                   {"post_hash", Backend::AnswerHash(id + time + "0" + app.backend.ClientSecret())}};
        app.data->POST(request, [this](const Json&, bool delayed) { heard += delayed ? "late " : "now "; });
    }

    int Coins() { return Ask("/v3/me")["total_coins"]; }

    int Waiting() {
        return app.graph.Get<Database>()->Run("SELECT COUNT(*) AS count FROM RequestLite")[0].Int("count");
    }

    OnlineApp app;
    Json session;
    std::string heard;
};

struct SemiOfflineTest : testing::Test {
    Outside outside;
};

constexpr int coinsPerAnswer = 2;

TEST_F(SemiOfflineTest, TheNetworkMayBeGoneForMinutesInTheMiddleOfAMission) {
    Play play(outside, "noor", "kikker");
    play.Start("sums/tafels/1");
    play.Answer(0);
    play.app.Step(5);
    EXPECT_EQ(play.heard, "now ");
    play.app.network->gone = true;
    play.Answer(1);
    play.app.graph.Get<IAuthService>()->SetAccessTokenExpired();
    play.Answer(2);
    play.app.Step(121);
    EXPECT_EQ(play.heard, "now late late ");
    play.app.Step(5 * 60 * 60);
    EXPECT_TRUE(play.app.hud->errors.empty());
    EXPECT_EQ(play.Waiting(), 2);
    play.app.network->gone = false;
    play.app.Step(10 * 60);
    EXPECT_EQ(play.Coins(), 3 * coinsPerAnswer);
    EXPECT_EQ(play.Waiting(), 0);
    EXPECT_EQ(play.heard, "now late late ");
}

static void CopyFolder(const std::string& from, const std::string& to) {
    std::filesystem::remove_all(to);
    std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
}

TEST_F(SemiOfflineTest, AnswersOutliveTheAppAndCountOnceForTheirOwnChild) {
    const Engine::TempFolder onDisk;
    {
        Play noor(outside, "noor", "kikker");
        noor.Start("sums/tafels/1");
        // It has counted the first one.
        outside.backend.Misbehave({.path = "/v3/sessions/*/answers", .kind = Kind::Lose});
        noor.Answer(0);
        noor.app.Step();
        noor.app.network->gone = true;
        noor.Answer(1);
        noor.Answer(2);
        noor.app.Step(60);
        CopyFolder(outside.folder.path, onDisk.path);  // all that is left of an app that is killed now
    }
    CopyFolder(onDisk.path, outside.folder.path);
    Play sem(outside, "sem", "raket");
    sem.app.Step(10 * 60);
    EXPECT_EQ(sem.Coins(), 0);
    EXPECT_EQ(sem.Waiting(), 3);
    sem.LogIn("noor", "kikker");
    sem.app.Step(10 * 60);
    EXPECT_EQ(sem.Coins(), 3 * coinsPerAnswer);
    EXPECT_EQ(sem.Waiting(), 0);
}

TEST_F(SemiOfflineTest, WhatIsLeftOfOneChildIsSentInItsNameAfterAnotherHasLoggedIn) {
    Play play(outside, "noor", "kikker");
    play.Start("sums/tafels/1");
    play.app.graph.Get<IAuthService>()->SetAccessTokenExpired();
    play.app.network->delay = 1;
    play.Answer(0);
    play.Answer(1);
    play.app.network->delay = 0;
    play.LogIn("sem", "raket");
    play.app.Step(10 * 60);
    EXPECT_EQ(play.Waiting(), 0);
    EXPECT_EQ(play.Coins(), 0);
    play.LogIn("noor", "kikker");
    EXPECT_EQ(play.Coins(), 2 * coinsPerAnswer);
}

TEST_F(SemiOfflineTest, AFullDiskLosesNothingAsLongAsTheAppRuns) {
    Play play(outside, "noor", "kikker");
    play.Start("sums/tafels/1");
    const Ref<Database> database = play.app.graph.Get<Database>();
    database->Run("PRAGMA max_page_count = 1");  // as many as there are
    EXPECT_THROW(for (;;) database->Run("INSERT INTO RequestLite (user_id, data) VALUES ('nobody', '')"),
                 DatabaseError);
    const int others = play.Waiting();
    play.app.network->gone = true;
    for (int question = 0; question < 10; ++question) play.Answer(question);
    EXPECT_EQ(play.Waiting(), others);
    play.app.Step(10 * 60);
    play.app.network->gone = false;
    play.app.Step(10 * 60);
    EXPECT_EQ(play.Coins(), 2 * 10 * coinsPerAnswer + 10) << "with the bonus for the whole level";
}

TEST_F(SemiOfflineTest, WithoutAValidLoginAnswersWaitForTheNextOne) {
    Play play(outside, "noor", "kikker");
    play.Start("sums/tafels/1");
    const Ref<OAuth2Token> token = play.app.graph.Get<IAuthService>()->CurrentToken();
    token->refresh_token = "refused";
    token->Expire();
    play.Answer(0);
    play.Answer(1);
    const std::size_t sent = play.app.network->sent.size();
    play.app.Step(60 * 60);
    EXPECT_EQ(play.app.network->sent.size(), sent) << "nobody is asked again and again";
    EXPECT_EQ(play.heard, "late late ");
    EXPECT_EQ(play.Waiting(), 2);
    play.LogIn("noor", "kikker");
    play.app.Step(60);
    EXPECT_EQ(play.Coins(), 2 * coinsPerAnswer);
}

TEST_F(SemiOfflineTest, OnlyTheServerItselfCanRefuseAnAnswer) {
    Play play(outside, "noor", "kikker");
    play.Start("sums/tafels/1");
    for (const int code : {503, 302, 200})
        outside.backend.Misbehave({.kind = Kind::Answer, .status = code, .body = "<html>Log in to our network"});
    outside.backend.Misbehave({.kind = Kind::Answer, .status = 200, .body = ""});
    play.Answer(0);
    play.app.Step(9 * 60);
    EXPECT_EQ(play.Waiting(), 1);
    play.app.Step(3 * 60);
    EXPECT_EQ(play.Coins(), coinsPerAnswer);

    outside.backend.Misbehave({.kind = Kind::Answer, .status = 400, .body = "{}"});
    play.Answer(1);
    play.Answer(2);
    play.app.Step(4 * 60);
    EXPECT_EQ(play.Coins(), 2 * coinsPerAnswer);
    EXPECT_EQ(play.Waiting(), 0);
    EXPECT_EQ(play.heard, "late late late ");
}

}  // namespace
}  // namespace Kelmo
