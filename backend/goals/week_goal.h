// Minutes to play each week, in a subject that changes with the weeks. Some children's home asks for a part of them
// first, each day.
#pragma once

#include "backend/diary/diary.h"
#include "backend/home/home.h"
#include "backend/inbox/inbox.h"
#include "backend/missions/missions.h"
#include "backend/missions/tree.h"
#include "backend/server/visit.h"

namespace Backend {

struct WeekGoal {
    explicit WeekGoal(Visit&);  // that of the visit's account, this week

    int week;
    const Subject* subject;  // null when any will do
    int minutes, seconds;    // to play, and played
    int coins;
    bool isReached, isClaimed;
};

Json WeekGoalNode(Visit&);
Reply ClaimGoal(Visit&);
Reply SkipGoal(Visit&);

void ShowGoldenChests(Visit&, const GoldenChestsAsked&);
void CountForGoal(Visit&, const Practice&);
void PayForgottenGoals(Visit&, const HomeComing&);
void TellOfNewGoal(Visit&, const InboxAsked&);
void InsistOnGoal(Visit&, const HomeKindAsked&);
void FillMandatoryHome(Visit&, const HomeAsked&);
void KeepToGoal(Visit&, const NextSubjectAsked&);

}  // namespace Backend
