#include "backend/features.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/keys.h"
#include "backend/accounts/login.h"
#include "backend/cards/cards.h"
#include "backend/development/development.h"
#include "backend/files/files.h"
#include "backend/games/games.h"
#include "backend/home/home.h"
#include "backend/junior/junior.h"
#include "backend/listening/listening.h"
#include "backend/live/live.h"
#include "backend/missions/missions.h"
#include "backend/onboarding/onboarding.h"
#include "backend/parents/parents.h"
#include "backend/previews/previews.h"
#include "backend/reports/reports.h"
#include "backend/speech/speech.h"
#include "backend/trainers/trainers.h"

namespace Backend {

// A feature stands after those that it uses: tables are made, and events are heard, in this order.
static constexpr Feature (*features[])() = {
    FilesFeature,
    SpeechFeature,
    ReportsFeature,
    AccountsFeature,
    LoginFeature,
    JuniorFeature,
    HomeFeature,
    MissionsFeature,
    OnboardingFeature,
    ListeningFeature,
    PreviewsFeature,
    LiveBattlesFeature,
    DevelopmentFeature,
    ParentsFeature,
    GamesFeature,
    CardsFeature,
    TrainersFeature,
};

Site WholeSite() {
    Site site{.findAccount = FindAccount, .findBearer = FindBearer};
    for (const auto describe : features) site.features.push_back(describe());
    return site;
}

}  // namespace Backend
