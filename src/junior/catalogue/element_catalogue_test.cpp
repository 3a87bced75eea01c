/*
 * Checks the catalogue on a test island: who descends from whom, that two elements of a kind share
 * no state, and how the portal in an area's JSON finds its theme. The last test goes through all
 * templates, looks up the files that their records name, puts the elements on a grid, shows their
 * states and removes them again.
 */
#include "junior/catalogue/element_catalogue.h"
#include "engine/sound/audio_clips.h"
#include "testing/test_island.h"

namespace Kelmo::Junior {

TEST(ElementCatalogue, AnElementIsAllThatItDescendsFromAndHasAModelOfItsOwn) {
    TestIsland island;
    const ElementModel& sparrow = *island.Elements().GetTemplateByElementId(EElementId::Sparrow)->model;
    for (const EElementId id : {EElementId::Sparrow, EElementId::Bird, EElementId::Creature})
        EXPECT_TRUE(sparrow.IsRelatedToOrIs(id)) << NameOf(id);
    EXPECT_FALSE(sparrow.IsRelatedToOrIs(EElementId::Object));
    EXPECT_FALSE(sparrow.IsRelatedToOrIs(EElementId::None));
    EXPECT_FALSE(island.Elements().GetTemplateByElementId(EElementId::Bird)) << "a group cannot be made";

    const auto one = island.Put(EElementId::Ball, 1, 0), other = island.Put(EElementId::Ball, 2, 0);
    // The ball is broken after both were made, so a shared model would show it in the other. The
    // one jump has to come from the record, because a bouncer starts with 0.
    one->Model().As<IBreakable>()->IsBroken = true;
    EXPECT_FALSE(other->Model().As<IBreakable>()->IsBroken);
    EXPECT_EQ(other->Model().As<IBouncer>()->Jumps, 1);
}

TEST(ElementCatalogue, ReadsThePortalOfAnAreaWhateverItsTheme) {
    // Capitals do not matter, and both an unknown word and a null end at grass.
    const std::pair<Json, EDoorTheme> cases[] = {{"Beach", EDoorTheme::beach},
                                                 {"pirate_beach", EDoorTheme::pirate_beach},
                                                 {"lava", EDoorTheme::grass},
                                                 {nullptr, EDoorTheme::grass}};
    for (const auto& [theme, wanted] : cases) {
        const Json area{{"element", {{"id", 99}, {"theme", theme}, {"next_world_href", {{"href", "/worlds/2"}}}}}};
        const auto portal = ValueAt<Ref<PortalModel>>(area, "element");
        EXPECT_EQ(portal->id, EElementId::ThemeDoor);
        EXPECT_EQ(portal->Theme(), wanted) << theme;
        EXPECT_EQ(portal->next_world_href->href, "/worlds/2");
    }
}

static void ExpectItsFilesToExist(Stage& stage, const Json& value, const std::string& key = "") {
    // The entries of an array keep the key of the array, so a name in a list is judged by the
    // field that holds the list. An object passes on the names of its own members.
    if (value.is_structured())
        for (const auto& [name, inner] : value.items())
            ExpectItsFilesToExist(stage, inner, value.is_array() ? key : name);
    if (!value.is_string()) return;
    const std::string name = value;
    if (key == "particles")
        EXPECT_EQ(std::ranges::count(stage.templates.Names(), name), 1) << name;
    else if (key.ends_with("Sprite") || key == "brokenState" || key == "silhouette_icon")
        EXPECT_NO_THROW(stage.Shared<Sprites>().Find(name));
    else if (key != "href" && name.find('/') != std::string::npos)
        EXPECT_TRUE(stage.Shared<AudioClips>().Find(name)) << name;
}

// Leaves a sheet of them all in build/pictures.
TEST(ElementCatalogue, EveryElementCanBeMadeDrawnAndRemoved) {
    TestIsland island;
    island.stage.screen.pixels = island.stage.screen.reference = {1920, 1200};
    island.camera->orthographicSize = 15;
    const Ref<ElementCatalogue> catalogue = ElementCatalogue::Of(island.stage);
    EXPECT_FALSE(catalogue->templates.empty());

    std::vector<TestIsland::Element> all;
    for (const ElementTemplate& entry : catalogue->templates) {
        ExpectItsFilesToExist(island.stage, entry.record);
        if (entry.model->id == EElementId::MainCharacter) continue;
        const int index = static_cast<int>(all.size());
        // Twelve to a row, and the whole-number division picks the row: index 13 is in column 1 of
        // row 1, at x = 3.9 - 21.5 = -17.6 and z = 18.5 - 6.3 = 12.2.
        const Vec3 place{static_cast<float>(index % 12) * 3.9f - 21.5f, 0,
                         18.5f - static_cast<float>(index / 12) * 6.3f};
        all.push_back(island.Elements().CreateElement(&entry, place));
        EXPECT_EQ(NameOf(all.back()->Model().id), entry.name);
        for (const auto& [state, picture] : all.back()->Look().Record().states) all.back()->Look().ShowState(state);
        all.back()->Look().ShowState("");
    }
    island.SavePicture("junior_elements");
    island.Wait(10);
    for (const auto& element : all) element->node->Destroy();
    island.Step();
    // The one that is left was not made by the loop above.
    EXPECT_EQ(island.Elements().AllActiveElements().size(), 1u);
}

}  // namespace Kelmo::Junior
