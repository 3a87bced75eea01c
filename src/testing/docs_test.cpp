#include "engine/files/files.h"

#include <gtest/gtest.h>

#include <regex>

namespace Kelmo {
namespace {

std::vector<std::string> Matches(const std::string& file, const char* pattern) {
    const std::string text = Engine::ReadFile(SOURCE_FOLDER "/" + file).value();
    const std::regex regex(pattern);
    std::vector<std::string> found;
    for (std::sregex_iterator match(text.begin(), text.end(), regex), end; match != end; ++match)
        found.push_back((*match)[1]);
    return found;
}

TEST(Docs, HaveAnEntryForEachFolder) {
    const std::vector<std::string> entries = Matches("docs/architecture.md", R"(\n- \*\*([a-z0-9_/]+)\*\* )");
    for (const auto& layer : std::filesystem::directory_iterator(SOURCE_FOLDER "/src")) {
        if (!layer.is_directory()) continue;
        const std::string list = "src/" + layer.path().filename().string() + "/CMakeLists.txt";
        for (const std::string& folder : Matches(list, R"(folder\((?:engine/)?([a-z0-9_/]+))"))
            EXPECT_EQ(std::ranges::count(entries, folder), 1) << folder;
    }
}

TEST(Docs, ListTheFoldersOfTheServerInTheOrderInWhichTheyUseEachOther) {
    const std::vector<std::string> order = Matches("docs/architecture.md", R"(\n- `([a-z]+)/`: )");
    for (const auto& entry : std::filesystem::recursive_directory_iterator(SOURCE_FOLDER "/backend")) {
        const std::string file = entry.path().lexically_relative(SOURCE_FOLDER);
        const std::string folder = entry.path().parent_path().filename();
        const bool isCode = file.ends_with(".h") || file.ends_with(".cpp");
        if (!isCode || file.ends_with("_test.cpp") || folder == "backend") continue;
        const auto user = std::ranges::find(order, folder);
        EXPECT_NE(user, order.end()) << folder;
        for (const std::string& used : Matches(file, R"(#include "backend/([a-z]+)/)"))
            EXPECT_TRUE(std::ranges::find(order, used) <= user)
                << file << " uses " << used << ", which is listed below it";
    }
}

TEST(Docs, NameFilesThatExist) {
    for (const std::string& file : Matches("docs/patterns.md", R"(`((?!build)[a-z0-9_/]+/[a-z0-9_]+\.[a-z]+)`)"))
        EXPECT_TRUE(std::filesystem::exists(SOURCE_FOLDER "/src/" + file) ||
                    std::filesystem::exists(SOURCE_FOLDER "/" + file)) << file;
}

}  // namespace
}  // namespace Kelmo
