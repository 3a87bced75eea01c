#include "tools/debug/debug_dot.h"

#include "core/signals/locale_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/user_signals.h"
#include "engine/drawing/color_table.h"
#include "tools/debug/staging.h"

namespace Kelmo::Debug {

DESCRIBE(DebugAccess, child<&T::tools>(), on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUser))

DESCRIBE(DebugDot,
    inject<&T::preferences>(),
    property<&T::debugPanel, &T::loginPanel, &T::stagingColor, &T::liveColor>(),
    child<&T::answerIcons>(), child<&T::redFlag>(), child<&T::lowMemoryIcon>(), child<&T::questionIDText>(),
    action<&T::LoginPanelToggleChanged>(),
    on<&T::OnLoginScreen>(DebugSignals::cmd_EnterLoginScreen),
    on<&T::ExitLoginScreen>(DebugSignals::cmd_QuitLoginScreen),
    on<&T::WhenQuestionChanged>(MissionSignals::SHOW_QUESTION),
    on<&T::GetLocale>(LocaleSignals::model_CurrentLocale))

void DebugAccess::WhenCurrentUserChanged(const Ref<BaseUser>& user) {
    struct LastUser {  // kept by the stage, since a logout may load the scene anew
        bool hasTheRight = true;
    };
    LastUser& last = node->stage.Shared<LastUser>();
    if (user) last.hasTheRight = user->has_beta_permission;
    tools->SetActive(last.hasTheRight);
}

void DebugDot::OnStarted() {
    graph->Get<Device>()->memoryLow.Add(*this, [this] { OnLowMemory(); });
    if (preferences->Has(kIsDebugStagingKey))
        node->Get<Picture>()->color = IsDebugStaging(*preferences) ? stagingColor : liveColor;
}

void DebugDot::OnDrag(Pointer& pointer) {
    const Rect screen = node->stage.Root().Bounds();  // where it can be reached again
    node->SetStagePosition({std::clamp(pointer.position.x, screen.min.x, screen.max.x),
                            std::clamp(pointer.position.y, screen.min.y, screen.max.y), 0});
}

void DebugDot::OnLowMemory() {
    if (lowMemoryHide) lowMemoryHide->Complete();
    lowMemoryIcon->node->SetActive(true);
    lowMemoryHide = Animate().Wait(5).Append(To<&Graphic::color, &Color::a>(*lowMemoryIcon, 0, 3)).Call([this] {
        lowMemoryIcon->color = Color();
        lowMemoryIcon->node->SetActive(false);
    });
}

void DebugDot::WhenQuestionChanged(const App::Mission::IMissionScreenModel& shown) {
    const std::optional<Json> question = shown.model.Find<Json>();
    if (question && question->is_object()) questionIDText->text = ValueAt<std::string>(*question, "id");
}

void DebugDot::GetLocale(const KelmoLocale& current) {
    locale = current.Name.substr(0, 2);
    loginPanel->SetUsersLoaded(false);
}

void DebugDot::LoginPanelToggleChanged(bool visible) {
    loginPanelVisible = visible;
    DisplayLoginPanel(visible);
}

void DebugDot::DisplayLoginPanel(bool visible) {
    loginPanel->node->SetActive(visible);
    if (visible && !loginPanel->UsersLoaded())
        loginPanel->Fetch(IsDebugStaging(*preferences) ? "staging" : "live", locale);
}

}  // namespace Kelmo::Debug
