#include "app/workflows/student_workflow.h"
#include "battle/live/room/live_signals.h"
#include "battle/live/room/live_stats.h"
#include "core/audio/audio_signals.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/battle_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/preview_signals.h"
#include "core/signals/segmentation_signals.h"
#include "core/signals/shop_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "home/search/search_models.h"
#include "mission/preview/preview_question_player.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"
#include "net/api/network_signals.h"
#include "parent/signup/demo_guest_signup_screen.h"
#include "shop/avatars/change_avatar_screen.h"
#include "shop/tab/signals_goodie_shop.h"

namespace Kelmo {

DESCRIBE(StudentWorkflow,
    inject<&T::babel, &T::navStack, &T::router, &T::screenRouter, &T::dataManager, &T::homeModel>(),
    inject<&T::screenHUD, &T::instructionsManager>(),
    inject<&T::preferences, &T::childProfileManager>(),
    inject<&T::roomsListManager, &T::opponentsManager>(),
    child<&T::liveBattleMissionPlayer>(),
    property<&T::pushNotificationWorkflow>(),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUserChanged),
    on<&T::CurrentSegmentation>(SegmentationSignals::model_Current),
    on<&T::NeedsBackTransition>("cmd://live-battle/leave-room/leave/completed", "cmd://live-battle/room/join/aborted",
                                ShopSignals::cmd_avatar_avatarchange_leave, SignalsGoodieShop::cmd_ChangeAvatar_Leave),
    on<&T::ReturnToHomeScreen>(WorkflowSignals::cmd_TheApp_Goto_Home),
    on<&T::ClearBetweenScreens>(WorkflowSignals::cmd_TheApp_ClearBetweenScreens),
    on<&T::WhenWeekendBonus>(HomeSignals::cmd_weekend_bonus),
    on<&T::WhenWeekendBonusCollected>(HomeSignals::cmd_weekend_bonus_collected),
    on<&T::WhenSplashBattleClicked>(BattleSignals::cmd_mission_start_splashbattle),
    on<&T::WhenSplashBattleStarts>(BattleSignals::cmd_Battle_Start),
    on<&T::WhenLiveBattleClicked>(BattleSignals::cmd_mission_start_biglivebattle_button_clicked),
    on<&T::EnableLiveBattleMissionPlayer>(App::LiveBattle::SignalsLiveBattle::cmd_LiveBattle_Workflow_enable),
    on<&T::ShowAvatarViewer>(SignalsGoodieShop::cmd_Shop_Avatar_Viewer_Show_Default),
    on<&T::WhenAvatarChangeClicked>(ShopSignals::cmd_avatar_avatarchange_start),
    on<&T::WhenSearchScreenClicked>(HomeSignals::cmd_search_start),
    on<&T::OnMissionLoad>(MissionSignals::cmd_mission_load, MissionSignals::cmd_mission_load_lexora),
    on<&T::OnMissionRefreshLexora>(MissionSignals::cmd_mission_refresh_lexora),
    on<&T::StartLexoraStarterTestQuiz>(HomeSignals::cmd_orvanta_home_show_lexora),
    on<&T::LoadLexoraProviderScreen>(HomeSignals::cmd_orvanta_home_show_lexora_provider_screen),
    on<&T::WhenInstructionsIconClick>(App::Mission::InstructionsSignals::cmd_Icon_Click),
    on<&T::OnQuestionPreviewPushReceived>(PreviewSignals::cmd_WSS_Preview_Question),
    on<&T::OnQuizPreviewPushReceived>(PreviewSignals::cmd_WSS_Preview_Quiz))

void StudentWorkflow::WhenCurrentUserChanged(const Ref<BaseUser>& user) {
    auto* const child = dynamic_cast<ChildUser*>(user.Get());
    currentUser = child ? Ref<ChildUser>(*child) : nullptr;
    if (currentUser) bus->DelayedPublish(WorkflowSignals::cmd_TheApp_StudentWorkflow_Start, currentUser);
}

void StudentWorkflow::InitWorkflowUI() {
    logger->Debug("InitWorkflowUI");
    if (currentSegment == SegmentsEnum::not_loaded) loadHomeScreen = true;
}

void StudentWorkflow::CurrentSegmentation(SegmentsEnum segment) {
    currentSegment = segment;
    if (std::exchange(loadHomeScreen, false))
        bus->Publish(AudioSignals::cmd_Music_Play, std::string("sfx://music/menu"));
}

void StudentWorkflow::OnWorkflowStart() {
    if (currentSegment == SegmentsEnum::not_loaded) return;
    pushNotificationWorkflow->RegisterForPushNotification();
    if (currentUser && currentUser->is_guest_account && !preferences->HasAddressOfGuest(currentUser->id))
        return AskGuestToSignUp();
    bus->Publish(NetworkSignals::cmd_CheckIfOpenedWithDeepLink);
}

void StudentWorkflow::AskGuestToSignUp() {
    childProfileManager->GetProfile(Guarded(*this, [this](const Ref<ProfileChildModel>&) {
        bus->Publish(ScreenStackSignals::cmd_LoadScreen, DemoGuestSignupModel::Route());
    }));
}

void StudentWorkflow::OnAppResume() {
    const Ref<ScreenBuilder> top = navStack->Peek();
    if (const auto screen = top ? top->Resolve<IWorkflowScreen_AppResume>() : nullptr) screen->OnAppResume();
}

// All but the lowest and the one on top.
void StudentWorkflow::ClearBetweenScreens() {
    while (navStack->Count() >= 3) navStack->Pop(-1)->DeactivateScreen();
}

