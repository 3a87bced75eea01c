// How a battle goes on. Each of these stores it, and tells those who have to know.
#pragma once

#include "backend/splash/battle.h"

namespace Backend::Splash {

void Challenge(Visit&, Battle&);  // draws its questions
void BeginTurn(Visit&, Battle&);  // also anew, for one who comes back to it
void Answer(Visit&, Battle&, bool isRight, int points, int milliseconds);  // of the one whose turn it is
void Acknowledge(Visit&, Battle&);                                         // the visit's account has seen the end

// Brings the battle up to date in the player's list. On an occasion, it gets a letter, too.
void Tell(Visit&, const Battle&, int player, const char* occasion = nullptr);

// What has fallen due: a robot's turn, or the end of one that a person has left. It is read from the database, so
// nothing is lost by a restart.
void CatchUp(Visit&, Battle&);

}  // namespace Backend::Splash
