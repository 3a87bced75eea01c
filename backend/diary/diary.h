// What children have done, day by day and subject by subject. Goals, trophies and rankings are worked out from it.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature DiaryFeature();

struct Deeds {
    int answers = 0, rightAnswers = 0;
    int seconds = 0;
    int levels = 0, chests = 0;  // each counts the first time only
    int flawlessLevels = 0;
    int days = 0;      // on which it has played
    int subjects = 0;  // of which it has finished a level
};

// An empty subject stands for all.
Deeds DeedsOf(Visit&, int account, int sinceDay = 0, const std::string& subject = "");
std::map<int, int> XpInSubject(Visit&, const std::string& subject, int sinceDay);  // by account

}  // namespace Backend
