// What users have set: of what they want to be told, whether questions are read aloud, and how a tablet is held.
#pragma once

#include "backend/accounts/player.h"
#include "backend/accounts/profile.h"
#include "backend/missions/questions.h"

namespace Backend {

Reply Notifications(Visit&);       // a parent's come with those of its children
Reply SwitchNotification(Visit&);  // one's own, or one of one's children
bool Wants(Visit&, const Account&, std::string_view channel);  // to be told of "friends", "battles" and so on

Reply ChangeLandscape(Visit&);
Reply ChangeRecite(Visit&);

void AddChoicesToMe(Visit&, const MeAsked&);
void AddChoicesToProfile(Visit&, const ProfileAsked&);
void SilenceQuestion(Visit&, const QuestionMade&);  // for a child that reads by itself

}  // namespace Backend
