#include "testing/temp_folder.h"

#include <gtest/gtest.h>

#include <csignal>

namespace Backend {
namespace {

TEST(ProgramTest, TellsItsAddressAndEndsWhenAsked) {
    const Engine::TempFolder folder;
    std::FILE* const program =
        popen((PROGRAM_FOLDER "/backend" " --port 0 --data " + folder.path + " & echo $!; wait $!").c_str(), "r");
    char address[100] = "";
    int process = 0;
    EXPECT_EQ(std::fscanf(program, "%d %99s", &process, address), 2);
    EXPECT_TRUE(std::string(address).starts_with("http://127.0.0.1:")) << address;
    kill(process, SIGTERM);
    EXPECT_EQ(pclose(program), 0);
}

TEST(ContentTest, TheCheckerFindsNoFault) {
    EXPECT_EQ(std::system("python3 " SOURCE_FOLDER "/backend/content/check.py >/dev/null"), 0);
}

}  // namespace
}  // namespace Backend
