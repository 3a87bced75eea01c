// The accounts as they are stored.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature AccountsFeature();

std::optional<Account> FindAccount(Visit&, int id);
std::optional<Account> FindByUsername(Visit&, const std::string& username);
Account ReadAccount(const Row&);  // of the table `account`

void AddAccount(Visit&, Account&, const std::string& passwordHash);  // without one, nobody can log in by name
void SaveAccount(Visit&, const Account&);                            // all but what is in its wallet
void SavePassword(Database&, int id, const std::string& hash);       // who came in with the one before is out
void DeleteAccount(Visit&, int id);
void EmptyAccount(Visit&, int id, std::chrono::seconds access);  // only its access tokens stay, and for so long

// Event: whoever keeps anything of the account deletes it now.
struct AccountDeleted {
    int id;
};

}  // namespace Backend
