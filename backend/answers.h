// Everything that can be asked; service.cpp says under which address.
#pragma once

#include "backend/visit.h"

namespace Backend {

// files.cpp
Reply Picture(Visit&);
Reply Speech(Visit&);
Reply Font(Visit&);
Reply LoginPage(Visit&);
Reply LoginFile(Visit&);

// login.cpp
Reply LoginOptions(Visit&);
Reply LoginByName(Visit&);
Reply LoginAsGuest(Visit&);
Reply LoginAgain(Visit&);
Reply RememberChild(Visit&);

// accounts.cpp
Reply Token(Visit&);
Reply RecoverLogin(Visit&);
Reply Init(Visit&);
Reply Me(Visit&);
Reply ExtraFeatures(Visit&);
Reply PlayerData(Visit&);

// profile.cpp
Reply Profile(Visit&);
Reply ChangeGrade(Visit&);

// home.cpp
Reply Home(Visit&);
Reply Library(Visit&);
Reply Tabs(Visit&);
Reply Subjects(Visit&);
Reply FeaturedTrainers(Visit&);
Reply SubjectPage(Visit&);
Reply CategoryPage(Visit&);
Reply MissionPage(Visit&);
Reply LevelPage(Visit&);
Reply Messages(Visit&);

// missions.cpp
Reply StartLevel(Visit&);
Reply AnswerQuestion(Visit&);
Reply Instructions(Visit&);
Reply QuizExitModal(Visit&);

// socket.cpp
Reply OpenSocket(Visit&);

// reports.cpp
Reply Check(Visit&);
Reply TakeReport(Visit&);
Reply TakeException(Visit&);

}  // namespace Backend
