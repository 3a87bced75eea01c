// What is stored of playing. Marks hold a 1 for each question of a level that was answered rightly, an S for each
// that was skipped, and else a 0.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

// A level that the visit's account is playing.
struct Session {
    std::string id;
    std::string level;  // "sums/tafels/2"
    std::string marks;
    int coins = 0;  // for answers since it began, without the bonus
};

void SaveSession(Visit&, const Session&);
std::optional<Session> FindSession(Visit&, const std::string& id);
bool NoteAnswer(Visit&, const Session&);  // false when the very same form came before

// The marks of each level that was begun, by "sums/tafels/2".
std::map<std::string, std::string> LoadProgress(Visit&, const Account&);

// Two devices may play one level: what was right on either stays so. Gives the marks of both.
std::string SaveProgress(Visit&, const Session&);

inline bool AreAllRight(const std::string& marks) { return marks.find('0') == std::string::npos; }

}  // namespace Backend
