// Messages to a user. Their words are in content/LANGUAGE/inbox.json, one message for each occasion.
//
//     Send(visit, other, {.when = "invited", .about = std::to_string(asker.id), .gaps = {{"friend", asker.username}}});
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature InboxFeature();

struct Letter {
    std::string when;   // the occasion
    std::string about;  // tells those of one occasion apart
    TextMap gaps;       // besides {name}
    bool isPushed = true;
};

void Send(Visit&, const Account& reader, const Letter&);  // once, even if the reader has deleted it since
void Withdraw(Visit&, int reader, const std::string& when, const std::string& about);  // it can then be sent anew

// Event: a message is on its way to its reader, who need not be the visit's account. Its sender adds the "content",
// which is thus never out of date.
struct MessageShown {
    const Account& reader;
    const std::string& when;
    const std::string& about;
    Json& message;
};

// Event: the app of the visit's account has started, and is about to get its messages. Nothing needs to be pushed.
struct InboxAsked {};

}  // namespace Backend
