#include "backend/development/development.h"

#include "engine/files/files.h"
#include "engine/objects/parse_json.h"
#include "tools/test_data/data_folder.h"

namespace Backend {

namespace {

// What a test scene has told over its websocket since it connected.
struct TestRun {
    std::string suite, testCase;
    int cases = 0;
    std::vector<std::string> failures;
    bool isDone = false;
};

Kelmo::TDD::DataFolder DataOf(const Visit& visit) {
    return {visit.settings.testData, visit.request.address + "/m0ck/"};
}

Reply TestData(Visit& visit) {
    const auto answer = DataOf(visit).Get("/m0ck/" + visit.Name());
    if (answer.status != 200) return Refuse(answer.status, "not_found", "There is no such file.");
    return {.type = answer.contentType, .body = answer.body};
}

// Load for the network tests: the number is hundredths of a second.
Reply Sleep(Visit& visit) {
    const int length = std::clamp(std::atoi(visit.names[0].c_str()), 0, 9);
    return {.node = Json{{"id", visit.form["id"]}}, .delay = std::chrono::milliseconds(10 * length)};
}

Reply OpenLink(Visit& visit) {
    visit.Memory<TestRun>() = {};
    return {.body = "{}", .socketOf = anonymousSocket};
}

Reply HearLink(Visit& visit) {
    TestRun& run = visit.Memory<TestRun>();
    const auto text = [&](std::string_view key) { return Engine::ValueAt<std::string>(visit.message, key); };
    const auto fail = [&](const std::string& why) {
        run.failures.push_back(run.suite + "." + run.testCase + ": " + why);
    };

    const std::string type = text("type");
    if (type == "TestSuite_Selected") run.suite = text("name"), run.testCase.clear();
    if (type == "TestCase_Selected") run.testCase = text("name");
    if (type == "TestCase_Ended") ++run.cases;
    if (type == "TestCase_Exception") fail(text("condition"));
    if (type == "TestCase_Assert" && !Engine::ValueAt(visit.message, "success", false)) fail(text("msg"));
    if (type == "TestSuite_AllDone") run.isDone = true;
    return {};
}

// What a server would push, from data/node.
Reply PushRecording(Visit& visit) {
    const auto recording = DataOf(visit).Get("/m0ck/node/" + visit.Name());
    if (recording.status != 200) return Refuse(recording.status, "not_found", "There is no such recording.");
    return {.body = recording.body, .socketOf = anonymousSocket};
}

Reply TestReport(Visit& visit) {
    const TestRun& run = visit.Memory<TestRun>();
    return Give({{"is_done", run.isDone}, {"cases", run.cases}, {"failures", run.failures}});
}

// The accounts that come with the content, never those that people have opened. Both environments have the same.
Reply DebugAccounts(Visit& visit) {
    const auto school = std::ranges::find(visit.schools, visit.form["country"], &School::language);
    Json accounts = Json::array();
    if (school == visit.schools.end()) return {.body = Engine::ToText(accounts)};

    const auto read = [&](const char* file) {
        return Engine::ParseJson(Engine::ReadFile(visit.settings.content / school->language / file).value());
    };
    const auto add = [&](const Json& person, const char* type, const std::string& description) {
        accounts.push_back({{"username", person.at("username")}, {"type", type}, {"description", description}});
    };
    const Json children = read("school.json").at("children"), parent = read("parents.json").at("parent");
    for (const Json& child : children)
        add(child, "student", Engine::FormatText("{0}, grade {1}", child.value("name", ""), child.value("grade", 0)));
    add(parent, "parent", parent.value("name", ""));
    return {.body = Engine::ToText(accounts)};
}

Reply ExampleModel(Visit& visit) {
    const auto answer = DataOf(visit).Get("/m0ck/examples/" + visit.form["href_type"]);
    if (answer.status != 200) return {.type = "text/plain", .body = "Screen not found"};
    return {.body = answer.body};
}

template <Reply (*answer)(Visit&)>
Reply InDevelopment(Visit& visit) {
    if (!visit.settings.isForDevelopers) return Refuse(404, "not_found", "This server is not for developers.");
    return answer(visit);
}

}  // namespace

Feature DevelopmentFeature() {
    return {.name = "development",
            .addresses = {
                {"GET", "/m0ck/*/*", For::Anybody, InDevelopment<TestData>},
                {"GET", "/m0ck/*/*/*", For::Anybody, InDevelopment<TestData>},
                {"GET", "/m0ck/*/*/*/*", For::Anybody, InDevelopment<TestData>},
                {"GET", "/sleep/*", For::Anybody, InDevelopment<Sleep>},
                {"GET", "/test", For::Anybody, InDevelopment<OpenLink>},
                {"SOCKET", "/test", For::Anybody, InDevelopment<HearLink>},
                {"GET", "/v1/node/*", For::Anybody, InDevelopment<PushRecording>},
                {"GET", "/test/report", For::Anybody, InDevelopment<TestReport>},
                {"GET", "/debug/accounts", For::Anybody, InDevelopment<DebugAccounts>},
                {"GET", "/debug/examples", For::Anybody, InDevelopment<ExampleModel>},
            }};
}

}  // namespace Backend
