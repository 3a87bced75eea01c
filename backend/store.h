// What children own: their accounts, tokens, coins and progress. Survives restarts, and a kill.
#pragma once

#include "engine/database/database.h"

#include <chrono>
#include <filesystem>
#include <map>
#include <optional>

namespace Backend {

struct Account {
    int id = 0;
    std::string username, name, language, avatar;  // guests have no username
    int grade = 0;
    bool isGuest = false;
    int coins = 0, xp = 0;
};

class Store {
public:
    explicit Store(const std::filesystem::path& file);

    std::optional<Account> Find(const std::string& username);
    bool IsPasswordOf(const Account&, const std::string& password);
    void Add(Account&, const std::string& password);  // without one, nobody can log in by name
    void Save(const Account&);

    // Tokens, and the codes that the login page hands to the app. Only their digests are stored.
    enum class Key { Access, Refresh, Code };
    std::string MakeKey(Key, const Account&, std::chrono::seconds life);
    std::optional<Account> Owner(Key, const std::string& token);
    void RemoveKey(const std::string& token);

    // How far each level of a mission is, from 0 to 1, by "sums/tafels/2".
    std::map<std::string, float> Progress(const Account&);

private:
    Engine::Database database;
};

}  // namespace Backend
