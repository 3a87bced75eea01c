#include "engine/files/files.h"
#include "testing/temp_folder.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>

#include <fstream>

namespace Engine {
namespace {

struct FilesTest : testing::Test {
    const TempFolder temporary;
    const std::filesystem::path folder = temporary.path;
};

TEST_F(FilesTest, AFileIsReplacedAsAWhole) {
    const std::string bytes("a\0\n", 3);
    EXPECT_EQ(ReadFile(folder / "deep/picture"), std::nullopt);
    EXPECT_EQ(WriteFile(folder / "deep/picture", "an older and longer one"), Saved::Yes);
    EXPECT_EQ(WriteFile(folder / "deep/picture", bytes), Saved::Yes);
    EXPECT_EQ(ReadFile(folder / "deep/picture"), bytes);
    EXPECT_EQ(FilesByLastAccess(folder / "deep"), std::vector<std::string>{"picture"});
    EXPECT_EQ(WriteFile(folder / "empty", ""), Saved::Yes);
    EXPECT_EQ(ReadFile(folder / "empty"), "");
    EXPECT_EQ(ReadFile(folder / "deep"), std::nullopt);
}

TEST_F(FilesTest, AFailedWriteKeepsTheOldFileAndSaysWhy) {
    WriteFile(folder / "answers", "old");
    std::filesystem::create_symlink("/dev/full", folder / "answers.part");
    EXPECT_EQ(WriteFile(folder / "answers", "new"), Saved::DiskFull);
    EXPECT_EQ(ReadFile(folder / "answers"), "old");
    EXPECT_EQ(FilesByLastAccess(folder), std::vector<std::string>{"answers"});
    EXPECT_EQ(WriteFile(folder / "answers/below-a-file", "new"), Saved::No);
}

TEST_F(FilesTest, FilesAreListedByTheirLastAccess) {
    std::filesystem::create_directories(folder / "not a file");
    for (const auto& [name, seconds] : {std::pair("second", 20), {"third", 30}, {"first", 10}}) {
        std::ofstream(folder / name) << name;
        const timespec times[] = {{seconds, 0}, {100 - seconds, 0}};
        utimensat(AT_FDCWD, (folder / name).c_str(), times, 0);
    }
    EXPECT_EQ(FilesByLastAccess(folder), (std::vector<std::string>{"first", "second", "third"}));
    EXPECT_TRUE(FilesByLastAccess(folder / "nowhere").empty());
}

}  // namespace
}  // namespace Engine
