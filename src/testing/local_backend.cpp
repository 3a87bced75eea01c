#include "testing/local_backend.h"
#include "backend/socket.h"

namespace Kelmo {

static std::filesystem::path MakeFolder() {
    std::string name = std::filesystem::temp_directory_path() / "kelmo-backend-XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("no folder " + name);
    return name;
}

LocalBackend::LocalBackend() : settings(MakeFolder(), SOURCE_FOLDER) { Start(); }

LocalBackend::~LocalBackend() {
    Stop();
    std::filesystem::remove_all(settings.data);
}

void LocalBackend::Push(const std::string& userId, const Backend::Json& message) {
    server->Send({userId, Backend::Envelope(message)});
}

void LocalBackend::Stop() {
    server.reset();
    service.reset();
}

void LocalBackend::Start() {
    const int port = address.empty() ? 0 : std::stoi(address.substr(address.rfind(':') + 1));
    static const std::vector<Backend::School> schools = Backend::ReadSchools(settings.content);  // takes long without -O2
    service = std::make_unique<Backend::Service>(settings, schools);
    server = std::make_unique<Backend::Server>(*service, port);
    address = "http://127.0.0.1:" + std::to_string(server->Port());
}

}  // namespace Kelmo
