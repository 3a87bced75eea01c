#include "engine/files/files.h"
#include "engine/models/figure.h"
#include "engine/models/model_instance.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

#include <random>

namespace Kelmo {
namespace {

// A cart with a wheel, which is one triangle, and a clip that lifts the wheel by 2 in a second.
const Json cart = Json::parse(R"({
    "asset": {"version": "2.0"},
    "nodes": [{"name": "wheel", "translation": [1, 2, 3], "rotation": [0, 0.7071, 0, 0.7071], "mesh": 0,
               "extras": {"collider": {"box": [1, 2, 3]}}},
              {"name": "cart", "children": [0]}],
    "meshes": [{"primitives": [{"attributes": {"POSITION": 0}, "indices": 1}]}],
    "animations": [{"name": "Lift", "samplers": [{"input": 2, "output": 3}],
                    "channels": [{"sampler": 0, "target": {"node": 0, "path": "translation"}}]}],
    "accessors": [{"bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3"},
                  {"bufferView": 0, "byteOffset": 44, "componentType": 5121, "count": 3, "type": "SCALAR"},
                  {"bufferView": 0, "byteOffset": 36, "componentType": 5126, "count": 2, "type": "SCALAR"},
                  {"bufferView": 0, "componentType": 5126, "count": 2, "type": "VEC3"}],
    "bufferViews": [{"buffer": 0, "byteLength": 48}],
    "buffers": [{"byteLength": 48}]})");

std::string Chunk(std::string_view type, std::string bytes) {
    bytes.resize((bytes.size() + 3) / 4 * 4, ' ');
    const auto length = static_cast<std::uint32_t>(bytes.size());
    return std::string(reinterpret_cast<const char*>(&length), 4).append(type) + bytes;
}

std::string FileOf(const std::string& json) {
    const float numbers[] = {0, 0, 0, 0, 2, 0, 1, 0, 0, 0, 1};
    const std::string bytes = std::string(reinterpret_cast<const char*>(numbers), sizeof numbers) + '\0' + "\1\2\7";
    const std::string chunks = Chunk("JSON", json) + Chunk({"BIN", 4}, bytes);
    const std::uint32_t header[] = {2, static_cast<std::uint32_t>(12 + chunks.size())};
    return "glTF" + std::string(reinterpret_cast<const char*>(header), sizeof header) + chunks;
}

std::string FaultOf(const std::string& file) try {
    ReadModel(file);
    return "none";
} catch (const std::invalid_argument& error) {
    return error.what();
}

TEST(Models, BecomeNamedNodesInTheEnginesAxes) {
    TestApp app;
    const auto model = std::make_shared<const Model3D>(ReadModel(FileOf(cart.dump())));
    Node& made = ModelInstance::Instantiate(model, "cart", app.stage.Root());
    const Ref<Node> wheel = made.Find("wheel");
    EXPECT_EQ(wheel->LocalPosition(), (Vec3{-1, 2, 3}));
    EXPECT_NEAR(wheel->rotation.y, -90, 0.01);
    EXPECT_EQ(wheel->Get<ModelInstance>()->submeshes.at(0).mesh->bounds.min, (Vec3{-1, 0, 0}));
    EXPECT_EQ(wheel->Get<ModelInstance>()->Extras()["collider"]["box"][2], 3);
    EXPECT_THROW(ModelInstance::Instantiate(model, "horse", made), std::invalid_argument);
}

TEST(Models, AreRefusedWithTheReasonWhenTheyAreBad) {
    static constexpr std::tuple<const char*, const char*, const char*> cases[] = {
        {"/accessors/1/byteOffset", "45", "a triangle has a vertex that is not there"},
        {"/accessors/1/count", "2", "the last triangle lacks a corner"},
        {"/accessors/0/count", "4611686018427387904", "accessor 0 reaches beyond its buffer"},
        {"/accessors/0/byteOffset", "16", "accessor 0 reaches beyond its buffer"},
        {"/accessors/0/type", R"("VEC2")", "accessor 0 is of the wrong type"},
        {"/accessors/2/count", "1", "the keys of a clip do not fit their times"},
        {"/bufferViews/0/byteOffset", "18446744073709551600", "accessor 0 reaches beyond its buffer"},
        {"/meshes/0/primitives/0/attributes/NORMAL", "3", "NORMAL has another number of vertices"},
        {"/meshes/0/primitives/0/attributes/POSITION", "9", "there is no accessor 9"},
        {"/nodes/0/children", "[1]", "a node is its own ancestor"},
        {"/nodes/1/children", "[0, 0]", "a node has two parents"},
        {"/nodes/0/skin", "0", "there is no skin 0"},
        {"/nodes/0/scale", "[1e30, 1, 1]", "a place or a colour makes no sense"},
        {"/animations/0/channels/0/target/node", "7", "there is no node 7"},
        {"/buffers/0/uri", R"("/etc/passwd")", "it is no proper glTF"},
    };
    for (const auto& [path, value, fault] : cases) {
        Json bad = cart;
        bad[Json::json_pointer(path)] = Json::parse(value);
        EXPECT_EQ(FaultOf(FileOf(bad.dump())).find(fault), 0) << path << ": " << FaultOf(FileOf(bad.dump()));
    }
    EXPECT_EQ(FaultOf(FileOf(R"({"extras": )" + std::string(200'000, '['))), "it is nested too deeply");
    const std::string whole = FileOf(cart.dump());
    for (std::size_t length = 0; length < whole.size(); ++length) EXPECT_NE(FaultOf(whole.substr(0, length)), "none");
}

// Worth most under the sanitizers. Digits and numbers are what a file's JSON survives a change of.
TEST(Models, AreReadOrRefusedWhateverHasChangedInThem) {
    const std::string frog = ReadFile(SOURCE_FOLDER "/assets/models/Essentials/Avatars/frog.glb").value();
    const Json values = Json::parse(R"([-1, 0, 1, 2, 5121, 5125, 2147483647, 1e300, null, "MAT4", [], {}, [0, 1]])");
    const Json leaves = cart.flatten();
    std::mt19937 chance(1);
    const auto changedCart = [&] {
        Json changed = cart;
        Json::json_pointer path(std::next(leaves.begin(), chance() % leaves.size()).key());
        changed[chance() % 4 ? path : path.parent_pointer()] = values[chance() % values.size()];
        std::string file = FileOf(changed.dump());
        if (chance() % 4 == 0) file[chance() % file.size()] = static_cast<char>(chance());
        return file;
    };
    const auto changedFrog = [&] {
        std::string file = frog;
        for (int i = 0; i < 3; ++i) file[file.find_first_of("0123456789", chance() % 3500)] = '0' + chance() % 10;
        return file;
    };

    TestApp app;
    Figure& figure = app.stage.Root().Add<Figure>();
    int refused = 0;
    constexpr int tries = 3000;
    for (int i = 0; i < tries; ++i) try {
        figure.SetModel(std::make_shared<const Model3D>(ReadModel(i % 10 ? changedCart() : changedFrog())), nullptr);
        figure.SetTime(figure.Play("Lift") / 2);
        figure.Joints();
    } catch (const std::invalid_argument&) {
        ++refused;
    }
    EXPECT_GT(refused, tries / 10);
    EXPECT_LT(refused, tries * 9 / 10) << "many get as far as being posed";
}

TEST(Models, AreSharedWhileHeldAndStayInTheirFolder) {
    TestApp app;
    Models& models = app.stage.Shared<Models>();
    const std::string frog = "Essentials/Avatars/frog";
    ModelHandle held = models.Find(frog);
    EXPECT_EQ(models.Find(frog), held);
    held = nullptr;
    EXPECT_FALSE(models.IsInMemory(frog));
    EXPECT_THROW(models.Find("../models/" + frog), std::invalid_argument);
}

TEST(Figure, FadesFromClipToClipButChangesItsFaceAtOnce) {
    TestApp app;
    Figure& figure = *app.OpenText("figure:\n    Figure model=Essentials/Avatars/owl clips=Essentials/avatar-clips")
                          ->Get<Figure>();
    const auto sizeOf = [&](const char* joint) { return figure.PlaceOf(joint).Scale().x; };
    const auto headIn = [&](const char* clip, float time) {
        figure.Play(clip);
        figure.SetTime(time);
        return figure.PlaceOf("head").origin;
    };
    const Vec3 lying = headIn("SlideGroundLeft", 0.5f), standing = headIn("Idle0", 0);
    ASSERT_GT((lying - standing).Length(), 0.2f);
    figure.Play("SlideGroundLeft", 1);
    EXPECT_LT((figure.PlaceOf("head").origin - standing).Length(), 1e-4f);
    figure.SetTime(0.5f);
    EXPECT_GT((figure.PlaceOf("head").origin - standing).Length(), 0.05f);
    EXPECT_GT((figure.PlaceOf("head").origin - lying).Length(), 0.05f);

    headIn("Idle0", 0);
    figure.Play("Electrocute", 2);
    figure.SetTime(0.5f);
    EXPECT_LT(sizeOf("eyes-open"), 0.3f) << "they wait inside the skull";
    EXPECT_GT(std::max(sizeOf("eyes-dizzy"), sizeOf("eyes-shut")), 0.8f);
    EXPECT_EQ(figure.Play("Cartwheel"), 0);
}

}  // namespace
}  // namespace Kelmo
