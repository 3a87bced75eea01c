#include "testing/online_app.h"
#include "testing/web_server.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using Kind = Backend::Fault::Kind;

// Hears what the app tells its login.
class LoginListener : public Object {
    DESCRIBED
public:
    void OnRefreshed() { heard += "refreshed "; }
    void OnExpired(const Json& error) { heard += std::string(error["error"]) + " "; }
    std::string heard;
};
DESCRIBE(LoginListener,
    on<&T::OnRefreshed>("cmd://oauth2/access-token/refreshed"),
    on<&T::OnExpired>("cmd://oauth2/refresh-token/expired"))

struct ApiTest : testing::Test {
    ApiTest() { app.bus->Register(*login); }

    // Asks who is logged in, or for what else a path stands, and gives the name, the code of an error or nothing.
    std::string Ask(const std::string& service, const std::string& path = "/v3/me", bool hearsErrors = true) {
        const auto request = Make<GETRequest>(path);
        request->onSuccess = [this](const Json& reply) { heard = reply.value("display_name", "yes"); };
        if (hearsErrors) request->onError = [this](int code, const Json&) { heard = std::to_string(code); };
        heard.clear();
        app.graph.Get<IApiService>(service)->GET(request);
        app.Step(10);
        return heard;
    }

    int CountTokenCalls() const {
        return std::ranges::count_if(app.network->sent,
                                     [](const HttpRequest& sent) { return sent.url.ends_with("/token"); });
    }

    OnlineApp app;
    const Ref<LoginListener> login = Make<LoginListener>();
    const Ref<IAuthService> auth = app.graph.Get<IAuthService>();
    std::string heard;
};

TEST_F(ApiTest, EachServiceTakesTheAnswersItsNamePromises) {
    app.LogIn();
    struct Case {
        const char* service;
        int code;
        const char* heard;  // empty: the error dialog comes instead
    };
    const Case cases[] = {
        {"", 404, "404"}, {"", 400, "400"}, {"", 503, ""},
        {"SafeOAuth2", 400, "400"}, {"SafeOAuth2", 404, ""},
        {"SafestOAuth2", 400, ""},
        {"SafeBasicAuth", 400, "400"}, {"SafeBasicAuth", 401, ""},
        {"SafestBasicAuth", 201, ""}, {"SafestBasicAuth", 200, "yes"},
    };
    for (const Case& one : cases) {
        app.hud->errors.clear();
        app.backend.Misbehave({.kind = Kind::Answer, .status = one.code, .body = "{}"});
        EXPECT_EQ(Ask(one.service), one.heard) << one.service << one.code;
        EXPECT_EQ(app.hud->errors.size(), *one.heard ? 0u : 1u) << one.service << one.code;
        app.hud->Abort();
    }
}

TEST_F(ApiTest, WhoGivesUpHearsOnlyOfWhatHasNotBeenAnswered) {
    app.LogIn();
    const auto ask = [this] {
        const auto request = Make<GETRequest>("/v3/me");
        request->background = true;
        request->onSuccess = [this](const Json&) { heard += "answered "; };
        request->onAbort = [this] { heard += "given-up "; };
        app.graph.Get<IApiService>("SafestOAuth2")->GET(request);
    };
    ask();
    app.Step(10);
    app.hud->Abort();
    EXPECT_EQ(heard, "answered ");

    app.network->delay = 1;
    ask();
    app.graph.Get<ScreenHUD>()->BeginTransaction("txn://other").EndTransaction({"txn://other"});
    app.hud->Abort();
    app.Step(2 * 60);
    EXPECT_EQ(heard, "answered given-up ") << "also after another wait has ended, and once";
}

TEST_F(ApiTest, AnAddressInAReplyGetsNeitherCredentialsNorLocalFiles) {
    app.LogIn();
    const WebServer stranger([](const std::string&) { return "HTTP/1.1 401 No\r\nContent-Length: 2\r\n\r\n{}"; });
    for (const char* service : {"", "SafeBasicAuth"}) {
        app.network->sent.clear();
        Ask(service, stranger.url + "/v3/me");
        ASSERT_EQ(app.network->sent.size(), 1u) << "nor does a stranger make the app ask for a new token";
        EXPECT_FALSE(app.network->sent[0].headers.Find("Authorization")) << service;
        app.hud->Abort();
    }
    EXPECT_EQ(Ask("", app.backend.Address() + "/v3/me"), "Noor");
    EXPECT_EQ(Ask("", "/v3/me?from=http://elsewhere"), "Noor");
    EXPECT_EQ(Ask("", "file://" SOURCE_FOLDER "/assets/configuration/BuildSettings.json?http://"), "404");
}

