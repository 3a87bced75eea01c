#include "account/users/base_user.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

Ref<BaseUser> UserOf(const Json& json) { return BaseUser::DeserializeFromJson(nullptr, json, "nl-NL"); }

TEST(UserModelTest, TheReplySaysWhoIsAParent) {
    EXPECT_EQ(UserOf({{"id", "1"}}), nullptr);
    EXPECT_TRUE(UserOf({{"user_type", "parent"}})->IsParent());
    const Ref<BaseUser> child = UserOf({{"id", "7"}, {"user_type", "student"}, {"grade_id", 4}, {"parent_id", "1"}});
    EXPECT_EQ(dynamic_cast<ChildUser&>(*child).parent_id, "1");
    EXPECT_EQ(child->grade_id, 4);
    EXPECT_TRUE(child->IsDutchAndroid());
}

TEST(UserModelTest, AvatarsAreAskedForInTheLargestSize) {
    const std::pair<const char*, const char*> cases[] = {
        {"https://a.b/avatars/128x128/a.png", "https://a.b/avatars/512x512/a.png"},
        {"https://a.b/64x64/32x32/a.png", "https://a.b/512x512/512x512/a.png"},
        {"https://a.b/avatars/a.png", "https://a.b/avatars/a.png"},
        {"/x/12x/x12/12x12", "/x/12x/x12/12x12"},
        {"", ""},
    };
    BaseUser user;
    for (const auto& [given, asked] : cases) {
        user.avatar_url = given;
        EXPECT_EQ(user.AvatarImageUrl(), asked);
    }
    user.avatar_url_hq = "/128x128/best.png";
    EXPECT_EQ(user.AvatarImageUrl(), "/128x128/best.png");
}

TEST(UserModelTest, TheTokenThatLastsLongerWins) {
    const auto token = [](int hours) { return Make<OAuth2Token>("a", "r", Engine::Now() + std::chrono::hours(hours)); };
    ChildUser stored, fresh;
    const Ref<OAuth2Token> kept = stored.token = token(5);
    stored.engagement_challenge = BaseUser::ENGAGAEMENT_CONTROL;
    stored.CopySelf(fresh);
    fresh.token = token(1);
    stored.CopySelf(fresh);
    EXPECT_EQ(stored.token, kept);
    fresh.token = token(9);
    stored.CopySelf(fresh);
    EXPECT_EQ(stored.token, fresh.token);
    EXPECT_EQ(stored.engagement_challenge, BaseUser::ENGAGAEMENT_CONTROL);
}

TEST(UserModelTest, RowsBringTheAccountBack) {
    const Ref<BaseUser> user =
        UserOf({{"id", "7"}, {"user_type", "student"}, {"parent_id", "1"}, {"display_name", "Noor"}});
    const auto expiry = std::chrono::floor<std::chrono::seconds>(Engine::Now()) + std::chrono::hours(1);
    user->token = Make<OAuth2Token>("access", "refresh", expiry);
    UserLite& row = user->GetUserLite();
    row.id = 3;
    EXPECT_EQ(user->GetUserLite().id, 3) << "the same row from then on";
    EXPECT_EQ(row.ToString().find("access"), std::string::npos);

    const Ref<BaseUser> back = BaseUser::DeserializeFromUserLite(nullptr, row);
    EXPECT_EQ(back->display_name, "Noor");
    EXPECT_EQ(dynamic_cast<ChildUser&>(*back).parent_id, "1");
    EXPECT_EQ(back->token->expires_at, expiry);

    for (const char* written :
         {"04-03-2024 09:30:00", "04.03.2024 09:30:00", "3/4/2024 9:30:00 AM", "2024-03-04 09:30:00"})
        EXPECT_EQ(TextOfMoment(UserLite{.expires_at = written}.Expiry()), "2024-03-04 09:30:00");
    EXPECT_EQ(UserLite{.expires_at = "soon"}.Expiry(), Engine::Moment::min());
}

}  // namespace
}  // namespace Kelmo
