/*
 * Runs a matching game from loading its data to reporting its result. Opening downloads the
 * assets, sets up the rules, deals the spots and connects their events to the rules; only then do
 * the music and the clock start. The rules report the win, which starts a timed ending with the
 * reward, the circle of all groups and the final report. Throughout, the view is made by scaling
 * and shifting the board, with gameCamera holding the centre and the height to be seen.
 */
#include "junior/matching/matching_game_manager.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "junior/audio/audio_controller.h"
#include "junior/matching/circle_layout_utility.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(MatchingGameManager,
    child<&T::board>(), child<&T::circle>(), child<&T::background>(), child<&T::spotAssignmentUtility>("rows"),
    child<&T::rewardBox>(), child<&T::close>(),
    property<&T::cameraTransitionTime, &T::disableTimeAfterAllMatches>(),
    property<&T::startCameraPosition, &T::endCameraPosition, &T::circleShowCaseCameraPosition>())

static constexpr float cameraDelay = 0.5f;

void MatchingGameManager::OnCreated() {
    gameCamera = startCameraPosition;
    matchingGameController = node->Get<MatchingGameController>();
    matchingGameController->OnWon.Add(*this, [this](float seconds) { Start(PerformEndGameSequence(seconds)); });
    close->clicked.Add(*this, [this] { ForceEndGame(); });
}

// The game's own music has taken the place of the world's.
void MatchingGameManager::OnDisabled() {
    // The start time is set only after the model is known and the music has begun, so testing it
    // first also guards the use of the model.
    if (!gameStartTime || !model->BackgroundMusic) return;
    AudioController& audio = Use<AudioController>();
    audio.StopSpecificAudio(this, model->BackgroundMusic, EAudioType::Music);
    if (const Ref<WorldModel>& world = Use<WorldReferenceController>().CurrentWorld)
        audio.PlayMusic(nullptr, world->sfx_background_audio_clip, nullptr, true);
}

// ---- opening ----

void MatchingGameManager::ApplyData(const Ref<LearningGameModel>& data) {
    // Data of another kind gives null here, and the game then never opens.
    model = data.As<MatchingGameModel>();
    if (!model) return Log().Error("data is not matching game data.");
    Start(Open());
}

Routine MatchingGameManager::Open() {
    const auto assets = Make<GameAssets>(node->stage, model);
    model->ListAssets(*assets);
    // Everything below uses pictures and sounds, so it waits for them.
    co_await assets->Download();

    MatchingGameController& rules = *matchingGameController;
    // Must come before the spots are assigned, as it fills the list of items from which they are
    // made.
    rules.Initialize(model, *rewardBox->node);
    board->SetActive(true);
    rewardBox->ApplyModel(*model);
    // The box listens in any case, but the camera goes to it only when there is a reward to see.
    OnAllMatched.Add(*rewardBox, [this] { rewardBox->OpenRewardBox(); });
    if (model->HasReward()) OnAllMatched.Add(*this, [this] { TransitionCameraToBox(); });
    for (const Ref<MatchingGameSpot>& spot : spotAssignmentUtility->AssignSpots(*model, rules.AllMatchingItems())) {
        // The rules learn of selections through these events alone; the spots hold no reference to
        // them.
        spot->OnSpotSelected.Add(rules, [&rules](MatchingGameSpot& one) { rules.AddSelectedSpot(one); });
        spot->OnSpotDeselected.Add(rules, [&rules](MatchingGameSpot& one) { rules.RemoveSelectedSpot(one); });
    }
    ShowSprite(*background, model->BackgroundImage);
    Use<AudioController>().PlayMusic(this, model->BackgroundMusic, nullptr, true);
    TransitionCameraOut();
    StartGame();
}

void MatchingGameManager::StartGame() {
    // From here on the game counts as started: its time runs, taps can repeat the intro, and
    // disabling it brings back the world's music.
    gameStartTime = node->stage.clock.game;
    Use<AudioController>().PlayVoice(this, model->audio_intro);
}

// Whoever taps the parcel or the ground wants to know what to do.
void MatchingGameManager::OnPointerDown(Pointer&) {
    const bool isPlaying = gameStartTime && matchingGameController->CompletionCoefficient() < 1;
    if (isPlaying && !Use<AudioController>().IsVoiceLinePlaying())
        Use<AudioController>().PlayVoice(this, model->audio_intro);
}

// ---- the view ----

