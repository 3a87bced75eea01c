#include "core/bus.h"
#include "core/object_graph.h"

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
};
DESCRIBE(AccountModule, provides<&T::MakeUsers>({}, true), provides<&T::MakeBuildNumber>("build-number"))

class Tile : public Object {
    DESCRIBED
public:
    void OnUser(const std::string& name) { seen = name; }
    void OnLogout() { seen = "nobody"; }

    Ref<IUserManager> users;
    Lazy<IUserManager> lazyUsers;
    int build = 0;
    std::string seen;
};
DESCRIBE(Tile,
    inject<&T::users, &T::lazyUsers>(),
    inject<&T::build>("build-number"),
    on<&T::OnUser>("model://current/user"),
    on<&T::OnLogout>("cmd://user/logout", "cmd://user/expired"))

// Two of these that know each other keep each other alive.
class Partner : public Object {
    DESCRIBED
public:
    Ref<Partner> other;
};
DESCRIBE(Partner, inject<&T::other>())

TEST(ObjectGraph, InjectsByTypeAndName) {
    ObjectGraph graph;
    ObjectGraph::main = &graph;
    graph.RegisterModule(Make<AccountModule>());
    const Ref<Tile> tile = graph.Get<Ref<Tile>>();
    EXPECT_EQ(tile->users->Current(), "Ada");
    EXPECT_EQ(tile->lazyUsers->Current(), "Ada");
    EXPECT_EQ(tile->build, 42);
    EXPECT_THROW(graph.Get<Ref<IUserManager>>("other"), std::runtime_error);
}

TEST(Bus, KeepsModelsForThoseWhoComeLater) {
    Bus bus;
    const Ref<Tile> tile = Make<Tile>();
    bus.Publish("model://current/user", std::string("Bo"));
    bus.Register(*tile);
    EXPECT_EQ(tile->seen, "Bo");
    bus.Publish("cmd://user/expired");
    EXPECT_EQ(tile->seen, "nobody");
    EXPECT_THROW(bus.Publish("model://current/user", 5), std::invalid_argument);
    bus.UnRegister(*tile);
    bus.Publish("model://current/user", std::string("Cy"));
    EXPECT_EQ(tile->seen, "nobody");
}

TEST(Ref, ReadsAsNullOnceTheTargetIsDestroyed) {
    const int alive = RefTarget::alive;
    Ref<Partner> one = Make<Partner>();
    const Ref<Partner> same = one;
    const Weak<Partner> weak = one;
    one->other = Make<Partner>();
    one->other->other = one;
    one->ReleaseFields();
    one.Destroy();
    EXPECT_EQ(same, nullptr);
    EXPECT_EQ(weak.Lock(), nullptr);
    EXPECT_EQ(RefTarget::alive, alive + 1) << "the memory stays while somebody refers to it";
}

}  // namespace
}  // namespace Kelmo
