#include "mission/screens/question_screens_workflow.h"
#include "core/signals/keyboard_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/objects/console.h"
#include "engine/scene/setting.h"
#include "mission/question/question_fault.h"
#include "mission/screens/question_slots.h"

namespace Kelmo::App::Mission {

DESCRIBE(QuestionScreensWorkflow,
    inject<&T::dataManager, &T::modelizer>(),
    child<&T::didYouKnowScreen>(), child<&T::flyingCoinsScreen>(),
    property<&T::contentContainer, &T::missionContextChannel>(),
    on<&T::RenderQuestion>(MissionSignals::SHOW_QUESTION),
    on<&T::MissionPlaylistReady>(MissionSignals::PLAYLIST_READY),
    on<&T::ShowEndScreen>(MissionSignals::cmd_mission_playlist_endscreen_show),
    on<&T::ShowQuestionPreviewEndScreen>(MissionSignals::cmd_question_preview_endscreen_show),
    on<&T::ShowEndBattleScreen>(MissionSignals::cmd_mission_playlist_endbattlescreen_show),
    on<&T::ShowHalftimeScreenScreen>(MissionSignals::cmd_mission_playlist_halftimescreen_show),
    on<&T::ShowDidYouKnowScreen>(MissionSignals::cmd_mission_playlist_didyouknow_show),
    on<&T::DestroyDidYouKnowScreen>(MissionSignals::cmd_mission_playlist_didyouknow_force_hide),
    on<&T::ShowLaneSwitcherScreen>(GameSignals::cmd_lane_chooser_question_proxy_show),
    on<&T::ShowClimberScreen>(GameSignals::cmd_climber_question_proxy_show),
    on<&T::DeactiveCurrentScreen>(MissionSignals::cmd_mission_playlist_deactivecurrentscreen))

Ref<ScreenBuilder> QuestionScreensWorkflow::Slot(std::string_view name) const {
    const Ref<Node> slot = node->Find(name);
    return slot ? slot->Get<ScreenBuilder>() : nullptr;
}

// ---- Questions

static QuestionType TypeOfQuestion(const Json& question) {
    return FromApiQType(ValueAt<std::string>(question, "question_type"));
}

void QuestionScreensWorkflow::RenderQuestion(const IMissionScreenModel& shown) {
    wasCovered = false;
    bus->Publish(KeyboardSignals::cmd_ForceHide);
    missionContextChannel->CurrentContext = shown.context;
    const Json question = shown.model.As<Json>();
    const auto text = [&](const char* key) { return ValueAt<std::string>(question, key); };
    logger->Debug("Showing question: {0} {1} {2}", text("id"), text("question_type"), text("display_type"));
    if (const std::string_view fault = FaultOf(question); !fault.empty()) {
        logger->Error("Question {0} cannot be asked: {1}", text("id"), fault);
        ShowScreen(brokenQuestionScreen, shown);
        return;
    }
    const Ref<Route> route = RouteTo(question);
    if (!route) return ShowInSlot(shown);
    LeaveCurrent();
    contentContainer->ApplyRoute(route, nullptr, [this, shown] { ShowInSlot(shown); });
}

// What a type cannot be displayed as, or nobody knows, is shown as usual.
Ref<Route> QuestionScreensWorkflow::RouteTo(const Json& question) const {
    const QuestionType type = TypeOfQuestion(question);
    const std::string display = ValueAt<std::string>(question, "display_type");
    if (const Ref<Route> own = RouteTo(CheckMigratedTypes(type, display), question)) return own;
    if (display == QuestionDisplayType::story) return RouteTo("select_text_answer_story", question);
    const std::string_view slot = SlotOf(type, display, ValueAt<bool>(question, "layout_v2"));
    if (slot != defaultQuestionScreen && Slot(slot)) return nullptr;
    return RouteTo(CheckMigratedTypes(type, "standard"), question);
}

Ref<Route> QuestionScreensWorkflow::RouteTo(const std::string& hrefType, const Json& question) const {
    const bool isOld = hrefType == "select_text_answer_standard" && !ValueAt<bool>(question, "layout_v2");
    const std::string type = isOld ? hrefType + "_old" : hrefType;
    const ClassInfo* const model = type.empty() ? nullptr : dataManager->GetType(type);
    if (!model) return nullptr;
    const auto route = Make<Route>(type);
    route->variationKey = ownKey;
    route->model = modelizer->Modelize(*model, question);
    return route;
}

void QuestionScreensWorkflow::ShowInSlot(const IMissionScreenModel& shown) {
    const Json question = shown.model.As<Json>();
    const QuestionType type = TypeOfQuestion(question);
    const std::string_view slot =
        SlotOf(type, ValueAt<std::string>(question, "display_type"), ValueAt<bool>(question, "layout_v2"));
    if (!ShowScreen(slot, shown)) ShowScreen(Slot(slot) ? brokenQuestionScreen : defaultQuestionScreen, shown);
}

// ---- Slots

bool QuestionScreensWorkflow::ShowScreen(std::string_view slotName, const IMissionScreenModel& shown) {
    const Ref<ScreenBuilder> slot = Slot(slotName);
    if (!slot) return false;
    if (slot != current) LeaveCurrent();
    contentContainer->UnloadCurrentRoute();
    current = slot;
    bool isShown = false;
    Engine::Attempt(slotName, [&] {
        slot->SetAsLastSibling().Build().Resolve<IMissionScreen>()->ApplyModel(shown.model, shown.context);
        isShown = true;
    });
    return isShown;
}

// The screens of an ending are made anew each time.
void QuestionScreensWorkflow::LeaveCurrent() {
    const Ref<ScreenBuilder> left = std::exchange(current, nullptr);
    if (!left) return;
    left->DeactivateScreen();
    for (const char* ending : {"endScreen", "endBattleScreen", "halftimeScreen"})
        if (left->node->name == ending) left->DestroyScreen();
}

void QuestionScreensWorkflow::DeactiveCurrentScreen() {
    if (current) current->DeactivateScreen();
    contentContainer->UnloadCurrentRoute();
}

// Lies above the question, which stays where it is, and below the coins, which may still be flying.
void QuestionScreensWorkflow::ShowDidYouKnowScreen(const IMissionScreenModel& shown) {
    didYouKnowScreen->Build().Resolve<IMissionScreen>()->ApplyModel(shown.model, shown.context);
    bus->DelayedPublish(KeyboardSignals::cmd_ForceHide);
}

// What comes with the first answer is made while the child still thinks.
void QuestionScreensWorkflow::MissionPlaylistReady() {
    didYouKnowScreen->Build();
    flyingCoinsScreen->Build();
}

void QuestionScreensWorkflow::SetAudioFeedback(bool on) {
    flyingCoinsScreen->Build();
    bus->Publish(MissionSignals::cmd_coins_set_audio, on);
}

void QuestionScreensWorkflow::SetCoinTravelAnimation(bool on) {
    flyingCoinsScreen->Build();
    bus->Publish(MissionSignals::cmd_coins_set_visible, on);
}

void QuestionScreensWorkflow::OnDisabled() {
    wasCovered = true;
    bus->Publish(KeyboardSignals::cmd_ForceHide);
}

// By then everybody is on the bus again.
Routine QuestionScreensWorkflow::GoOn() {
    co_await EndOfFrame();
    if (std::exchange(wasCovered, false)) bus->Publish(MissionSignals::cmd_question_go_on);
}

}  // namespace Kelmo::App::Mission
