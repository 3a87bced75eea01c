#include "backend/server/visit.h"

#include "backend/server/service.h"

#include <algorithm>

namespace Backend {

Visit::Visit(Service& service, const Request& request, const School& school)
    : settings(service.settings),
      schools(service.schools),
      database(service.database),
      clock(service.clock),
      request(request),
      school(&school),
      service(service) {}

std::string Visit::Name() const {
    std::string whole;
    for (const std::string& name : names) whole += (whole.empty() ? "" : "/") + name;
    return whole;
}

const School& Visit::SchoolOf(const Account& user) const {
    const auto found = std::ranges::find(schools, user.language, &School::language);
    if (found == schools.end()) throw NoSchool("There is no content in the language " + user.language + ".");
    return *found;
}

std::string Visit::Picture(const std::string& name) const {
    return request.address + "/art/" + ArtFile(name) + VersionOf(name);
}

// Devices keep a picture by its address, and would never fetch the one that takes its place.
std::string Visit::VersionOf(const std::string& picture) const {
    std::error_code isMissing;
    const auto drawn = std::filesystem::last_write_time(settings.art / ArtFile(picture), isMissing);
    if (isMissing) return "";
    const auto time = std::chrono::file_clock::to_sys(drawn).time_since_epoch();
    return "?" + std::to_string(std::chrono::floor<std::chrono::seconds>(time).count());
}

static Json Unasked(const std::string& href, Json node) {
    const std::string version = std::to_string(std::hash<std::string>()(Engine::ToText(node)));
    return {{"href", href}, {"last_modified", version}, {"data", std::move(node)}};
}

void Visit::SendAhead(const std::string& href, Json node) { sentAhead.push_back(Unasked(href, std::move(node))); }

static Json PreFetched(Json nodes) {
    return {{"type", "PreFetchedData"}, {"_pre_fetched_data_", std::move(nodes)}};
}

void Visit::PushWhatIsSentAhead() { Push(account.id, PreFetched(sentAhead)); }

void Visit::PushAhead(int to, const std::string& href, Json node) {
    Push(to, PreFetched(Json::array({Unasked(href, std::move(node))})));
}

void Visit::Push(int to, Json pushed) { PushToAll({to}, std::move(pushed)); }

void Visit::PushToAll(std::vector<int> to, Json pushed) {
    if (to.empty()) return;
    OnCommit([&service = service, to = std::move(to), pushed = std::move(pushed)] { service.PushInTurn(to, pushed); });
}

bool Visit::CanReach(int to) const { return service.pushSink && service.pushSink->Reaches(to); }

void Visit::After(Duration delay, std::function<void(Visit&)> call) {
    const auto visitAgain = [&service = service, address = request.address, school = school, id = account.id,
                             call = std::move(call)] { service.Call(address, *school, id, call); };
    OnCommit([&clock = service.clock, delay, visitAgain] { clock.After(delay, visitAgain); });
}

void Visit::OnCommit(std::function<void()> call) { onCommit.push_back(std::move(call)); }

void Visit::Announce(std::type_index type, const void* event) {
    for (const Feature& feature : service.site.features)
        for (const Listener& listener : feature.listeners)
            if (listener.event == type) listener.hear(*this, event);
}

std::any& Visit::MemoryOf(std::type_index type) { return service.memory[type]; }

}  // namespace Backend
