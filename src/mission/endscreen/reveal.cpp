// How the sections come in.
#include "core/audio/audio_signals.h"
#include "core/wide_screen.h"
#include "engine/canvas/groups.h"
#include "home/content/route_models.h"
#include "mission/endscreen/mission_endscreen_manager.h"
#include "navigation/screen_stack_signals.h"
#include "ui/scroll/tween_extension.h"

#include <algorithm>

namespace Kelmo::App::Mission {

// Whatever was still moving is in its place from now on.
void MissionEndscreenManager::FinishMovement() {
    if (const Ref<Sequence> last = std::exchange(mainSequence, nullptr)) last->Complete();
}

Sequence& MissionEndscreenManager::StartMainSequence() {
    FinishMovement();
    Sequence& next = Animate(EndsWhen::SwitchedOff);
    mainSequence = next;
    return next;
}

void MissionEndscreenManager::Reveal() {
    Sequence& start = StartMainSequence();
    bus->Publish(AudioSignals::cmd_Music_Play, std::string("sfx://mission/end-victory"));
    currentSection = finishedSections = 0;
    view->Get<RectMask>()->SetEnabled(false);  // cards come in from below the screen
    start.Wait(0.8f).Call([this] {
        scroll->movementType = MovementType::Unrestricted;
        scroll->scrollingEnabled = false;
        container->position.y = GetCenterY(WideScreen::Is(*node) ? *won : *completed->node);
        ShowNextSection(false);
    });
}

void MissionEndscreenManager::ShowNextSection(bool scrollTo) {
    if (currentSection == sections.size()) return;
    Section& section = *sections[currentSection++];
    Sequence& step = StartMainSequence().Append(ShowSection(section));
    if (scrollTo) step.Join(currentSection == sections.size() ? ScrollToBottom() : ScrollTo(*section.node));
}

void MissionEndscreenManager::SectionDoneCallback() {
    ++finishedSections;
    if (finishedSections == sections.size()) return Close();
    ShowNextSection(true);
}

void MissionEndscreenManager::Close() {
    skipButton->SetActive(false);
    Sequence& end = StartMainSequence().Wait(0.5f);
    if (!scroll->Dragging()) end.Append(ScrollToBottom());  // who has skipped may be looking around already
    end.Call([this] {
        if (model->ask_for_app_review) bus->Publish(ScreenStackSignals::cmd_LoadScreen, AppReviewModalModel::Route());
        LetScroll(MovementType::Elastic);
    });
}

void MissionEndscreenManager::WhenClickSkip() {
    skipButton->SetActive(false);
    const std::size_t first = std::exchange(currentSection, sections.size());
    Sequence& rest = StartMainSequence();
    rest.Append(ScrollToBottom());
    for (std::size_t i = first; i < sections.size(); ++i) rest.Append(ShowSection(*sections[i]));
    Animate(EndsWhen::SwitchedOff).Append(To<&Sequence::speed>(rest, 10, 0.5f));
    LetScroll(MovementType::Clamped);
}

void MissionEndscreenManager::LetScroll(MovementType movement) {
    scroll->movementType = movement;
    scroll->scrollingEnabled = true;
    view->Get<RectMask>()->SetEnabled(true);
}

// ---- Movements

// From below the view to wherever it belongs by then: sections above may have grown meanwhile.
Sequence& MissionEndscreenManager::ShowSection(Section& section) {
    Node& shown = *section.node;
    const float way = (scroll->node->RealSize().y + shown.RealSize().y) / 2 + 300;
    return Animate(EndsWhen::SwitchedOff)
        .Call([&section, &shown, way] {
            section.Entering();
            section.Visibility(true);
            shown.position.y -= way;
        })
        .Append(By<&Node::position, &Vec2::y>(shown, way, sectionTime, sectionEase))
        .Call([this, &section] { section.EnteringDone([this] { SectionDoneCallback(); }); });
}

// Into the middle, or as near to it as the list goes.
Tween MissionEndscreenManager::ScrollTo(const Node& target) {
    const float room = view->RealSize().y, end = std::max(room, 2 * container->RealSize().y - room) / 2;
    return To<&Node::position, &Vec2::y>(*container, std::min(GetCenterY(target), end), scrollingTime, scrollingEase);
}

Tween MissionEndscreenManager::ScrollToBottom() {
    return TweenExtension::TweenVerticalNormalizedPos(*scroll, 0, 0.5f);
}

float MissionEndscreenManager::GetCenterY(const Node& target) const {
    const Transform toView = scroll->node->ToStage().Inverse();
    return (toView * container->StagePosition()).y - (toView * target.StagePosition()).y;
}

}  // namespace Kelmo::App::Mission
