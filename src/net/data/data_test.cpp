#include "core/laizy.h"
#include "net/data/base_api_manager.h"
#include "net/data/cached_api_manager.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

std::string told;  // by the models and caches of these tests

class Shelf : public Object, public IDataModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() {
        DataSpec spec("TestShelf");
        spec.Image("cover", "TestPictures")
            .Nested("books")
            .Image("cover", "TestPictures")
            .Audio("title_audio", "TestSounds");
        return spec;
    }
    void OnModelized(const Json&) override { told += title + " filled "; }
    void OnAssetReady() override { told += title + " ready "; }
    std::string title;
};
DESCRIBE(Shelf, json<&T::title>(), tells<&T::ProvideSpec>())

class Note : public Object, public IDataNoCacheModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("TestNote"); }
    std::string text;
};
DESCRIBE(Note, json<&T::text>(), tells<&T::ProvideSpec>())

// Names the page behind it, and is shown by a widget that fails.
class Page : public Object, public IDataModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("TestPage"); }
    void OnModelized(const Json&) override { next = dataManager.Create()->CacheOnly_GET<Page>(next_href); }
    void OnAllModelized() override {
        told += title + (next ? " before " + next->title : " is the last") + ", ";
        throw std::logic_error(title + " lacks a part");
    }

    std::string title, next_href;
    Ref<Page> next;
    Laizy<IDataManager> dataManager;
};
DESCRIBE(Page, inject<&T::dataManager>(), json<&T::title, &T::next_href>(), tells<&T::ProvideSpec>())

struct DataTest : testing::Test {
    DataTest() {
        told.clear();
        caches->whenAsked = [](const std::string& url) { told += url + " "; };
        app.LogIn();
        app.graph.Provide<IImageDownloader>(caches, "TestPictures");
        app.graph.Provide<IAudioDownloader>(caches, "TestSounds");
    }

    void ServerSays(const std::string& body) {
        app.backend.Misbehave({.kind = Backend::Fault::Kind::Answer, .status = 200, .body = body});
    }
    template <class M>
    Ref<M> Get(const Ref<GETRequest>& request) {
        const auto model = std::make_shared<Ref<M>>();  // which may come later
        data->GET<M>(request, [model](const Ref<M>& loaded) { *model = loaded; });
        app.Step(5);
        return *model;
    }
    template <class M>
    Ref<M> Get(const std::string& href) {
        return Get<M>(Make<GETRequest>(href));
    }

    OnlineApp app;
    const Ref<TestCache> caches = Make<TestCache>();
    const Ref<IDataManager> data = app.data;
};

TEST_F(DataTest, AModelComesWithItsPicturesAndStaysTheSame) {
    ServerSays(
        R"({"type": "TestShelf", "title": "A", "cover": "a.png", "books": [{"cover": "b.png", "title_audio": "b.ogg"},
                   {"cover": null}, {"cover": "c.png"}, 5]})");
    EXPECT_EQ(Get<Shelf>("/shelf"), nullptr);
    EXPECT_EQ(told, "A filled a.png b.png c.png b.ogg ");
    EXPECT_EQ(data->CacheOnly_GET<Shelf>("/shelf")->title, "A");
    caches->Arrive();
    EXPECT_EQ(told, "A filled a.png b.png c.png b.ogg A ready ");

    const Ref<Shelf> shelf = Get<Shelf>("/shelf");
    EXPECT_EQ(shelf->title, "A");
    ServerSays(R"({"type": "TestShelf", "title": "B"})");
    const auto afresh = Make<GETRequest>("/shelf");
    afresh->no_cache = true;
    EXPECT_EQ(Get<Shelf>(afresh), shelf);
    EXPECT_EQ(shelf->title, "B");
    EXPECT_THROW(data->CacheOnly_GET<Note>("/shelf"), std::invalid_argument);
    EXPECT_EQ(data->CacheOnly_GET<Shelf>("/other"), nullptr);
}