// ---- missions ----

static Ref<Route> RouteTo(const Ref<App::Mission::QuizModel>& quiz) {
    const auto model = Make<App::Mission::MissionWorkflowModel>();
    model->missionItemModel = quiz;
    return RouteTo(App::Mission::MissionWorkflowModel::Type, model);
}

void StudentWorkflow::OnMissionLoad(const Ref<App::Mission::QuizModel>& quiz) {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(quiz));
}

void StudentWorkflow::WhenInstructionsIconClick(const Ref<GETRequest>& request) {
    using App::Mission::InstructionsSignals::txn_Icon_Click;
    screenHUD->BeginTransaction(txn_Icon_Click);
    instructionsManager.Prepare();
    const auto route = Make<Route>(std::string(App::Mission::InstructionsModel::Type), request->href);
    screenHUD->EndTransaction([bus = bus, route] { bus->Publish(ScreenStackSignals::cmd_LoadScreen, route); },
                              {txn_Icon_Click});
}

void StudentWorkflow::WhenWeekendBonusCollected() {
    if (const Ref<App::Mission::WeekendBonusModel>& bonus = homeModel->weekend_streak)
        bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo("WeekendBonusModal", bonus->collect_modal));
}

// ---- battles ----

void StudentWorkflow::WhenSplashBattleClicked() {
    screenHUD->BeginTransaction(BattleSignals::txn_Student_Start);
    opponentsManager->GetOpponents();
    bus->Publish(ScreenStackSignals::cmd_LoadScreen,
                 App::SplashBattle::SplashBattleOpponentsStudentScreenModel::Route());
}

// A rematch goes on in the screen of the last battle.
void StudentWorkflow::WhenSplashBattleStarts() {
    if (!currentUser) return;
    const Ref<Route> route = App::SplashBattle::SplashBattleMissionPlayerModel::Route();
    if (screenRouter->RouteInstanceExists(*route)) return router->Refresh(route);
    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
    bus->Publish(ScreenStackSignals::cmd_ReplaceScreen, route);
}

void StudentWorkflow::WhenLiveBattleClicked() {
    using namespace App::LiveBattle;
    bus->Publish(AnalyticsSignals::cmd_LogEvent, LiveBattleStatTileClicked().AsDictionary());
    bus->Publish("cmd://navigation/leave-home-screen");
    screenHUD->BeginTransaction(SignalsLiveBattle::txn_Rooms_List);
    roomsListManager->GetRooms();
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RoomListScreenModel::Route());
}

// ---- avatars and the search ----

void StudentWorkflow::ShowAvatarViewer(const Ref<ShopAvatarViewerModel>& viewer) {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(ShopAvatarViewerModel::Type, viewer));
}

void StudentWorkflow::WhenAvatarChangeClicked() {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, ChangeAvatarScreenModel::ChangeAvatarRoute());
}

void StudentWorkflow::WhenSearchScreenClicked() {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, SearchScreenModel::Route());
}

// ---- the language programme ----

// The next mission begins on the screen of the last one.
void StudentWorkflow::OnMissionRefreshLexora(const Ref<App::Mission::QuizModel>& quiz) { OpenOrRefresh(RouteTo(quiz)); }

void StudentWorkflow::OpenOrRefresh(const Ref<Route>& route) {
    if (!screenRouter->RouteInstanceExists(*route)) return bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
    bus->Publish(ScreenStackSignals::cmd_BackTo, route->route->href_type);
    router->Refresh(route);
}

// It begins with a test, of which the child reads first.
void StudentWorkflow::StartLexoraStarterTestQuiz(const Ref<App::Mission::QuizModel>& quiz) {
    bus->Publish(NotificationSignals::cmd_Pause);
    const auto message = Make<App::Mission::ProviderMessageScreenModel>();
    message->background_image_url = quiz->image_background_url;
    message->provider_ident_image_url = quiz->image_url;
    message->title = quiz->title;
    message->description = quiz->description;
    message->button_text = babel->GetText("Start the test!");
    message->command = MissionSignals::cmd_mission_load_lexora;
    message->source = quiz;
    LoadLexoraProviderScreen(message);
}

void StudentWorkflow::LoadLexoraProviderScreen(const Ref<App::Mission::ProviderMessageScreenModel>& message) {
    const Ref<Route> route = RouteTo(App::Mission::ProviderMessageScreenModel::Type, message);
    route->no_cache = true;
    OpenOrRefresh(route);
}

// ---- authors ----

void StudentWorkflow::PreparePreview(const Json& preview) {
    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
    const auto questions = preview.find("questions");  // the first one comes along
    if (questions != preview.end() && questions->is_array() && !questions->empty()) {
        Json first = questions->front();
        dataManager->ProcessPreFetchedData(first);
    }
}

void StudentWorkflow::OnQuestionPreviewPushReceived(const Json& preview) {
    if (ValueAt<Json>(preview, "questions").empty()) return logger->Error("A preview has come without a question");
    PreparePreview(preview);
    const auto model = Make<App::Mission::PreviewQuestionPlayerModel>();
    model->obj = preview;
    OpenOrRefresh(RouteTo(model->Type, model));
}

void StudentWorkflow::OnQuizPreviewPushReceived(const Json& preview) {
    PreparePreview(preview);
    const auto quiz = Make<App::Mission::QuizModel>();
    quiz->start = Make<ApiAction>(ValueAt<std::string>(preview, "href"));
    quiz->preview_mode = true;
    OpenOrRefresh(RouteTo(quiz));  // also in place of the one that is being tried
}

}  // namespace Kelmo
