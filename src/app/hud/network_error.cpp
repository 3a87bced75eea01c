#include "app/hud/network_error.h"
#include "engine/objects/unicode.h"

namespace Kelmo {

NetworkError::NetworkError(int code, bool hasReply, const ErrorLite* error, const Babel& babel)
    : title(code == 0 ? babel.GetText("No internet") : babel.GetText("Oh, that went wrong")) {
    if (code == 0) {
        text = babel.GetText("NETWORK_CONNECTION_LOST");
        message = "Network connection issue";
    } else if (code == 500) {
        text = babel.GetText("NETWORK_500_ERROR");
        message = error ? error->message : hasReply ? "InternalServer exception" : "Error could not be identified";
        mayHelpToRetry = error ? error->type == "DatabaseError" : !hasReply;
    } else if (code >= 502 && code <= 504) {
        message = babel.GetText("NETWORK_501_ERROR");
        const std::string word = babel.GetText("ERROR_CODE");  // with a blank, for where the number follows at once
        text = FormatText("{0} {1} : {2}", message, Trim(word), code);
    } else {
        const bool hasAdvice = error && !error->action_cta.empty();
        text = hasAdvice
                   ? error->message
                   : babel.GetText("NETWORK_UNEXPECTED_ERROR") + babel.GetText("ERROR_CODE") + std::to_string(code);
        message = text;
        mayHelpToRetry = code != 400;
    }
}

}  // namespace Kelmo