TEST_F(DataTest, RepliesThatCameAlongAreThereFirst) {
    ServerSays(R"({"type": "TestShelf", "title": "all", "_pre_fetched_data_": [{"href": "/one", "last_modified": "1",
                   "data": {"type": "TestShelf", "title": "one"}},
                   {"href": "/note", "data": {"type": "TestNote", "text": "n"}}]})");
    Get<Shelf>("/all");
    EXPECT_EQ(told, "one filled all filled one ready all ready ");
    EXPECT_EQ(Get<Shelf>("/one")->title, "one");

    // A note is made anew each time, of the reply that is known.
    const auto request = Make<GETRequest>("/note");
    const Ref<Note> first = Get<Note>(request);
    EXPECT_EQ(first->text, "n");
    EXPECT_NE(Get<Note>("/note"), first);
    EXPECT_EQ(data->CacheOnly_GET<Note>("/note"), nullptr);
    EXPECT_EQ(Get<Note>(request), nullptr) << "this request has brought it already";

    const auto post = Make<POSTRequest>(Make<ApiAction>("/do"));
    post->onSuccess = [](const Json& reply) { told += ToText(reply); };
    ServerSays(R"({"ok": 1, "_pre_fetched_data_": [{"href": "/one", "data": {"type": "TestShelf", "title": "two"}}]})");
    told.clear();
    data->POST(post);
    app.Step(3);
    EXPECT_EQ(told, R"(two filled two ready {"ok":1})");

    const std::size_t sent = app.network->sent.size();
    app.bus->Publish(
        "cmd://pre-fetched-data",
        Json::parse(R"({"_pre_fetched_data_": [{"href": "/one", "data": {"type": "TestShelf", "title": "three"}}]})"));
    EXPECT_EQ(Get<Shelf>("/one")->title, "three");
    EXPECT_EQ(app.network->sent.size(), sent);
    data->Flush();
    ServerSays(R"({"type": "TestShelf", "title": "four"})");
    EXPECT_EQ(Get<Shelf>("/one")->title, "four");
}

TEST_F(DataTest, AllOfAReplyIsThereBeforeAnybodyHearsOfItAndNoListenerSpoilsIt) {
    ServerSays(R"({"type": "TestPage", "title": "A", "next_href": "/b", "_pre_fetched_data_": [
                   {"href": "/b", "data": {"type": "TestPage", "title": "B", "next_href": "/c"}},
                   {"href": "/c", "data": {"type": "TestPage", "title": "C"}}]})");
    const Ref<Page> first = Get<Page>("/a");
    EXPECT_EQ(told, "B before C, C is the last, A before B, ");
    EXPECT_EQ(first->next->next->title, "C");
    EXPECT_EQ(std::ranges::count(app.TakeErrors(), '\n'), 3);
}

TEST(CachedRepliesTest, CanBeReadWithoutARequest) {
    Cached_API_Manager replies(nullptr);
    replies.UpdateCache({"/note", "1", std::make_shared<Json>(Json{{"text", "n"}})});
    EXPECT_EQ(replies.Sync_GET("/note")->at("text"), "n");
    EXPECT_EQ(replies.Sync_GET("/other"), nullptr);
}

class ParentHome : public BaseAPIManager {
    DESCRIBED
public:
    ParentHome(const Ref<ScreenHUD>& hud, const Ref<IApiService>& api, const Ref<IImageDownloader>& images)
        : BaseAPIManager(hud, api, images, nullptr) {}
};
DESCRIBE(ParentHome)

TEST_F(DataTest, AServiceGetsItsReplyWithPicturesAndBeforeTheSpinnerStops) {
    const auto service = Make<ParentHome>(app.graph.Get<ScreenHUD>(), app.graph.Get<IApiService>(), caches);
    const auto request = Make<GETRequest>("/parent");
    request->transactionID = "txn://parent";
    request->assetInfos = {{.list_key = "children", .image_url_keys = {"avatar_url"}, .audio_url_keys = {"name_audio"}},
                           {.list_key = "banner", .image_url_keys = {"image_url"}}, {.list_key = "none"}};
    request->onSuccess = [&](const Json& reply) {
        told += ToText(reply["banner"]) + (app.hud->isSpinning ? " spins" : "");
    };
    ServerSays(
        R"({"children": [{"avatar_url": "1"}, {"avatar_url": "2", "name_audio": "2"}], "banner": {"image_url": "3"}})");
    service->GET(request);
    app.Step(5);
    EXPECT_EQ(told, "1 2 3 ");
    caches->Arrive();
    EXPECT_EQ(told, R"(1 2 3 {"image_url":"3"} spins)");
    EXPECT_FALSE(app.hud->isSpinning);
}

TEST_F(DataTest, AReplyOfAnotherTypeCanBeAskedForAgain) {
    for (const char* reply :
         {R"({"type": "TestNote"})", R"({"type": "Unknown"})", R"({"type": 5})", "{}", "", "<html>", "{\"type"}) {
        app.hud->errors.clear();
        ServerSays(reply);
        Ref<Shelf> shelf;
        data->GET<Shelf>(Make<GETRequest>("/shelf"), [&](const Ref<Shelf>& loaded) { shelf = loaded; });
        app.Step(5);
        EXPECT_EQ(app.hud->errors, std::vector{0}) << reply;
        ServerSays(R"({"type": "TestShelf"})");
        app.hud->Retry();
        app.Step(5);
        EXPECT_NE(shelf, nullptr) << reply;
        data->Flush();
    }
}

}  // namespace
}  // namespace Kelmo
