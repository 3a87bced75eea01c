// Tokens, and the codes that the login page hands to the app. Only their digests are stored.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

enum class Key {
    Access,
    Refresh,
    Code,
    Page,      // opens a page about the account in a browser
    NewGuest,  // opens nothing: there is one until somebody has come in as this guest
};

std::string MakeKey(Visit&, Key, const Account&, std::chrono::seconds life);
std::optional<Account> OwnerOf(Visit&, Key, const std::string& token);
std::optional<Account> FindBearer(Visit&, const std::string& accessToken);
void ProlongKey(Visit&, const std::string& token, std::chrono::seconds life);
void RemoveKey(Visit&, const std::string& token);

}  // namespace Backend
