#include "core/laizy.h"
#include "core/module_model.h"
#include "core/smart_logger.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class IUserManager {
public:
    virtual ~IUserManager() = default;
    virtual std::string Current() const = 0;
};

class UserManager_Impl : public Object, public IUserManager {
    DESCRIBED
public:
    std::string Current() const override { return "Ada"; }
};
DESCRIBE(UserManager_Impl, singleton())

class AccountModule : public Object {
    DESCRIBED
public:
    Ref<IUserManager> MakeUsers(Ref<UserManager_Impl> impl) { return impl; }
    int MakeBuildNumber() { return 42; }
    std::string MakeGreeting(Named<Ref<IUserManager>, "friend"> users) { return "Hi " + users->Current(); }
};
DESCRIBE(AccountModule,
    singletonModule(),
    providesSingleton<&T::MakeUsers>(),
    provides<&T::MakeUsers>("friend"),
    provides<&T::MakeBuildNumber>("build-number"),
    provides<&T::MakeGreeting>())

class QuietModule : public Object {
    DESCRIBED
public:
    int MakeBuildNumber() { return 1; }
};
DESCRIBE(QuietModule, singletonModule(), provides<&T::MakeBuildNumber>("build-number"))

// Built through its constructor, though it could be made without.
class Profile : public Object {
    DESCRIBED
public:
    Profile() = default;
    explicit Profile(const Ref<IUserManager>& users) : users(users) {}
    Ref<IUserManager> users;
};
DESCRIBE(Profile, constructor<T, Named<Ref<IUserManager>, "friend">>())

class Page : public Object {
    DESCRIBED
public:
    Ref<IUserManager> users;
    Laizy<IUserManager> lazyUsers;
    Ref<Profile> profile, other;
    int build = 0;
};
DESCRIBE(Page, inject<&T::users, &T::lazyUsers, &T::profile, &T::other>(), inject<&T::build>("build-number"))

// What its base class declares does not count.
class WidePage : public Page {
    DESCRIBED
};
DESCRIBE(WidePage, extends<Page>())

class Hen : public Object {
    DESCRIBED
public:
    explicit Hen(const Ref<Hen>&) {}
};
DESCRIBE(Hen, constructor<T, Ref<Hen>>())

class Palette : public Object {
    DESCRIBED
};
DESCRIBE(Palette)

class Graph : public testing::Test {
protected:
    Graph() { graph.RegisterModules<AccountModule>(); }

    TestApp app;
    ObjectGraph& graph = app.graph;
};

std::string ErrorOf(const std::function<void()>& action) {
    try {
        action();
    } catch (const IOCException& error) {
        return error.what();
    }
    return "none";
}

TEST_F(Graph, GivesWhatIsAskedForByTypeAndName) {
    const Ref<Page> page = graph.Get<Page>();
    EXPECT_EQ(page->users->Current(), "Ada");
    EXPECT_EQ(page->lazyUsers->Current(), "Ada");
    EXPECT_EQ(page->build, 42);
    EXPECT_TRUE(page->profile->users) << "made by the constructor that is marked, not by the default one";
    EXPECT_NE(page->profile, page->other) << "every field gets an object of its own";
    EXPECT_EQ(page->users, graph.Get<IUserManager>()) << "but for singletons";
    EXPECT_EQ(graph.Get<std::string>(), "Hi Ada");
    EXPECT_FALSE(graph.Get<WidePage>()->users);
}

TEST_F(Graph, ServesTheModuleThatCameLastAndTheFirstDataAsset) {
    graph.RegisterModule(Make<QuietModule>());
    EXPECT_EQ(graph.Get<int>("build-number"), 1);

    const Ref<Palette> first = Make<Palette>(), second = Make<Palette>();
    graph.RegisterDataProvider({"skins", first});
    graph.RegisterDataProvider({"skins", second});
    EXPECT_EQ(graph.Get<Palette>("skins"), first);
    graph.UnRegisterDataProvider({"skins", first});
    EXPECT_FALSE(graph.GetOrDefault<Palette>("skins"));

    graph.Get<Palette>("too-early");
    graph.RegisterDataProvider({"too-early", first});
    EXPECT_NE(graph.Get<Palette>("too-early"), first);
    EXPECT_NE(SmartLogger::GetLogger<ObjectGraph>().GetLastMessages().find("/too-early/"), std::string::npos);

    graph.RegisterUiSlotProvider({"go://top", app.stage.Root()});
    EXPECT_EQ(graph.GetOrDefault<Node>("go://top").Get(), &app.stage.Root());
}

TEST_F(Graph, SaysWhatIsMissing) {
    EXPECT_EQ(graph.GetOrDefault<IUserManager>("x"), nullptr);
    EXPECT_EQ(ErrorOf([&] { graph.Get<IUserManager>("x"); }),
              "/x/Kelmo.(anonymous namespace).IUserManager requested implementation, but no provider exists.");
    EXPECT_EQ(ErrorOf([&] { graph.RegisterModule(Make<Palette>()); }),
              "In order to be a Module Kelmo.(anonymous namespace).Palette should have [SingletonModule] attribute");
    Ref<Object> module = Make<QuietModule>();
    graph.RegisterModule(module);
    module.Destroy();
    EXPECT_EQ(ErrorOf([&] { graph.Get<int>("build-number"); }),
              "Kelmo.(anonymous namespace).QuietModule has been destroyed and provides nothing any more");
    EXPECT_EQ(ErrorOf([&] { graph.Get<Hen>(); }), "//Kelmo.(anonymous namespace).Hen needs itself to be made");
}

TEST_F(Graph, ReadsTheListOfModules) {
    app.stage.assets.Add("modules", R"({"dataSet": [{"name": "net", "template": "network"}, {"enabled": false}]})");
    const Ref<ModuleModelSet> modules = app.stage.assets.Get<ModuleModelSet>("modules");
    EXPECT_EQ(modules->dataSet[0]->moduleTemplate, "network");
    EXPECT_FALSE(modules->dataSet[1]->enabled);
}

}  // namespace
}  // namespace Kelmo
