#include "engine/http/http.h"
#include "testing/temp_folder.h"

#include <gtest/gtest.h>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <csignal>
#include <thread>

namespace Backend {
namespace {

struct ProgramTest : testing::Test {
    void Start(const std::string& options) {
        const std::string command = "\"" PROGRAM_FOLDER "/backend\" --port 0 --data " + folder.path + options;
        program = popen((command + " & echo $!; wait $!").c_str(), "r");
        EXPECT_EQ(std::fscanf(program, "%d %99s", &process, address), 2);
        EXPECT_TRUE(std::string(address).starts_with("http://127.0.0.1:")) << address;
    }

    const Engine::TempFolder folder;
    std::FILE* program = nullptr;
    int process = 0;
    char address[100] = "";
};

TEST_F(ProgramTest, TellsItsAddressAndEndsWhenAsked) {
    Start("");
    kill(process, SIGTERM);
    EXPECT_EQ(pclose(program), 0);
}

TEST_F(ProgramTest, SaysItsNameByWhichRunKnowsItFromTheServersOfOtherUsers) {
    Start(" --name Kelmo-7");
    const auto http = Engine::MakeHttp();
    std::optional<Engine::HttpReply> reply;
    http->Send({.url = address + std::string("/check")}, [&](Engine::HttpReply given) { reply = std::move(given); });
    while (!reply) {
        http->Wait(10);
        http->Deliver();
    }
    EXPECT_EQ(reply->Header("Server"), "Kelmo-7");
    kill(process, SIGTERM);
    pclose(program);
}

TEST_F(ProgramTest, EndsWithTheLastApp) {
    const std::string file = folder.path + "/lock";
    const int apps[] = {open(file.c_str(), O_CREAT | O_CLOEXEC, 0600), open(file.c_str(), O_CLOEXEC)};
    for (const int app : apps) flock(app, LOCK_SH);
    Start(" --while-locked " + file);
    close(apps[0]);
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    EXPECT_EQ(kill(process, 0), 0);
    close(apps[1]);
    EXPECT_EQ(pclose(program), 0);
}

TEST(ContentTest, TheCheckerFindsNoFault) {
    EXPECT_EQ(std::system("python3 backend/content/check.py >/dev/null"), 0);
}

}  // namespace
}  // namespace Backend