TEST_F(ApiTest, AReplyOfEndlessBracketsIsNoAnswer) {
    app.LogIn();
    const std::string brackets = std::string(200'000, '[') + std::string(200'000, ']');
    app.backend.Misbehave({.kind = Kind::Answer, .status = 200, .body = R"({"a":)" + brackets + R"(,"b":1})"});
    EXPECT_EQ(Ask(""), "");
    EXPECT_EQ(app.hud->errors.size(), 1u);
}

TEST_F(ApiTest, AFormOverlaysTheFieldsOfItsAction) {
    const Ref<IApiService> api = app.graph.Get<IApiService>("SafeBasicAuth");
    const auto request = Make<POSTRequest>(Make<ApiAction>("/v3/me"));
    request->onSuccess = [](const Json&) {};
    request->action->params = {{"a", "1"}, {"b", "2"}};
    request->postParameters = {{"b", "ä &"}, {"c", "4"}};
    api->POST(request);
    EXPECT_EQ(app.network->sent.back().body, "a=1&b=%C3%A4%20%26&c=4");

    request->action = Make<ApiAction>("https://elsewhere.invalid/x");
    request->postParameters = {};
    api->POST(request);
    EXPECT_EQ(app.network->sent.back().body, "Empty=data");
    EXPECT_EQ(app.network->sent.back().url, "https://elsewhere.invalid/x");

    request->action = nullptr;
    EXPECT_THROW(api->POST(request), std::invalid_argument);
    EXPECT_THROW(api->POST(Ref<POSTRequest>()), std::invalid_argument);
}

TEST_F(ApiTest, AnExpiredTokenIsRefreshedFirst) {
    app.LogIn();
    const Ref<OAuth2Token> token = auth->CurrentToken();
    const std::string access = token->access_token, refresh = token->refresh_token;
    EXPECT_EQ(token->expires_at, Now() + std::chrono::hours(1));

    auth->SetAccessTokenExpired();
    EXPECT_EQ(Ask(""), "Noor");
    EXPECT_NE(token->access_token, access);
    EXPECT_EQ(token->refresh_token, refresh);
    EXPECT_EQ(login->heard, "refreshed ");
}

TEST_F(ApiTest, ATokenThatTheServerRefusesIsRefreshedAndTheRequestSentAgain) {
    app.LogIn();
    app.backend.Misbehave({.path = "/v3/me", .kind = Kind::Answer, .status = 401});
    EXPECT_EQ(Ask("SafestOAuth2"), "Noor");
    EXPECT_EQ(CountTokenCalls(), 2);

    app.backend.Misbehave({.path = "/v3/me", .count = 4, .kind = Kind::Answer, .status = 401});
    EXPECT_EQ(Ask("SafestOAuth2"), "");
    EXPECT_EQ(CountTokenCalls(), 4) << "a server that takes no token at all is not asked for ever";
    EXPECT_EQ(app.hud->errors, std::vector{401});
    app.hud->Retry();
    app.Step(10);
    EXPECT_EQ(heard, "Noor");
}

TEST_F(ApiTest, ARefusedRefreshAsksForANewLogin) {
    app.LogIn();
    auth->CurrentToken()->refresh_token = "old";
    auth->SetAccessTokenExpired();
    EXPECT_EQ(Ask(""), "");
    EXPECT_EQ(login->heard, "invalid_grant ");
    EXPECT_TRUE(app.hud->errors.empty());
    app.LogIn();
    EXPECT_EQ(Ask(""), "Noor");
}

TEST_F(ApiTest, TheLogTellsNoSecrets) {
    const std::string loggers[] = {"ScreenHUD", "ScreenHUD_RequestManager", "AuthService", "OAuth2ApiService",
                                   "INetworkManager_Impl", "IRequestExecutor_WebRequest", "Core.ZeroQ.Bus"};
    const auto logOf = [](const std::string& name) {
        return SmartLogger::GetLogger("Kelmo." + name).GetLastMessages();
    };
    const auto everySecretIsSafe = [&] {
        const Ref<OAuth2Token> token = auth->CurrentToken();
        for (const std::string& name : loggers) {
            const std::string log = logOf(name);
            for (const std::string& secret : {std::string("kikker"), app.backend.ClientSecret(), token->access_token,
                                              token->refresh_token})
                EXPECT_EQ(log.find(secret), std::string::npos) << log;
        }
    };
    app.LogIn("noor", "kikker");
    everySecretIsSafe();
    auth->SetAccessTokenExpired();
    app.backend.Misbehave({.path = "/v3/me", .kind = Kind::Answer, .status = 401});
    EXPECT_EQ(Ask(""), "Noor");
    everySecretIsSafe();
    app.network->gone = true;
    Ask("");
    app.Step(10 * 60);
    everySecretIsSafe();
    for (const std::string& name : loggers) EXPECT_NE(logOf(name), "") << name;
}

TEST_F(ApiTest, ARefusedLoginKeepsTheTokenAndAPageThatIsNoneIsNoLogin) {
    app.LogIn();
    const Ref<OAuth2Token> token = auth->CurrentToken();
    const auto onSuccess = [&](const Json&) { heard = "in"; };
    const auto onError = [&](int code, const Json& reply) {
        heard = std::to_string(code) + std::string(reply["error"]);
    };
    auth->LoginWithUsernameAndPassword("noor", "wrong", onSuccess, onError);
    app.Step(3);
    EXPECT_EQ(heard, "400invalid_grant");

    heard.clear();
    app.backend.Misbehave({.kind = Kind::Answer, .status = 200, .body = "<html>Welcome to our hotel's network!"});
    auth->LoginWithGuest(onSuccess, onError);
    app.Step(3);
    EXPECT_EQ(heard, "");
    EXPECT_EQ(app.hud->errors, std::vector{0});
    EXPECT_EQ(auth->CurrentToken(), token);
    app.hud->Retry();
    app.Step(3);
    EXPECT_EQ(heard, "in");
}

TEST_F(ApiTest, ARequestNeverGoesOutInTheNameOfAnotherChild) {
    app.LogIn("noor", "kikker");
    app.backend.Misbehave({.path = "/v3/me", .kind = Kind::Answer, .status = 401});
    app.network->delay = 1;
    EXPECT_EQ(Ask(""), "");
    app.network->delay = 0;
    app.LogIn("hugo", "rakete");  // and only then comes the answer that asks for a new token
    app.Step(5 * 60);
    EXPECT_EQ(heard, "");
    EXPECT_EQ(Ask(""), "Hugo");
}

}  // namespace
}  // namespace Kelmo
