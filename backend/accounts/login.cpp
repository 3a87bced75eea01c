// The login page: it gets a code for the child, which the app exchanges for tokens. The device is known
// by a cookie, so that a child has to type the password there only once.
#include "backend/accounts/login.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/keys.h"
#include "backend/accounts/passwords.h"
#include "backend/accounts/tokens.h"
#include "backend/files/files.h"
#include "backend/school/wording.h"
#include "backend/server/secrets.h"
#include "backend/speech/speech.h"

namespace Backend {

using namespace std::chrono_literals;

static constexpr std::string_view cookieName = "kelmo_device=";

static std::string DeviceOf(const Visit& visit) {
    const std::string& cookies = visit.request.cookie;
    const std::size_t found = cookies.find(cookieName);
    const std::string device = found == cookies.npos ? "" : cookies.substr(found + cookieName.size(), tokenSize);
    return device.size() == tokenSize ? device : "";
}

static void Remember(Visit& visit, Reply& reply, const Account& account) {
    std::string device = DeviceOf(visit);
    if (device.empty()) device = MakeToken();
    visit.database.Run("REPLACE INTO device VALUES (?, ?, ?)", {Digest(device), account.id, visit.clock.Seconds()});
    reply.cookie = std::string(cookieName) + device + "; Path=/; Max-Age=" + std::to_string(refreshLife.count()) +
                   "; HttpOnly; SameSite=Strict";
}

// Who comes in without a password. Parents do not: children use this device, too.
static std::vector<Account> Remembered(Visit& visit) {
    std::vector<Account> accounts;
    for (const Row& row : visit.database.Run("SELECT account.* FROM account JOIN device ON account.id = device.account "
                                             "WHERE digest = ? ORDER BY seen DESC, id",
                                             {Digest(DeviceOf(visit))}))
        accounts.push_back(ReadAccount(row));
    visit.Announce(DeviceAsked{accounts});
    std::erase_if(accounts, &Account::isParent);
    return accounts;
}

static void ForgetOnDevices(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM device WHERE account = ?", {account.id});
}

Reply GiveCode(Visit& visit, const Account& account) {
    Json editions = Json::array({"kelmo"});  // of several, the page asks which one to play
    if (!account.isParent) editions.push_back("kelmo_junior");
    Reply reply = Give({{"code", MakeKey(visit, Key::Code, account, 5min)},
                        {"locale", visit.SchoolOf(account).locale},
                        {"is_guest_user", account.isGuest},
                        {"editions", editions},
                        {"question_audio_url", SpeechUrl(visit, visit.school->login.at("which"))}});
    Remember(visit, reply, account);
    return reply;
}

// What the page has to know: who may come in, and in which language.
static Json LoginOptions(Visit& visit) {
    Json schools = Json::array(), children = Json::array(), guests = Json::object();
    for (const School& school : visit.schools) {
        schools.push_back(school.login);
        schools.back()["language"] = school.language;
        for (const Grade& grade : school.grades) schools.back()["grades"].push_back(grade.title);
    }
    std::map<int, Json> tiles;  // which need no password, so each stays where its child has learnt to find it
    for (const Account& account : Remembered(visit)) {
        const auto school = std::ranges::find(visit.schools, account.language, &School::language);
        if (school == visit.schools.end()) continue;
        if (account.isGuest) {
            const bool hasName = school->guest.at("name") != account.name;
            guests.emplace(school->language, Json{{"name", hasName ? account.name : ""},
                                                  {"grade", school->GradeOf(account.grade).title}});
            continue;
        }
        tiles[account.id] = {{"id", account.id},
                             {"language", school->language},
                             {"name", account.name},
                             {"grade", school->GradeOf(account.grade).title},
                             {"avatar", ArtFile(school->PictureOfAvatar(account.avatar))}};
    }
    for (const auto& [id, tile] : tiles) children.push_back(tile);
    return {{"schools", schools}, {"children", children}, {"guests", guests}};
}

// Brings all of it along, so that it comes whole or not at all.
static Reply LoginPage(Visit& visit) {
    const auto read = [&](const char* file) { return GiveFile(visit.settings.page / file).body; };
    Reply page = GiveFile(visit.settings.page / "login.html");
    page.body = FillGaps(page.body, {{"style", read("login.css")},
                                     {"script", read("login.js")},
                                     {"options", EscapeHtml(Engine::ToText(LoginOptions(visit)))}});
    return page;
}

static Reply RefuseLogin(Visit&, const std::string& why) { return Refuse(400, "wrong_login", why); }
static Reply LoginWithPassword(Visit& visit) { return LogInByName(visit, {GiveCode, RefuseLogin}); }

// A device has one guest in each language, who finds everything as it was.
Account GuestOfDevice(Visit& visit) {
    for (const Account& account : Remembered(visit))
        if (account.isGuest && account.language == visit.school->language) return account;
    return MakeGuest(visit);
}

static Reply LoginAsGuest(Visit& visit) { return GiveCode(visit, GuestOfDevice(visit)); }

static Reply LoginAgain(Visit& visit) {
    for (const Account& account : Remembered(visit))
        if (std::to_string(account.id) == visit.form["id"]) return GiveCode(visit, account);
    return Refuse(400, "unknown_child", visit.school->Text("log in again"));
}

// The app hands over who was logged in before there was this page.
static Reply RememberChild(Visit& visit) {
    Reply reply = Give({{"ok", 1}});
    Remember(visit, reply, visit.account);
    return reply;
}

// Forgotten names and passwords go out by e-mail, which this server cannot send.
static Reply RecoverLogin(Visit& visit) {
    const bool isName = visit.names[0] == "username";
    return Refuse(400, "no_mail", visit.school->Text(isName ? "forgotten name" : "no mail"));
}

static Reply LoginFile(Visit& visit) { return GiveFile(visit.settings.page / visit.names[0]); }
static Reply Terms(Visit& visit) {
    return GiveFile(visit.settings.page / ("terms-" + visit.school->language + ".html"));
}

Feature LoginFeature() {
    return {.name = "login",
            .steps = {"CREATE TABLE IF NOT EXISTS device (digest TEXT, account INTEGER, seen INTEGER, "
                      "PRIMARY KEY (digest, account))"},
            .addresses =
                {
                    {"GET", "/login", For::Anybody, LoginPage},
                    {"GET", "/login/terms.html", For::Anybody, Terms},
                    {"GET", "/login/*", For::Anybody, LoginFile},
                    {"POST", "/login/password", For::Anybody, LoginWithPassword},
                    {"POST", "/login/guest", For::Anybody, LoginAsGuest},
                    {"POST", "/login/child", For::Anybody, LoginAgain},
                    {"POST", "/vitrak/migrate-shortcut", For::User, RememberChild},
                    {"POST", "/oauth2/token", For::Anybody, Token},
                    {"POST", "/v3/recover/*", For::App, RecoverLogin},
                },
            .listeners = {ForgetOnDevices}};
}

}  // namespace Backend
