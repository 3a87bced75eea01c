#include "backend/accounts/passwords.h"
#include "backend/features.h"
#include "backend/school/reading.h"
#include "backend/server/server.h"
#include "backend/server/service.h"

#include <CLI/CLI.hpp>

#include <fcntl.h>
#include <malloc.h>
#include <sys/file.h>
#include <unistd.h>

#include <csignal>
#include <iostream>
#include <thread>

// The way back in for parents, since no mail is sent. The server may run meanwhile.
static int AskForPassword(const Backend::Settings& settings, const std::string& username) {
    std::cout << "New password for " << username << ": " << std::flush;
    std::string password;
    std::getline(std::cin, password);
    const bool isDone = Backend::ReplacePassword(settings, username, password);
    std::cout << (isDone ? "It is stored.\n"
                         : "There is no such account, or this is too short for a password. A child of school.json has "
                           "an account from its first login on; until then, the password in that file counts.\n");
    return isDone ? 0 : 1;
}

// Each app holds the lock for as long as it runs. Then this program has it until its very end, for which the next app
// waits before it starts another server.
static void EndWhenUnlocked(const std::string& file) {
    std::thread([lock = open(file.c_str(), O_RDWR | O_CLOEXEC)] {
        flock(lock, LOCK_EX);
        kill(getpid(), SIGTERM);
    }).detach();
}

int main(int count, char** arguments) {
    CLI::App options("The server behind Kelmo, for this machine only.", "backend");
    unsigned short port = 8090;
    std::string name = "Kelmo";
    Backend::Settings settings(SOURCE_FOLDER "/build/data", SOURCE_FOLDER);
    options.add_option("--port", port, "Port to listen on; 0 takes a free one")->capture_default_str();
    options.add_option("--name", name, "Said in each reply, since other users may have a server, too")
        ->capture_default_str();
    options.add_option("--data", settings.data, "Folder of its own, for accounts, progress and speech")
        ->capture_default_str();
    options.add_option("--oldest-build", settings.oldestBuild, "Older apps have to update")->capture_default_str();
    options.add_option("--latest-build", settings.latestBuild, "Older apps may update")->capture_default_str();
    options.add_flag("--store", settings.hasStore, "The app is in a store: ask those who play often for stars");
    options.add_flag("--misbehave", settings.takesOrders, "Let tests order faults at /misbehave; see server/faults.h");
    options.add_option("--developers", settings.developers, "Users who may open the debug window")->delimiter(',');
    std::string lock;
    options.add_option("--while-locked", lock, "End once no other program has this file locked")
        ->check(CLI::ExistingFile);
    std::string forgetful;
    options.add_option("--new-password", forgetful, "Read a new password for this user from the terminal, and end");
    CLI11_PARSE(options, count, arguments);
    settings.isForDevelopers = !settings.developers.empty();

    mallopt(M_MMAP_THRESHOLD, 1 << 20);  // so that the 16 MB for a password's digest go back to the system at once

    sigset_t endings;
    sigemptyset(&endings);
    sigaddset(&endings, SIGINT);
    sigaddset(&endings, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);  // so that every thread leaves them to this one
    try {
        std::filesystem::create_directories(settings.data);
        if (!forgetful.empty()) return AskForPassword(settings, forgetful);
        const std::vector<Backend::School> schools = Backend::ReadSchools(settings.content, settings.art);
        Backend::Service service(settings, schools, Backend::WholeSite());
        Backend::Server server(service, port, name);
        std::cout << "http://127.0.0.1:" << server.Port() << std::endl;
        if (!lock.empty()) EndWhenUnlocked(lock);
        int ending = 0;
        sigwait(&endings, &ending);
    } catch (const std::exception& error) {
        std::cerr << "backend: " << error.what() << '\n';
        return 1;
    }
}
