#include "backend/parents/overview.h"

#include "backend/accounts/keys.h"
#include "backend/files/files.h"
#include "backend/parents/family.h"
#include "backend/parents/report.h"
#include "backend/school/wording.h"

namespace Backend {

std::string OverviewUrl(Visit& visit, const Account& account) {
    return visit.request.address + "/" + visit.SchoolOf(account).language +
           "/parent/page?key=" + MakeKey(visit, Key::Page, account, std::chrono::days(7));
}

std::string FormForNewChildUrl(Visit& visit, const Account& parent) {
    return OverviewUrl(visit, parent) + "&form=open#child";
}

Reply PageToRead(Visit& visit, TextMap gaps) {
    gaps["language"] = visit.school->language;
    Reply page = GiveFile(visit.settings.page / "report.html");
    page.body = FillGaps(page.body, gaps);
    return page;
}

Reply PageIsTooOld(Visit& visit) {
    const std::string words = visit.school->parents.at("report").at("too old");
    Reply page = PageToRead(visit, {{"picture", "kelmo/points"},
                                    {"title", "Kelmo"},
                                    {"lead", EscapeHtml(words)},
                                    {"report", ""},
                                    {"form", ""}});
    page.status = 404;
    return page;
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
static std::string ChildForm(Visit& visit, const Household& household, const FormErrors* errors) {
    const auto& [parent, child] = household;
    const Json& words = visit.school->parents.at("child_form");
    TextMap gaps;
    for (const auto& [key, text] : words.items()) gaps[key] = EscapeHtml(text.get<std::string>());
    const Account stored = child.value_or(Account{.grade = visit.school->guest.at("grade")});
    const auto shown = [&](const char* field, const std::string& known) {
        return EscapeHtml(errors ? visit.form[field] : known);
    };
    gaps["heading"] = gaps[child ? "change child" : "add child"];
    gaps["password_hint"] = gaps[child && !NeedsLogin(*child) ? "password stays" : "password new"];
    gaps["key"] = EscapeHtml(visit.form["key"]);
    gaps["parent"] = EscapeHtml(parent.username);
    gaps["name"] = shown("fullname", stored.name);
    gaps["username"] = shown("username", stored.username);
    gaps["grades"] = GradeOptions(
        *visit.school, errors ? visit.form["education_class"] : visit.school->GradeOf(stored.grade).title);
    gaps["code"] = errors ? EscapeHtml(visit.form["code"]) : "";
    for (const std::string field : {"fullname", "username", "new_password", "code", "parent_password"}) {
        gaps["wrong " + field] = errors ? EscapeHtml(errors->About(field)) : "";
        gaps["look at " + field] = gaps["wrong " + field].empty() ? "" : "autofocus";  // the first one is scrolled to
    }
    gaps["open"] = errors || visit.form["form"] == "open" ? "open" : "";
    return FillGaps(GiveFile(visit.settings.page / "child-form.html").body, gaps);
}

// ---- The page

static std::string WordsOfForm(Visit& visit, const char* key) {
    return EscapeHtml(visit.school->parents.at("child_form").at(key).get<std::string>());
}

static Reply PageWith(Visit& visit, const FormErrors* errors) {
    const std::optional<Household> household = HouseholdOfPage(visit);
    if (!household) return PageIsTooOld(visit);
    const auto& [parent, child] = *household;
    const std::string title = visit.school->parents.at("report").at("title");
    std::string forms;
    if (child) visit.Announce(ChildOverviewed{*child, forms});
    TextMap gaps{{"picture", child ? "scenes/growing" : "avatars/" + parent.avatar},
                 {"title", EscapeHtml(child ? FillGaps(title, {{"name", child->name}}) : parent.name)},
                 {"lead", child ? EscapeHtml(ReportOfTheWeek(visit, *child)) : WordsOfForm(visit, "tap a name")},
                 {"report", child ? ReportOn(visit, *child) : ReportOnChildren(visit, parent)},
                 {"form", forms + ChildForm(visit, *household, errors)}};
    if (visit.form["form"] == "saved") gaps["lead"] = WordsOfForm(visit, "saved");
    Reply page = PageToRead(visit, gaps);
    if (errors) page.status = 400;
    return page;
}

Reply OverviewPage(Visit& visit) { return PageWith(visit, nullptr); }
Reply OverviewWith(Visit& visit, const FormErrors& errors) { return PageWith(visit, &errors); }

Reply OverviewAfterSaving(Visit& visit) {
    return {.status = 303, .location = "?key=" + visit.form["key"] + "&form=saved"};
}

}  // namespace Backend
