// How the sections come in.
#include "core/audio/audio_signals.h"
#include "mission/endscreen/mission_endscreen_manager.h"

namespace Kelmo::App::Mission {

// Whatever was still moving is in its place from now on.
Sequence& MissionEndscreenManager::StartMainSequence() {
    if (const Ref<Sequence> last = std::exchange(mainSequence, nullptr)) last->Complete();
    Sequence& next = Animate();
    mainSequence = next;
    return next;
}

void MissionEndscreenManager::Reveal() {
    Sequence& start = StartMainSequence();
    bus->Publish(AudioSignals::cmd_Music_Play, std::string("sfx://mission/end-victory"));
    currentSection = finishedSections = 0;
    start.Wait(0.8f).Call([this] {
        scroll->movementType = MovementType::Unrestricted;
        scroll->scrollingEnabled = false;
        container->position.y = GetCenterY(*sections.front()->node);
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
    if (scroll->scrollingEnabled) return;  // who has skipped may be looking around already
    Animate().Wait(0.5f).Append(ScrollToBottom()).Call([this] { LetScroll(MovementType::Elastic); });
}

void MissionEndscreenManager::WhenClickSkip() {
    skipButton->SetActive(false);
    const std::size_t first = std::exchange(currentSection, sections.size());
    Sequence& rest = StartMainSequence();
    rest.Append(ScrollToBottom());
    for (std::size_t i = first; i < sections.size(); ++i) rest.Append(ShowSection(*sections[i]));
    Animate().Append(To<&Sequence::speed>(rest, 10, 0.5f));
    LetScroll(MovementType::Clamped);
}

void MissionEndscreenManager::LetScroll(MovementType movement) {
    scroll->movementType = movement;
    scroll->scrollingEnabled = true;
}

// ---- Movements

Sequence& MissionEndscreenManager::ShowSection(Section& section) {
    Node& shown = *section.node;
    const float place = shown.position.y;
    const float below = place - (scroll->node->RealSize().y + shown.RealSize().y) / 2 - 300;
    return Animate()
        .Call([&section, &shown, below] {
            section.Entering();
            section.Visibility(true);
            shown.position.y = below;
        })
        .Append(To<&Node::position, &Vec2::y>(shown, place, sectionTime, sectionEase))
        .Call([this, &section] { section.EnteringDone([this] { SectionDoneCallback(); }); });
}

Tween MissionEndscreenManager::ScrollTo(const Node& target) {
    return To<&Node::position, &Vec2::y>(*container, GetCenterY(target), scrollingTime, scrollingEase);
}

Tween MissionEndscreenManager::ScrollToBottom() {
    return To<&ScrollRectPro::VerticalNormalizedPosition, &ScrollRectPro::SetVerticalNormalizedPosition>(*scroll, 0, 0.5f);
}

float MissionEndscreenManager::GetCenterY(const Node& target) const {
    const Transform toView = scroll->node->ToStage().Inverse();
    return (toView * container->StagePosition()).y - (toView * target.StagePosition()).y;
}

}  // namespace Kelmo::App::Mission
