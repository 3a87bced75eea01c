// The login page: it gets a code for the child, which the app exchanges for tokens. The device is known
// by a cookie, so that a child has to type the password there only once.
#include "backend/accounts.h"
#include "backend/answers.h"
#include "backend/secrets.h"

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
    visit.store.Remember(device, account);
    reply.cookie = std::string(cookieName) + device + "; Path=/; Max-Age=31536000; HttpOnly; SameSite=Strict";
}

static Reply GiveCode(Visit& visit, const Account& account) {
    Reply reply = Give({{"code", visit.store.MakeKey(Store::Key::Code, account, 5min)},
                        {"locale", visit.SchoolOf(account).locale},
                        {"is_guest_user", account.isGuest}});
    Remember(visit, reply, account);
    return reply;
}

Reply LoginOptions(Visit& visit) {
    Json schools = Json::array(), children = Json::array();
    for (const School& school : visit.schools) {
        schools.push_back(school.login);
        schools.back()["language"] = school.language;
    }
    for (const Account& account : visit.store.Remembered(DeviceOf(visit))) {
        if (account.isGuest) continue;
        const School& school = visit.SchoolOf(account);
        children.push_back({{"id", account.id},
                            {"language", school.language},
                            {"name", account.name},
                            {"grade", school.GradeOf(account.grade).title},
                            {"avatar", account.avatar}});
    }
    // The younger edition joins this list once it exists; the page then asks which one to play.
    return Give({{"schools", schools}, {"children", children}, {"editions", {"kelmo"}}});
}

Reply LoginByName(Visit& visit) {
    const auto account = LogIn(visit, visit.form["username"], visit.form["password"]);
    return account ? GiveCode(visit, *account) : Refuse(400, "wrong_login", visit.school->Text("wrong login"));
}

// A device has one guest in each language, who finds everything as it was.
Reply LoginAsGuest(Visit& visit) {
    for (const Account& account : visit.store.Remembered(DeviceOf(visit)))
        if (account.isGuest && account.language == visit.school->language) return GiveCode(visit, account);
    return GiveCode(visit, MakeGuest(visit, *visit.school));
}

Reply LoginAgain(Visit& visit) {
    for (const Account& account : visit.store.Remembered(DeviceOf(visit)))
        if (std::to_string(account.id) == visit.form["id"]) return GiveCode(visit, account);
    return Refuse(400, "unknown_child", visit.school->Text("log in again"));
}

// The app hands over who was logged in before there was this page.
Reply RememberChild(Visit& visit) {
    Reply reply = Give({{"ok", 1}});
    Remember(visit, reply, visit.account);
    return reply;
}

}  // namespace Backend
