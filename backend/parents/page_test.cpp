// The server's pages in a real browser: it has rules of its own for what it sends, to whom, and where the keys write.
#include "backend/backend_test.h"
#include "engine/webview/web_view.h"
#include "testing/virtual_display.h"

namespace Backend {
namespace {

struct PageTest : BackendTest {
    PageTest() {
        view->pageFinished.Add(*view, [this](int code, const std::string&) { status = code; });
    }

    int AwaitPage() {
        for (int tries = 0; tries < 2000 && !status; ++tries) {
            std::this_thread::sleep_for(10ms);
            view->Deliver();
        }
        return std::exchange(status, std::nullopt).value_or(0);
    }
    int Open(const std::string& address) {
        view->Load(address);
        return AwaitPage();
    }
    int Click(const std::string& element) {
        view->Evaluate("document.querySelector('" + element + "').click()");
        return AwaitPage();
    }
    void Enter(const TextMap& fields) {
        for (const auto& [name, text] : fields)
            view->Evaluate("document.forms[0].elements." + name + ".value = '" + text + "'");
    }
    bool Becomes(const std::string& condition) {
        for (int tries = 0; tries < 1000; ++tries) {
            std::optional<bool> holds;
            view->Evaluate("if (!(" + condition + ")) throw 0", [&](bool success) { holds = success; });
            while (!holds) {
                std::this_thread::sleep_for(10ms);
                view->Deliver();
            }
            if (*holds) return true;
        }
        return false;
    }

    const Engine::VirtualDisplay display{540, 960};
    const Engine::TempFolder folder;
    const Engine::Ref<Engine::WebView> view = Engine::StartWebView({.scheme = "kelmo", .dataFolder = folder.path});
    std::optional<int> status;
};

TEST_F(PageTest, AddsAChildToTheFamilyAndChangesItsPassword) {
    LogIn("marit", "vuurtoren");
    ASSERT_EQ(Open(Get("/v3/me")["profile_url"]), 200);
    Enter({{"fullname", "Mila"}, {"username", "mila"}, {"new_password", "vlinder"}, {"parent_password", "vuurtoren"}});
    view->Evaluate("document.querySelector('form button').click()");
    EXPECT_EQ(Click("form button"), 200) << "a double click adds one child";
    LogIn("mila", "vlinder");

    EXPECT_EQ(Click("section:last-of-type a"), 200) << "her own page";
    Enter({{"new_password", "libelle"}, {"parent_password", "vuurtoren"}});
    EXPECT_EQ(Click("form button"), 200);
    LogIn("mila", "libelle");
}

TEST_F(PageTest, AfterAFailedLoginTheKeysWriteTheNextTry) {
    ASSERT_EQ(Open(backend.Address() + "/login?set_locale=nl"), 200);
    Enter({{"username", "noor"}, {"password", "raket"}});
    view->Evaluate("document.forms[0].requestSubmit()");
    EXPECT_TRUE(Becomes("document.activeElement.name == 'password' && document.activeElement.value == ''"));

    Enter({{"password", "kikker"}});
    view->Evaluate("document.activeElement.blur(); fetch = () => Promise.reject(); document.forms[0].requestSubmit()");
    EXPECT_TRUE(Becomes("document.activeElement.value == 'kikker'")) << "without a connection, the same again will do";
}

}  // namespace
}  // namespace Backend
