#include "testing/local_backend.h"

#include "backend/features.h"
#include "backend/school/reading.h"
#include "backend/server/calendar.h"
#include "backend/server/chance.h"
#include "backend/server/clock.h"
#include "backend/server/server.h"
#include "backend/server/service.h"

namespace Kelmo {

std::chrono::system_clock::time_point TimeOfTests() {
    using namespace std::chrono;
    static const steady_clock::time_point start = steady_clock::now();
    return sys_days(2026y / December / 26) + 12h + (steady_clock::now() - start);
}

const std::vector<Backend::School>& SchoolsOfTests() {
    // Never freed: that would copy it for each process of a test.
    static const auto& schools =
        *new std::vector(Backend::ReadSchools(SOURCE_FOLDER "/backend/content", SOURCE_FOLDER "/assets/art"));
    return schools;
}

LocalBackend::LocalBackend()
    : settings(folder.path, SOURCE_FOLDER), site(std::make_unique<Backend::Site>(Backend::WholeSite())) {
    settings.clockStandsAt = TimeOfTests();
    Backend::Chance().seed(1);
    // Speaking takes long, too: what the server of one test has said is there for all others, also of later runs.
    std::filesystem::create_directories(SOURCE_FOLDER "/build/speech");
    std::filesystem::create_directory_symlink(SOURCE_FOLDER "/build/speech", settings.data / "speech");
    Start();
}

LocalBackend::~LocalBackend() { Stop(); }

void LocalBackend::Push(const std::string& userId, const Backend::Json& message) {
    service->Push(std::stoi(userId), message);
}

void LocalBackend::CutWebSockets(const std::string& userId) { server->CutWebSocketsOf(std::stoi(userId)); }

void LocalBackend::Misbehave(Backend::Fault fault) { service->Misbehave(std::move(fault)); }

void LocalBackend::Add(Backend::Feature feature) { site->features.push_back(std::move(feature)); }

void LocalBackend::Step(std::chrono::milliseconds duration) {
    *settings.clockStandsAt += duration;
    if (service) service->Step(duration);
}

void LocalBackend::StepTo(int weekday, int hour, const std::string& goal) {
    const auto now = settings.clockStandsAt.value();
    const Backend::Json& subjects = SchoolsOfTests().front().home.at("week goal").at("subjects in turn");
    const auto isWanted = [&](int day) {
        return Backend::WeekdayOf(day) == weekday && subjects.at(Backend::WeekOf(day) % subjects.size()) == goal;
    };
    int day = Backend::Clock(now).Today() + 1;
    while (!isWanted(day)) ++day;
    Step(std::chrono::ceil<std::chrono::milliseconds>(
        std::chrono::system_clock::from_time_t(Backend::TimeOf(day, hour)) - now));
}

void LocalBackend::Stop() {
    server.reset();
    service.reset();
}

void LocalBackend::Start() {
    const int port = address.empty() ? 0 : std::stoi(address.substr(address.rfind(':') + 1));
    service = std::make_unique<Backend::Service>(settings, SchoolsOfTests(), *site);
    server = std::make_unique<Backend::Server>(*service, port);
    address = "http://127.0.0.1:" + std::to_string(server->Port());
}

}  // namespace Kelmo
