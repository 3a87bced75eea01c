// The page that a parent's browser shows: of a child, how it gets on; of a parent, its children. There, children are
// also given their names, grades and logins.
#pragma once

#include "backend/parents/forms.h"

namespace Backend {

// The browser has no token, so the address holds a key, which opens this page and nothing else.
std::string OverviewUrl(Visit&, const Account&);
std::string FormForNewChildUrl(Visit&, const Account& parent);  // the same page, with that form unfolded
Reply OverviewPage(Visit&);

// Any page for parents: "picture", "title", "lead", and HTML as "report" and "form".
Reply PageToRead(Visit&, TextMap gaps);
Reply PageIsTooOld(Visit&);

// Event: such a page is being made for the parent of a child. Features add what else there is to decide.
struct ChildOverviewed {
    const Account& child;
    std::string& html;
};

struct Household {
    Account parent;
    std::optional<Account> child;  // that the page is about
};
std::optional<Household> HouseholdOfPage(Visit&);  // by the form's "key"; the visit speaks its language from now on

// After the form has been sent. Once it is saved, the browser is led back to the page, and loading that again sends
// nothing.
Reply OverviewWith(Visit&, const FormErrors&);
Reply OverviewAfterSaving(Visit&);

}  // namespace Backend
