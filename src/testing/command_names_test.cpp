#include "engine/files/files.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

namespace Kelmo {
namespace {

// With a file that has each.
std::map<std::string, std::string> CommandsIn(const char* folder, const std::set<std::string>& kindsOfFiles) {
    std::map<std::string, std::string> commands;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(SOURCE_FOLDER "/" + std::string(folder))) {
        const std::string file = entry.path();
        if (!kindsOfFiles.contains(entry.path().extension()) || file.ends_with("_test.cpp")) continue;
        const std::string text = Engine::ReadFile(file).value();
        for (std::size_t begin = 0, end = 0; (begin = text.find("cmd://", end)) != text.npos;) {
            end = std::min(text.find_first_of("\" ,;\n", begin), text.size());
            commands.emplace(text.substr(begin, end - begin), file);
        }
    }
    return commands;
}

TEST(Commands, AreKnownToTheCodeWhereverTemplatesDataOrTheServerNameThem) {
    const std::set<std::string> code{".h", ".cpp"}, texts{".ui", ".anim", ".json"};
    const auto known = CommandsIn("src", code);
    auto named = CommandsIn("src", texts);
    for (const char* folder : {"data", "backend"}) named.merge(CommandsIn(folder, texts));
    named.merge(CommandsIn("backend", code));
    named.erase("cmd://…");  // a hint for typing
    for (const auto& [command, file] : named) EXPECT_TRUE(known.contains(command)) << file << " has " << command;
}

}  // namespace
}  // namespace Kelmo
