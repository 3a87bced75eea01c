#include "backend/features.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/keys.h"
#include "backend/accounts/login.h"
#include "backend/activity/activity.h"
#include "backend/cards/cards.h"
#include "backend/demo/demo.h"
#include "backend/development/development.h"
#include "backend/diary/diary.h"
#include "backend/files/files.h"
#include "backend/friends/friends.h"
#include "backend/games/games.h"
#include "backend/goals/goals.h"
#include "backend/home/home.h"
#include "backend/inbox/inbox.h"
#include "backend/junior/junior.h"
#include "backend/lexora/lexora.h"
#include "backend/listening/listening.h"
#include "backend/live/live.h"
#include "backend/missions/missions.h"
#include "backend/onboarding/onboarding.h"
#include "backend/parents/parents.h"
#include "backend/previews/previews.h"
#include "backend/promotions/promotions.h"
#include "backend/reports/reports.h"
#include "backend/search/search.h"
#include "backend/shop/shop.h"
#include "backend/speech/speech.h"
#include "backend/splash/splash.h"
#include "backend/themes/themes.h"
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
    DiaryFeature,
    OnboardingFeature,
    ListeningFeature,
    PreviewsFeature,
    LiveBattlesFeature,
    DevelopmentFeature,
    ParentsFeature,
    GamesFeature,
    SearchFeature,
    CardsFeature,
    InboxFeature,
    FriendsFeature,
    ActivityFeature,
    ShopFeature,
    GoalsFeature,
    PromotionsFeature,
    ThemesFeature,
    LexoraFeature,
    DemoFeature,
    SplashBattlesFeature,
    TrainersFeature,
};

Site WholeSite() {
    Site site{.findAccount = FindAccount, .findBearer = FindBearer};
    for (const auto describe : features) site.features.push_back(describe());
    return site;
}

}  // namespace Backend
