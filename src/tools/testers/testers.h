// All testers, a table for each part of the app. Each table is a suite.
#pragma once

#include "tools/harness/tester_table.h"

namespace Kelmo::TDD {

std::vector<TesterTable> AllTesters();

TesterTable ButtonTesters();
TesterTable WidgetTesters();
TesterTable TextTesters();
TesterTable ModalTesters();
TesterTable AccountTesters();
TesterTable ParentTesters();
TesterTable HomeTesters();
TesterTable HomeVariantTesters();
TesterTable MissionTesters();
TesterTable QuestionTesters();
TesterTable ShopTesters();
TesterTable SocialTesters();
TesterTable CardTesters();
TesterTable LiveBattleTesters();
TesterTable SplashBattleTesters();
TesterTable TrainerTesters();
TesterTable GameTesters();

}  // namespace Kelmo::TDD
