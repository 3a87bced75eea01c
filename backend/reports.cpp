// What the app tells about itself.
#include "backend/answers.h"

#include <iostream>

namespace Backend {

Reply Check(Visit&) { return Give({{"ok", 1}}); }  // whether the network is there
Reply TakeReport(Visit&) { return Give({{"ok", 1}}); }  // nobody evaluates them here

Reply TakeException(Visit& visit) {
    const Json report = Json::parse(visit.request.body, nullptr, false);
    if (!report.is_object()) return Refuse(400, "no_report", "This is no report.");
    const std::string error = report.value("error", Json()).dump(-1, ' ', true, Json::error_handler_t::replace);
    std::cerr << "The app reports " << error.substr(0, 500) << '\n';
    return Give({{"ok", 1}});
}

}  // namespace Backend