void MatchingGameManager::MoveCamera(Vec3 to) {
    // A move that is still under way would go on writing gameCamera beside the new one.
    SafeKill(cameraMove);
    cameraMove = Animate().Append(
        To<&MatchingGameManager::gameCamera>(*this, to, cameraTransitionTime, ease::InOutBack).Delay(cameraDelay));
}

// A narrow window sees the same from farther away, with more of the scenery above and below it.
void MatchingGameManager::OnLateUpdate(float) {
    constexpr float longestRow = 1.06f;   // for each height
    constexpr float boxAndReward = 1140;  // beside each other
    const Vec2 window = node->RealSize();
    const float narrowestView = std::max(gameCamera.z * longestRow, boxAndReward);
    // The tighter side decides. For a view 1000 high the width needed is 1140: a window of 1920 by
    // 1080 gives min(1.08, 1.68) = 1.08, and one of 570 by 1080 gives 0.5.
    const float scale = std::min(window.y / gameCamera.z, window.x / narrowestView);
    board->scale = {scale, scale, 1};
    // Shifts the board the opposite way, scaled like its content, so that the camera's point lands
    // on the origin.
    board->position = gameCamera.Flat() * -scale;
    Node& scenery = *background->node;
    const Vec2 offCentre = gameCamera.Flat() - scenery.position;
    // The scenery grows on both sides of its centre, so an offset counts twice: a view 1000 wide
    // and 200 off centre needs 1400. It never shrinks, which keeps it wide enough while the camera
    // moves.
    scenery.size.x = std::max(scenery.size.x, window.x / scale + 2 * std::abs(offCentre.x));
    scenery.size.y = std::max(scenery.size.y, window.y / scale + 2 * std::abs(offCentre.y));
}

// ---- ending ----

Routine MatchingGameManager::PerformEndGameSequence(float matchAudioSeconds) {
    // Taken before the waiting starts, so the ending doesn't count as playing time.
    const GameFinishedEvent result = Result(true);
    co_await Seconds(matchAudioSeconds + 0.5f);
    Use<AudioController>().PlayVoice(this, model->audio_completed);
    co_await Seconds(SecondsOf(model->audio_completed));
    if (model->HasReward()) {
        OnAllMatched();
        // The box opens only when the camera has arrived, and the child is to see that from near.
        co_await Seconds(cameraDelay + cameraTransitionTime + SecondsOf(model->reward->reveal_audio));
    }
    TransitionCameraToCircle();
    co_await Seconds(cameraTransitionTime);
    // With a reward the event was raised before the camera left for the circle; either way it is
    // raised once.
    if (!model->HasReward()) OnAllMatched();
    DistributeMatches();
    co_await Seconds(disableTimeAfterAllMatches);
    Use<LearningGameController>().GameCompleted(result);
}

void MatchingGameManager::DistributeMatches() {
    constexpr float radius = 8 * worldUnit, gapDegrees = 15, startDegrees = 10;
    const std::vector<Ref<MatchItemSetModel>>& groups = matchingGameController->ItemSets();
    float delay = 0;
    // Asks for places around the origin, as the pieces are children of the circle and move in its
    // coordinates.
    for (const auto& [position, itemId] :
         CircleLayoutUtility::DistributeMatchSetsOnCircle(groups, {}, radius, gapDegrees, startDegrees)) {
        // The groups come from the rules, which have dropped those with unknown ids, so the item
        // can be used directly.
        const Ref<MatchItemModel> item = model->GetMatchItemByID(itemId);
        Node& piece = *node->stage.templates.Instantiate("matching_item", *circle);
        piece.Get<CircleDistributionItem>()->Initialize(*model->matching_spot, *item);
        piece.scale = {0, 0, 1};
        Animate()
            .Append(To<&Node::scale>(piece, {1, 1, 1}, 0.5f, ease::OutBack))
            .Join(To<&Node::position>(piece, position.Flat(), 0.5f, ease::OutBack))
            .Delay(delay);
        // Each piece starts 0.15 s after the one before, so the circle fills in order: the fifth
        // begins at 0.6 s.
        delay += 0.15f;
    }
}

void MatchingGameManager::ForceEndGame() { Use<LearningGameController>().GameCompleted(Result(false)); }

GameFinishedEvent MatchingGameManager::Result(bool success) const {
    const double now = node->stage.clock.game;
    // If the game is closed before it has started, both times are the same and the result says 0
    // seconds.
    return {static_cast<float>(now - gameStartTime.value_or(now)), success,
            matchingGameController->CompletionCoefficient()};
}

}  // namespace Kelmo::Junior
