#include "backend/accounts/socket.h"

#include "backend/accounts/keys.h"

namespace Backend {

static Json WithBuilds(Json node) {
    constexpr int build = 4283;  // of the app; never above its own, or it asks for an update
    for (const char* key :
         {"android_latest_build", "android_min_allowed_build", "ios_latest_build", "ios_min_allowed_build"})
        node[key] = build;
    return node;
}

Reply Init(Visit& visit) {
    Json locales = Json::object();
    for (const School& school : visit.schools) locales[school.locale] = true;
    return Give(WithBuilds({{"type", "Init"},
                            {"active_locales", locales},
                            {"about_label", ""},
                            {"about_url_demo", ""},
                            {"about_url_Tavik", ""},
                            {"support_email", ""},
                            {"usp_body", ""}}));
}

static Reply Greet(int account, Json greeting) {
    Reply reply = Give(Envelope(std::move(greeting)));
    reply.socketOf = account;
    return reply;
}

Reply OpenSocket(Visit& visit) {
    const auto account = FindBearer(visit, visit.names[0]);
    if (!account) return Greet(0, {{"type", "Unauthorized"}});
    const int grade = visit.SchoolOf(*account).GradeOf(account->grade).id;  // any other than in "me" logs the child out
    return Greet(account->id,
                 {{"type", "WssWelcome"},
                  {"me", {{"id", std::to_string(account->id)}, {"grade_id", grade}}},
                  {"init", WithBuilds({{"prefetch_question_count", 12}, {"collect_metric_data_b10", true}})}});
}

Reply Pong(Visit& visit) {
    const Json ping = visit.message.value("msg", Json::object());
    return ping.is_object() ? Give({{"type", "WSS_Pong"}, {"id", ping.value("id", Json())}}) : Reply();
}

}  // namespace Backend
