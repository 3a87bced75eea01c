#include "backend/socket.h"

#include "backend/accounts.h"
#include "backend/answers.h"

#include <atomic>

namespace Backend {

std::string Envelope(const Json& message) {
    static std::atomic<int> number = 0;
    return Json{{"msg", message}, {"ack", ++number}}.dump();
}

Reply OpenSocket(Visit& visit) {
    const auto account = visit.store.Owner(Store::Key::Access, visit.names[0]);
    if (!account) return {.body = Envelope({{"type", "Unauthorized"}}), .listener = "nobody"};
    const std::string id = std::to_string(account->id);
    const int grade = visit.SchoolOf(*account).GradeOf(account->grade).id;  // any other than in "me" logs the child out
    return {.body = Envelope({{"type", "WssWelcome"},
                              {"me", {{"id", id}, {"grade_id", grade}}},
                              {"init",
                               {{"android_latest_build", build},
                                {"android_min_allowed_build", build},
                                {"ios_latest_build", build},
                                {"ios_min_allowed_build", build},
                                {"prefetch_question_count", 12},
                                {"collect_metric_data_b10", true}}}}),
            .listener = id};
}

std::string Hear(const std::string& text) {
    const Json said = Json::parse(text, nullptr, false);
    if (!said.is_object() || said.value("node_id", Json()) != "/ping") return {};
    const Json message = said.value("msg", Json::object());
    return message.is_object() ? Envelope({{"type", "WSS_Pong"}, {"id", message.value("id", Json())}}) : "";
}

}  // namespace Backend
