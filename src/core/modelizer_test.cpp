#include "core/modelizer.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Battle : public Object, public IPoolableObject {
    DESCRIBED
public:
    void Release() override { opponent.clear(); }

    int id = 0;
    std::string opponent;
};
DESCRIBE(Battle, modelize(), json<&T::id, &T::opponent>())

class Keyless : public Object, public IPoolableObject {
    DESCRIBED
    void Release() override {}
};
DESCRIBE(Keyless, modelize())

class BattleList : public Object {
    DESCRIBED
public:
    std::vector<Ref<Battle>> battles;
};
DESCRIBE(BattleList, json<&T::battles>())

class Filler : public testing::Test {
protected:
    template <class M>
    Ref<M> From(const char* json) {
        return modelizer.Modelize<M>(Json::parse(json));
    }
    std::string LastLog() const { return SmartLogger::GetLogger<Modelizer>().GetLastMessages(); }

    Modelizer modelizer;
};

TEST_F(Filler, HasOneObjectForEachKey) {
    const Ref<Battle> battle = From<Battle>(R"({"id": 7, "opponent": "Bo"})");
    EXPECT_EQ(From<Battle>(R"({"id": "7"})"), battle);
    EXPECT_EQ(battle->opponent, "Bo");
    EXPECT_NE(From<Battle>(R"({"id": 8})"), battle);
    EXPECT_NE(From<BattleList>(R"({"battles": [{"id": 7}]})")->battles[0], battle)
        << "only for itself, not inside others";

    modelizer.FlushCache<Battle>();
    EXPECT_EQ(From<Battle>(R"({"id": 9})")->opponent, "");
    EXPECT_EQ(From<Battle>(R"({"id": 10})"), battle) << "released ones serve again";
}

TEST_F(Filler, KeepsTwentySpareObjects) {
    for (int id = 0; id < 21; ++id) modelizer.Modelize<Battle>({{"id", id}});
    modelizer.FlushCache<Battle>();
    EXPECT_TRUE(SmartLogger::GetLogger<PoolManager<IPoolableObject>>().GetLastMessages().ends_with(
        "Info: Index (20) >= pool size (20)\n"));
}

TEST_F(Filler, SurvivesAnyReply) {
    EXPECT_EQ(From<Battle>("{}")->id, 0);
    EXPECT_TRUE(From<BattleList>("null")->battles.empty());
    EXPECT_TRUE(LastLog().ends_with("BattleList: null is not an object\n")) << LastLog();
    EXPECT_THROW(From<Keyless>("{}"), std::logic_error) << "a mistake of ours";
}

}  // namespace
}  // namespace Kelmo
