#include "junior/backpack/backpack_state_handler.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "junior/audio/audio_controller.h"
#include "junior/audio/voice_lines.h"
#include "junior/building/grid_controller.h"
#include "junior/common/button.h"
#include "junior/travel/world_api_controller.h"
#include "junior/world/power_spawn_controller.h"
#include "junior/world/reference_inventory_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(BackpackStateHandler, extends<Component>(),
    child<&T::backpackVisual>("bag"),
    property<&T::backpackEmptySprite>("empty"), property<&T::backpackFullSprite>("full"),
    property<&T::backpackOpenSprite>("open"))

static constexpr const char* fullLines = "backpackFullAudioClipSelector";
static constexpr const char* tooFewLines = "canNotMakeSinglePatternAudioClipSelector";
static constexpr const char* enoughLines = "enoughForSinglePatternAudioClipSelector";

void BackpackStateHandler::OnCreated() {
    Use<WorldReferenceController>().BackpackStateHandler = *this;
    node->Get<Button>()->clicked.Add(*this, [this] { Use<GridController>().OnBackpackTapped(); });
    Use<WorldApiController>().OnWorldUnloaded.Add(*this, [this](const Ref<WorldModel>&) { ResetAudioClipSelectors(); });
}

void BackpackStateHandler::OnEnabled() {
    const auto update = [this](const auto&) { UpdateBackpackVisualAndAudio(); };
    Use<GridController>().OnGridOpened.Add(WhileOn(), [this] { OnGridOpened(); });
    Use<GridController>().OnGridClosed.Add(WhileOn(), [this] { UpdateBackpackVisual(); });
    Use<ReferenceInventoryController>().OnReferenceAdded.Add(WhileOn(), update);
    Use<ReferenceInventoryController>().OnReferenceRemoved.Add(WhileOn(), update);
    Use<AreaController>().OnAreaUnlocked.Add(WhileOn(), update);
    UpdateBackpackVisual();
}

void BackpackStateHandler::OnDisabled() { StopBackpackAnimation(); }

// ---- looks ----

void BackpackStateHandler::OnGridOpened() {
    backpackVisual->sprite = backpackOpenSprite;
    if (call) call->Stop();
    call = Start(TellHowToBuild());
    StopBackpackAnimation();
}

void BackpackStateHandler::UpdateBackpackVisual() {
    isBackpackFull = Use<PowerSpawnController>().AllBlocksCollected();
    if (Use<GridController>().IsGridOpen) return;
    backpackVisual->sprite = isBackpackFull ? backpackFullSprite : backpackEmptySprite;
    isBackpackFull ? AnimateBackpack() : StopBackpackAnimation();
}

void BackpackStateHandler::AnimateBackpack() {
    StopBackpackAnimation();
    backpackTween = Animate()
                        .Append(To<&Node::scale>(*backpackVisual->node, {1.25f, 1.25f, 1}, 0.8f, ease::InOutSine))
                        .Repeat(endless, Loop::BackAndForth);
}

void BackpackStateHandler::StopBackpackAnimation() {
    SafeKill(backpackTween);
    if (backpackVisual) backpackVisual->node->scale = {1, 1, 1};
}

// ---- lines ----

// With the blocks for the newest sign post the child can go on, though older ones may lack some for a second time.
void BackpackStateHandler::UpdateBackpackVisualAndAudio() {
    UpdateBackpackVisual();
    const bool couldMakeIt = std::exchange(canMakeNewestPattern, CanMakeNewestPattern());
    if (!isBackpackFull && (couldMakeIt || !canMakeNewestPattern)) return;
    if (call) call->Stop();
    call = Start(CallTheChild());
}

bool BackpackStateHandler::CanMakeNewestPattern() const {
    const Ref<PlacedAreas> board = Use<WorldReferenceController>().AreaManager;
    const Ref<AreaModel> newest = board ? board->GetLatestAreaModelWithPattern() : nullptr;
    return newest && Use<GridController>().CanPatternBeMade(*newest->pattern);
}

// Mivo may still be naming the very block that was missing.
Routine BackpackStateHandler::CallTheChild() {
    co_await Use<AudioController>().WaitForSilence();
    if (Use<GridController>().IsGridOpen) co_return;
    PlayNextOf(fullLines, this);
    if (!isBackpackFull) Animate().Append(Punch<&Node::scale>(*backpackVisual->node, {0.25f, 0.25f, 0}, 1.2f, 3));
}

// A quick child opens it while Mivo still speaks of the sign. In this frame, the grid still counts as closed.
Routine BackpackStateHandler::TellHowToBuild() {
    co_await NextFrame();
    co_await Use<AudioController>().WaitToSpeak(EAudioPriorityType::Standard);
    if (Use<GridController>().IsGridOpen) PlayBackpackLine();
}

void BackpackStateHandler::PlayBackpackLine() {
    if (Use<ReferenceInventoryController>().GetTotalAmount() == 0)
        return Use<AudioController>().PlayVoice(nullptr, Use<VoiceLines>().Clip("backpackEmptySound"));
    PlayNextOf(Use<GridController>().CanMakeSinglePattern() ? enoughLines : tooFewLines);
}

void BackpackStateHandler::PlayNextOf(const std::string& selector, const Component* target) {
    Use<AudioController>().PlayVoice(target, Use<VoiceLines>().Selector(selector)->GetNextClip());
}

void BackpackStateHandler::ResetAudioClipSelectors() {
    for (const char* const lines : {tooFewLines, enoughLines, fullLines})
        Use<VoiceLines>().Selector(lines)->ResetSelector();
}

}  // namespace Kelmo::Junior
