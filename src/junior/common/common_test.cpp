#include "junior/common/frame_layout.h"
#include "junior/common/sprite_helpers.h"
#include "junior/common/utilities.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

enum class Animal { Dog, Fox, Crab };

TEST(JuniorUtilities, LettersAndEnumeratorsHaveStableKeys) {
    using namespace EnumHashUtility;
    for (const auto& [letters, hash] : {std::pair{"a", 0}, {"z", 25}, {"ab", 1}, {"ba", 26}, {"Zz", 675}})
        EXPECT_EQ(GetStableHash(letters), hash) << letters;
    for (const char* wrong : {"", "abc", "a1"}) EXPECT_THROW(GetStableHash(wrong), std::invalid_argument) << wrong;
    EXPECT_EQ(GetStableHash(Animal::Fox, Animal::Crab, Animal::Fox), 2500 + 2 * 50 + 1);

    for (const auto& [text, animal] : {std::pair{"CRAB", Animal::Crab}, {"0", Animal::Dog}, {"7", Animal::Fox},
                                       {"2x", Animal::Fox}, {"", Animal::Fox}})
        EXPECT_EQ(ParseEnum(text, Animal::Fox), animal) << text;
}

TEST(JuniorUtilities, RandomPlacesAreOneOfFive) {
    std::set<std::pair<float, float>> seen;
    for (int i = 0; i < 500; ++i) {
        const Vec3 place = VectorUtils::GenerateRandomXZ(2);
        seen.emplace(place.x, place.z);
    }
    EXPECT_EQ(seen, (std::set<std::pair<float, float>>{{2, 2}, {2, 0}, {0, 2}, {-2, 0}, {0, -2}}));
    EXPECT_EQ(VectorUtils::GetCenterPoint({}), Vec3());
    EXPECT_EQ(VectorUtils::GetCenterPoint(std::vector<Vec3>{{0, 2, 4}, {2, 2, 0}}), (Vec3{1, 2, 2}));
}

TEST(FrameLayout, FillsOneFrameAfterAnotherAndGivesUpOnWhatFitsNowhere) {
    const std::pair<const char*, const char*> cases[] = {
        {"frames=-3.5,0,3.5,4,10,0,17,4", "-1.5,2 1.5,2 12,2 15,2 0,0 "},
        {"frames=0,0,7,14 lineAlignment=End", "3,12 6,12 3,7 6,7 6,2 "},
        {"frames=0,0,1,50,10,0,30,4 lineAlignment=Start", "11,2 14,2 17,2 20,2 23,2 "},
        {"", "0,0 0,0 0,0 0,0 0,0 "},
    };
    for (const auto& [settings, expected] : cases) {
        TestApp app;
        std::string text = std::string("wall:\n    FrameLayoutGroup layoutOnEnable=true ") + settings;
        for (int i = 0; i < 5; ++i) text += FormatText("\n    poster{0}:\n        FrameLayoutElement", i);
        std::string places;
        for (const Ref<Node>& poster : app.OpenText(text)->Children())
            places += FormatText("{0},{1} ", poster->position.x, poster->position.y);
        EXPECT_EQ(places, expected) << settings;
    }
}

TEST(FrameLayout, ItsArithmeticHoldsForAnyPairOfAxes) {
    using enum LayoutAxis;
    const LayoutBox frame{{10, 20, 30}, {4, 5, 6}};
    LayoutBox row[] = {{{}, {1, 2, 3}}};
    const Vec3 origin = FrameLayoutGroup::GetFrameOrigin(frame, Z, X);
    EXPECT_EQ(origin, (Vec3{14, 0, 24}));
    row[0].center = FrameLayoutGroup::GetFrameOriginCursor(origin, row[0], Z, X);
    EXPECT_EQ(row[0].center, (Vec3{13, 0, 27}));
    FrameLayoutGroup::ApplyRowAlignment(LayoutAlignment::End, row, Z, frame);
    EXPECT_EQ(row[0].center, (Vec3{13, 0, 33}));
}

TEST(SpriteMaskFitter, CoversTheLongerSideOfItsMask) {
    TestApp app;
    app.OpenText(R"(
door:
    opening: size=600,300 position=50,20
    view:
        Picture sprite=junior/combination/ingredients/apple
        SpriteMaskFitter mask=opening)");
    const Rect view = app.Find("view")->Bounds();
    EXPECT_NEAR(view.Size().x, 600, 0.01);
    EXPECT_NEAR((view.Centre() - Vec2{50, 20}).Length(), 0, 0.01);
}

}  // namespace
}  // namespace Kelmo::Junior
