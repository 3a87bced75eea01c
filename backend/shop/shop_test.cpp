#include "backend/backend_test.h"

namespace Backend {

TEST_F(PlayTest, AnAvatarIsPaidOnceAndNeedsItsCoinsAndItsLevel) {
    const auto buy = [&](const std::string& id) { return Post("/v3/shop/avatars/buy", "avatar_preset_id=" + id); };
    EXPECT_EQ(buy("frog"), 400);
    EXPECT_EQ(Post("/v3/profile/avatar", "avatar_preset_id=frog"), 400);
    Change("UPDATE account SET coins = 2000");
    EXPECT_EQ(buy("dragon"), 400);
    EXPECT_EQ(buy("frog"), 200);
    EXPECT_EQ(buy("frog"), 200);
    EXPECT_EQ(Coins(), 1850);
    EXPECT_EQ(Post("/v3/profile/avatar", "avatar_preset_id=frog"), 200);
    EXPECT_EQ(Get("/v3/me")["avatar_3d_name"], "frog");
}

}  // namespace Backend
