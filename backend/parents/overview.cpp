#include "backend/parents/overview.h"

#include "backend/accounts/keys.h"
#include "backend/files/files.h"
#include "backend/parents/family.h"
#include "backend/parents/report.h"
#include "backend/school/wording.h"

namespace Backend {

std::string OverviewUrl(Visit& visit, const Account& account) {
    return visit.request.address + "/parent/page?key=" + MakeKey(visit, Key::Page, account, std::chrono::days(7));
}

std::string FormForNewChildUrl(Visit& visit, const Account& parent) {
    return OverviewUrl(visit, parent) + "&form=open#child";
}

Reply PageIsTooOld(Visit& visit) {
    return {.status = 404, .type = "text/plain; charset=utf-8", .body = visit.school->Text("log in again")};
}

std::optional<Household> HouseholdOfPage(Visit& visit) {
    const std::optional<Account> owner = OwnerOf(visit, Key::Page, visit.form["key"]);
    if (!owner) return std::nullopt;
    const std::optional<Account> parent = owner->isParent ? owner : ParentOf(visit, *owner);
    if (!parent) return std::nullopt;
    visit.school = &visit.SchoolOf(*owner);
    return Household{*parent, owner->isParent ? std::nullopt : owner};
}

// ---- The form

static std::string GradeOptions(const School& school, const std::string& chosen) {
    std::string options;
    for (const Grade& grade : school.grades)
        options += (grade.title == chosen ? "<option selected>" : "<option>") + EscapeHtml(grade.title) + "</option>";
    return options;
}

// Shows what has just been typed, and else what is stored.
static std::string ChildForm(Visit& visit, const std::optional<Account>& child, const FormResult& result) {
    const Json& words = visit.school->parents.at("child_form");
    TextMap gaps;
    for (const auto& [key, text] : words.items()) gaps[key] = EscapeHtml(text.get<std::string>());
    const Account stored = child.value_or(Account{.grade = visit.school->guest.at("grade")});
    const bool isTyped = result.errors.has_value();
    const auto shown = [&](const char* field, const std::string& known) {
        return EscapeHtml(isTyped ? visit.form[field] : known);
    };
    gaps["heading"] = gaps[child ? "change child" : "add child"];
    gaps["password_hint"] = gaps[child && !NeedsLogin(*child) ? "password stays" : "password new"];
    gaps["key"] = EscapeHtml(visit.form["key"]);
    gaps["name"] = shown("fullname", stored.name);
    gaps["username"] = shown("username", stored.username);
    gaps["grades"] = GradeOptions(
        *visit.school, isTyped ? visit.form["education_class"] : visit.school->GradeOf(stored.grade).title);
    gaps["code"] = isTyped ? EscapeHtml(visit.form["code"]) : "";
    for (const std::string field : {"fullname", "username", "new_password", "code", "parent_password"}) {
        gaps["wrong " + field] = isTyped ? EscapeHtml(result.errors->About(field)) : "";
        gaps["look at " + field] = gaps["wrong " + field].empty() ? "" : "autofocus";  // the first one is scrolled to
    }
    gaps["open"] = isTyped || visit.form["form"] == "open" ? "open" : "";
    return FillGaps(GiveFile(visit.settings.page / "child-form.html").body, gaps);
}

// ---- The page

static std::string WordsOfForm(Visit& visit, const char* key) {
    return EscapeHtml(visit.school->parents.at("child_form").at(key).get<std::string>());
}

static Reply PageOf(Visit& visit, const Household& household, const FormResult& result) {
    const auto& [parent, child] = household;
    const std::string title = visit.school->parents.at("report").at("title");
    TextMap gaps{{"language", visit.school->language},
                 {"picture", child ? "scenes/growing" : "avatars/" + parent.avatar},
                 {"title", EscapeHtml(child ? FillGaps(title, {{"name", child->name}}) : parent.name)},
                 {"lead", child ? EscapeHtml(ReportOfTheWeek(visit, *child)) : WordsOfForm(visit, "tap a name")},
                 {"report", child ? ReportOn(visit, *child) : ReportOnChildren(visit, parent)},
                 {"form", ChildForm(visit, child, result)}};
    if (result.isSaved) gaps["lead"] = WordsOfForm(visit, "saved");
    Reply page = GiveFile(visit.settings.page / "report.html");
    page.body = FillGaps(page.body, gaps);
    if (result.errors) page.status = 400;
    return page;
}

Reply OverviewPage(Visit& visit) { return OverviewWith(visit, {}); }

Reply OverviewWith(Visit& visit, const FormResult& result) {
    const std::optional<Household> household = HouseholdOfPage(visit);
    return household ? PageOf(visit, *household, result) : PageIsTooOld(visit);
}

}  // namespace Backend
