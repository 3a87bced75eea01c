/*
 * Takes what the app sends about itself and answers with a plain ok; only exceptions are looked
 * into, and go to the error log.
 */
#include "backend/reports/reports.h"

#include "engine/objects/parse_json.h"

#include <iostream>

namespace Backend {

static Reply Acknowledge(Visit&) { return Give({{"ok", 1}}); }  // nobody evaluates reports here

static Reply TakeException(Visit& visit) {
    const Json report = Engine::ParseJson(visit.request.body);
    if (!report.is_object()) return Refuse(400, "no_report", "This is no report.");
    // Without an error this is null. Escaping to ASCII keeps it on one line and lets the cut at
    // 500 split no character; bytes that are not valid UTF-8 are replaced, where dump would
    // otherwise throw.
    const std::string error = report.value("error", Json()).dump(-1, ' ', true, Json::error_handler_t::replace);
    std::cerr << "The app reports " << error.substr(0, 500) << '\n';
    return Acknowledge(visit);
}

Feature ReportsFeature() {
    return {.name = "reports",
            .addresses = {
                {"GET", "/check", For::Anybody, Acknowledge},  // whether the network is there
                {"POST", "/v3/events", For::App, Acknowledge},
                {"POST", "/v3/metrics", For::App, Acknowledge},
                {"POST", "/v3/exceptions", For::App, TakeException},
                {"POST", "/v3/push-token", For::User, Acknowledge},
            }};
}

}  // namespace Backend
