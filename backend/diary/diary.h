// What children have done, day by day and subject by subject: in levels, on cards, in battles and in games. Goals,
// trophies, rankings and the parents' report are worked out from it.
#pragma once

#include "backend/server/feature.h"

#include <limits>

namespace Backend {

Feature DiaryFeature();

// Event: the visit's account has answered questions, and the diary has them. Levels and cards are written down by
// themselves; all others call Write.
struct Practice {
    std::string subject;
    int answers = 0;
    int judgedAnswers = answers;  // that could have been wrong
    int rightAnswers = 0;         // of these
    int xp = 0;
    Duration time{};
    std::string play = {};  // that it was a part of; see below
};
Practice OneAnswer(const std::string& question, bool isRight, int xp, Duration thinking,  // to "sums/tafels/2/7"
                   const std::string& play = {});
void Write(Visit&, Practice);

// Only the app knows how long a child has thought, and without a network it tells much later. So the diary notes when
// each play begins, be it a session or a battle, and believes no more than the time that has passed since.
void NoteBeginning(Visit&, const std::string& play);
std::chrono::seconds TimeSince(Visit&, const std::string& play);  // endless when that is unknown

struct Deeds {
    int answers = 0, judgedAnswers = 0, rightAnswers = 0;  // as in Practice
    int seconds = 0;
    int levels = 0, chests = 0;  // each counts the first time only
    int flawlessLevels = 0;      // of those that ask something
    int days = 0;      // on which it has played
    int subjects = 0;  // of which it has finished a level
};

// An empty subject stands for all.
Deeds DeedsOf(Visit&, int account, int sinceDay = 0, const std::string& subject = "",
              int beforeDay = std::numeric_limits<int>::max());
std::vector<std::string> LevelsWithSlips(Visit&, int account, std::size_t most);  // not finished since, latest first
std::map<int, int> XpInSubject(Visit&, const std::string& subject, int sinceDay);  // by account

}  // namespace Backend
