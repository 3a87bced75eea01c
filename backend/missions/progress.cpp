#include "backend/missions/progress.h"

#include "backend/server/secrets.h"

#include <algorithm>

namespace Backend {

void SaveSession(Visit& visit, const Session& session) {
    visit.database.Run("REPLACE INTO session VALUES (?, ?, ?, ?, ?)",
                       {session.id, visit.account.id, session.level, session.marks, session.coins});
}

std::optional<Session> FindSession(Visit& visit, const std::string& id) {
    const auto rows = visit.database.Run("SELECT * FROM session WHERE id = ? AND account = ?", {id, visit.account.id});
    if (rows.empty()) return std::nullopt;
    const Row& row = rows.front();
    return Session{id, row.Text("level"), row.Text("marks"), row.Int("coins")};
}

bool NoteAnswer(Visit& visit, const Session& session) {
    const std::string digest = Digest(visit.request.body);
    return !visit.database.Run("INSERT OR IGNORE INTO answer VALUES (?, ?) RETURNING 1", {session.id, digest}).empty();
}

std::map<std::string, std::string> LoadProgress(Visit& visit, const Account& account) {
    std::map<std::string, std::string> progress;
    for (const Row& row : visit.database.Run("SELECT level, marks FROM progress WHERE account = ?", {account.id}))
        progress[row.Text("level")] = row.Text("marks");
    return progress;
}

std::string SaveProgress(Visit& visit, const Session& session) {
    std::string marks = session.marks;
    for (const Row& row : visit.database.Run("SELECT marks FROM progress WHERE account = ? AND level = ?",
                                             {visit.account.id, session.level}))
        if (const std::string before = row.Text("marks"); before.size() == marks.size())
            std::ranges::transform(marks, before, marks.begin(), [](char a, char b) { return std::max(a, b); });
    visit.database.Run("REPLACE INTO progress VALUES (?, ?, ?)", {visit.account.id, session.level, marks});
    return marks;
}

}  // namespace Backend
