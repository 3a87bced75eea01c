// Which rule a card is played by.
#pragma once

#include "cardmission/rules/clock_sessions.h"
#include "core/laizy.h"

namespace Kelmo::App::CardMission {

class CardSessionModules : public Object {
    DESCRIBED
public:
    Ref<BaseCardSession> Resolve(std::string_view cardType);  // null for cards without questions

private:
    Ref<BaseCardSession> Find(std::string_view cardType);

    Ref<Bus> bus;
    Ref<IModelizer> modelizer;
    Laizy<BossBattleSession> bossCard;
    Laizy<TimedQuestionSession> timeSession;
};

}  // namespace Kelmo::App::CardMission
