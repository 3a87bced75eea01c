// What children own: their accounts, tokens, coins and progress. Survives restarts, and a kill.
#pragma once

#include "engine/database/database.h"

#include <chrono>
#include <filesystem>
#include <map>
#include <optional>
#include <set>

namespace Backend {

struct Account {
    int id = 0;
    std::string username, name, language, avatar;  // guests have no username
    int grade = 0;
    bool isGuest = false;
    int coins = 0, xp = 0;
    int gems = 0, gemIndex = 0, gemProgress = 0, gemDay = 0;  // see gems.h
};

// A level that is being played. Marks hold a 1 for each question that was answered rightly, and else a 0.
struct Session {
    std::string id;
    int account = 0;
    std::string level;  // "sums/tafels/2"
    std::string marks;
    int coins = 0;  // without the bonus
};

class Store {
public:
    explicit Store(const std::filesystem::path& file);

    // All that the steps change stays only if they return.
    void Transact(const std::function<void()>& steps) { database.Transact(steps); }

    std::optional<Account> Find(const std::string& username);
    bool IsPasswordOf(const Account&, const std::string& password);
    void Add(Account&, const std::string& password);  // without one, nobody can log in by name
    void Save(const Account&);

    // Tokens, and the codes that the login page hands to the app. Only their digests are stored.
    enum class Key { Access, Refresh, Code };
    std::string MakeKey(Key, const Account&, std::chrono::seconds life);
    std::optional<Account> Owner(Key, const std::string& token);
    void RemoveKey(const std::string& token);

    // Who has logged in on a device, the latest first.
    void Remember(const std::string& device, const Account&);
    std::vector<Account> Remembered(const std::string& device);

    void Add(const Session&);
    void Save(const Session&);
    std::optional<Session> FindSession(const std::string& id, const Account&);
    bool IsFirst(const Session&, const std::string& form);  // false for a form that came before

    // The marks of each level that was begun, by "sums/tafels/2".
    std::map<std::string, std::string> Progress(const Account&);
    void SaveProgress(const Account&, const std::string& level, const std::string& marks);

    // Texts that somebody may want to hear. A text has one name in each voice.
    struct Speech {
        std::string voice, text;
    };
    std::string NameOf(const Speech&);
    std::optional<Speech> FindSpeech(const std::string& name);

private:
    Engine::Database database;
    std::set<std::string> named;  // texts that are known to be stored, since every page names the same ones
};

}  // namespace Backend
