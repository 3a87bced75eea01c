#include "backend/parents/privacy.h"

#include "backend/accounts/accounts.h"
#include "backend/parents/family.h"
#include "backend/server/storage.h"

namespace Backend {

// The app still has to show that it is done. For so long, the parent's token opens an account with nothing in it.
static constexpr std::chrono::seconds farewell = std::chrono::minutes(10);

Reply Privacy(Visit& visit) {
    const std::string pages = visit.request.address + "/login/";
    return Give({{"type", "ParentPrivacy"},
                 {"delete_request_pending", visit.account.username.empty()},
                 {"policy_href", pages + visit.school->parents.at("policy_href").get<std::string>()},
                 {"terms_and_conditions_href",
                  visit.request.address + "/" + visit.school->language + "/login/terms.html"},
                 {"delete_data_href", "/v3/parent/delete"}});
}

static Reply EraseFamily(Visit& visit) {
    for (const Account& child : ChildrenOf(visit, visit.account)) DeleteAccount(visit, child.id);
    // The address may also have been left by a guest who never joined the family.
    visit.database.Run("DELETE FROM guest_address WHERE email = ?", {visit.account.username});
    EmptyAccount(visit, visit.account.id, farewell);
    visit.After(farewell, [id = visit.account.id](Visit& later) { DeleteAccount(later, id); });
    visit.OnCommit([&visit] { ForgetDeleted(visit.database, visit.settings.data); });
    return Give({{"ok", 1}});
}

static Reply RefuseDeletion(Visit& visit) {
    return Refuse(400, "wrong_password", visit.school->parents.at("form_errors").at("parent_password").at("wrong"));
}

Reply DeleteFamily(Visit& visit) {
    if (visit.account.username.empty()) return Give({{"ok", 1}});  // the first answer was lost on its way
    return ConfirmPassword(visit, visit.account, visit.form["current_password"], EraseFamily, RefuseDeletion);
}

}  // namespace Backend
