#include "backend/secrets.h"
#include "net/data/data_manager_impl.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using Kind = Backend::Fault::Kind;

// Stands in for the database, which outlives the app.
struct Row {
    int id;
    std::string userId, href;
    TextMap form;
};
class Rows : public Object, public IRequestStorage {
    DESCRIBED
public:
    explicit Rows(std::vector<Row>& rows) : rows(rows) {}

    int Add(const std::string& userId, const POSTRequest& request) override {
        rows.push_back({++lastId, userId, request.action->href, request.postParameters});
        return lastId;
    }
    void Remove(int id) override {
        std::erase_if(rows, [id](const Row& row) { return row.id == id; });
    }
    std::vector<StoredRequest> GetAll(const std::string& userId) override {
        std::vector<StoredRequest> all;
        for (const Row& row : rows) {
            if (row.userId != userId) continue;
            all.push_back({row.id, Make<POSTRequest>(Make<ApiAction>(row.href))});
            all.back().request->postParameters = row.form;
        }
        return all;
    }

    std::vector<Row>& rows;
    static inline int lastId = 0;
};
DESCRIBE(Rows)

// A child who plays a mission at this device.
class Play {
public:
    Play(Outside& outside, std::vector<Row>& rows, const std::string& username, const std::string& password)
        : app(outside) {
        data = Make<DataManager_Impl>(app.graph, app.bus, Make<Modelizer>(), app.graph.Get<IApiService>("SafestOAuth2"),
                                      app.graph.Get<IApiService>("SafeOAuth2"), app.graph.Get<IAuthService>(),
                                      app.graph.Get<IRoutineManager>(), app.graph.Get<IMetricManager>(), Make<Rows>(rows));
        LogIn(username, password);
    }

    void LogIn(const std::string& username, const std::string& password) {
        app.LogIn(username, password);
        data->UserIdChanged(std::string(Ask("/v3/me")["id"]));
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
        data->POST(request, [this](const Json&, bool delayed) { heard += delayed ? "late " : "now "; });
    }

    int Coins() { return Ask("/v3/me")["total_coins"]; }

    OnlineApp app;
    Ref<DataManager_Impl> data;
    Json session;
    std::string heard;
};

struct SemiOfflineTest : testing::Test {
    Outside outside;
    std::vector<Row> rows;
};

constexpr int coinsPerAnswer = 2;

TEST_F(SemiOfflineTest, TheNetworkMayBeGoneForMinutesInTheMiddleOfAMission) {
    Play play(outside, rows, "noor", "kikker");
    play.Start("sums/tafels/1");
    play.Answer(0);
    play.app.Step(5);
    EXPECT_EQ(play.heard, "now ");
    play.app.network->gone = true;
    play.Answer(1);
    play.Answer(2);
    play.app.Step(121);
    EXPECT_EQ(play.heard, "now late late ");
    play.app.Step(5 * 60 * 60);
    EXPECT_TRUE(play.app.hud->errors.empty());
    EXPECT_EQ(rows.size(), 2u);
    play.app.network->gone = false;
    play.app.Step(10 * 60);
    EXPECT_EQ(play.Coins(), 3 * coinsPerAnswer);
    EXPECT_TRUE(rows.empty());
    EXPECT_EQ(play.heard, "now late late ");
}

TEST_F(SemiOfflineTest, AnswersOutliveTheAppAndCountOnceForTheirOwnChild) {
    {
        Play noor(outside, rows, "noor", "kikker");
        noor.Start("sums/tafels/1");
        outside.backend.Misbehave({.path = "/v3/sessions/*/answers", .kind = Kind::Lose});  // it has counted the first one
        noor.Answer(0);
        noor.app.Step();
        noor.app.network->gone = true;
        noor.Answer(1);
        noor.Answer(2);
        noor.app.Step(60);
    }
    EXPECT_EQ(rows.size(), 3u);
    Play sem(outside, rows, "sem", "raket");
    sem.app.Step(10 * 60);
    EXPECT_EQ(sem.Coins(), 0);
    EXPECT_EQ(rows.size(), 3u);
    sem.LogIn("noor", "kikker");
    sem.app.Step(10 * 60);
    EXPECT_EQ(sem.Coins(), 3 * coinsPerAnswer);
    EXPECT_TRUE(rows.empty());
}

TEST_F(SemiOfflineTest, WhatIsLeftOfOneChildIsSentInItsNameAfterAnotherHasLoggedIn) {
    Play play(outside, rows, "noor", "kikker");
    play.Start("sums/tafels/1");
    play.app.graph.Get<IAuthService>()->SetAccessTokenExpired();
    play.app.network->delay = 1;
    play.Answer(0);
    play.Answer(1);
    play.app.network->delay = 0;
    play.LogIn("sem", "raket");
    play.app.Step(10 * 60);
    EXPECT_TRUE(rows.empty());
    EXPECT_EQ(play.Coins(), 0);
    play.LogIn("noor", "kikker");
    EXPECT_EQ(play.Coins(), 2 * coinsPerAnswer);
}

TEST_F(SemiOfflineTest, WithoutAValidLoginAnswersWaitForTheNextOne) {
    Play play(outside, rows, "noor", "kikker");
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
    EXPECT_EQ(rows.size(), 2u);
    play.LogIn("noor", "kikker");
    play.app.Step(60);
    EXPECT_EQ(play.Coins(), 2 * coinsPerAnswer);
}

TEST_F(SemiOfflineTest, OnlyTheServerItselfCanRefuseAnAnswer) {
    Play play(outside, rows, "noor", "kikker");
    play.Start("sums/tafels/1");
    for (const int code : {503, 302, 200})
        outside.backend.Misbehave({.kind = Kind::Answer, .status = code, .body = "<html>Log in to our network"});
    play.Answer(0);
    play.app.Step(6 * 60);
    EXPECT_EQ(rows.size(), 1u);
    play.app.Step(3 * 60);
    EXPECT_EQ(play.Coins(), coinsPerAnswer);

    outside.backend.Misbehave({.kind = Kind::Answer, .status = 400, .body = "{}"});
    play.Answer(1);
    play.Answer(2);
    play.app.Step(4 * 60);
    EXPECT_EQ(play.Coins(), 2 * coinsPerAnswer);
    EXPECT_TRUE(rows.empty());
    EXPECT_EQ(play.heard, "late late late ");
}

}  // namespace
}  // namespace Kelmo
