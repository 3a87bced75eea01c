// What the error dialog says of a failed request, and what the analytics hear of it.
#pragma once

#include "core/i18n/babel.h"
#include "net/request/requests.h"

namespace Kelmo {

struct NetworkError {
    // `error` is null where the reply has none.
    NetworkError(int code, bool hasReply, const ErrorLite* error, const Babel&);

    std::string title;
    std::string text;
    std::string message;
    bool mayHelpToRetry = true;
};

}  // namespace Kelmo
