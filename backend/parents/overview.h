// The page that a parent's browser shows: of a child, how it gets on; of a parent, its children. There, children are
// also given their names, grades and logins.
#pragma once

#include "backend/parents/forms.h"

namespace Backend {

// The browser has no token, so the address holds a key, which opens this page and nothing else.
std::string OverviewUrl(Visit&, const Account&);
std::string FormForNewChildUrl(Visit&, const Account& parent);  // the same page, with that form unfolded
Reply OverviewPage(Visit&);
Reply PageIsTooOld(Visit&);

struct Household {
    Account parent;
    std::optional<Account> child;  // that the page is about
};
std::optional<Household> HouseholdOfPage(Visit&);  // by the form's "key"; the visit speaks its language from now on

// The page after its form has been sent.
struct FormResult {
    std::optional<FormErrors> errors = {};
    bool isSaved = false;
};
Reply OverviewWith(Visit&, const FormResult&);

}  // namespace Backend
