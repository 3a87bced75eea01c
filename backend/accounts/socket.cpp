#include "backend/accounts/socket.h"

#include "backend/accounts/keys.h"

namespace Backend {

static Json WithBuilds(const Settings& settings, Json node) {
    for (const std::string platform : {"android", "ios"}) {
        node[platform + "_min_allowed_build"] = settings.oldestBuild;
        node[platform + "_latest_build"] = std::max(settings.latestBuild, settings.oldestBuild);
    }
    return node;
}

Reply Init(Visit& visit) {
    Json locales = Json::object();
    for (const School& school : visit.schools) locales[school.locale] = true;
    const Json init{{"type", "Init"},
                    {"active_locales", locales},
                    {"about_label", ""},
                    {"about_url_demo", ""},
                    {"about_url_Tavik", ""},
                    {"support_email", ""},
                    {"usp_body", ""}};
    return Give(WithBuilds(visit.settings, init));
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
    const Json init{{"prefetch_question_count", 12}, {"collect_metric_data_b10", true}};
    return Greet(account->id,
                 {{"type", "WssWelcome"},
                  {"me", {{"id", std::to_string(account->id)}, {"grade_id", grade}}},
                  {"init", WithBuilds(visit.settings, init)}});
}

Reply Pong(Visit& visit) {
    const Json ping = visit.message.value("msg", Json::object());
    return ping.is_object() ? Give({{"type", "WSS_Pong"}, {"id", ping.value("id", Json())}}) : Reply();
}

}  // namespace Backend
