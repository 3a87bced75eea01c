#include "questions/jigsaw/puzzle_game.h"
#include "core/audio/audio_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/drawing/sprites.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(PuzzleGame,
    property<&T::zoomed, &T::tablePanel, &T::nextButton, &T::masks, &T::highlightTemplate, &T::sparkles>(),
    on<&T::OnPieceShuffleEnd>(PuzzleSignals::cmd_PieceShuffleEnd),
    on<&T::StandAbove>(MissionSignals::cmd_question_stand_above))

static constexpr float leastZoom = 1, mostZoom = 4;

void PuzzleGame::AfterAwake() {
    material = PieceMaterial(*masks);
    tablePanel->Get<PuzzleShadows>()->material = material;
    zoom.emplace(*zoomed, leastZoom, mostZoom);
    builder.OnPuzzleCompleted = [this] { OnPuzzleCompleted(); };
    nextButton->Get<IButton>()->onClick.Add(*this, [this] { GoOnWithoutPicture(); });
}

// ---- From the whole picture to the report

void PuzzleGame::ApplyModel(const Payload& puzzleModel, const Ref<MissionContext>& answered) {
    ApplyModelWithPuzzleModel(puzzleModel.As<PuzzleModel>(), answered);
}

static int ColumnsFor(int pieces) { return static_cast<int>(std::sqrt(static_cast<float>(std::max(pieces, 4)))); }

void PuzzleGame::ApplyModelWithPuzzleModel(const PuzzleModel& puzzle, const Ref<MissionContext>& answered) {
    model = puzzle;
    context = answered;
    phase = Phase::Whole;
    numberOfPiecesInPlace = 0;
    taken = {};
    SafeKill(showTimer);
    SafeKill(steppingUp);
    if (shuffleRoutine) shuffleRoutine->Stop();
    FitTable();
    nextButton->SetActive(!model.image_url_sprite);
    nextButton->Get<IButton>()->SetInteractable(true);
    if (!model.image_url_sprite) return builder.CleanPieces();

    builder.BuildPieces(model.image_url_sprite, material, *tablePanel, ColumnsFor(model.pieces_count),
                        highlightTemplate);
    piecesCount = static_cast<int>(Pieces().size());
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string("sfx://puzzle-game/breaking-pieces"));
    FireShuffle();
}

// Waits end when the table is hidden, by another screen for instance. Back in sight, they begin again.
void PuzzleGame::OnEnabled() {
    if (Pieces().empty()) return;
    if (phase == Phase::Whole) FireShuffle();
    if (phase == Phase::Completed) StartShowTime();
}

void PuzzleGame::FireShuffle() { shuffleRoutine = Start(ShuffleSoon()); }

Routine PuzzleGame::ShuffleSoon() {
    bus->Publish(GameSignals::cmd_freeze_gun_freeze);
    co_await Seconds(2);
    phase = Phase::Scattered;
    builder.ShufflePieces(true);
}

void PuzzleGame::OnPieceShuffleEnd() {
    if (++numberOfPiecesInPlace == piecesCount) bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
}

void PuzzleGame::OnPuzzleCompleted() {
    phase = Phase::Completed;
    context->Answer(true);
    for (const Ref<PuzzleItem>& piece : Pieces()) piece->isInitializing = true;
    FitTable();
    Pieces().front()->CenterAll();
    sparkles->Emit(24);
    StartShowTime();
}

void PuzzleGame::StartShowTime() {
    SafeKill(showTimer);
    showTimer = Animate(EndsWhen::SwitchedOff).Wait(model.show_time).Call([this] { AnswerAndNext(); });
}

void PuzzleGame::GoOnWithoutPicture() {
    nextButton->Get<IButton>()->SetInteractable(false);
    AnswerAndNext();
}

// ---- The table's size

// Once pieces lie about, the table keeps its shape: none of them may end up beside it.
void PuzzleGame::FitTable() {
    constexpr Vec2 leastRoom{PuzzleBuilder::boardSize, 1440};  // four rows of the pieces of a 3 by 3 jigsaw
    constexpr Vec2 margins{40, 40};                            // for knobs that hang over its edge
    const Vec2 room = node->RealSize() - margins;
    if (room.x <= 0 || room.y <= 0) return;
    zoomed->size = node->RealSize();
    zoomed->pivot = {0.5f, 0.5f};
    zoomed->position = {};
    zoomed->scale = {1, 1, 1};
    const Vec2 fits = room / (phase == Phase::Whole ? leastRoom : tablePanel->size);
    const float scale = std::min(fits.x, fits.y);
    tablePanel->scale = Evenly(scale);
    if (phase == Phase::Whole) tablePanel->size = room * (1 / scale);
}

void PuzzleGame::OnUpdate(float) {
    if (phase == Phase::Completed) return ShowInFreePart();
    if (phase != Phase::Scattered || TouchCount(node->stage) < 2) {
        zoom->isCenterPivotInitialized = false;
        return;
    }
    zoom->ZoomUnzoomMove();
    KeepZoomInView();
}

// So that zooming out always brings the whole table back.
void PuzzleGame::KeepZoomInView() {
    const float scale = std::clamp(zoomed->scale.x, leastZoom, mostZoom);
    zoomed->scale = Evenly(scale);
    for (const Axis axis : {&Vec2::x, &Vec2::y}) {
        const float centred = (zoomed->pivot.*axis - 0.5f) * zoomed->size.*axis * scale;
        const float play = zoomed->size.*axis * (scale - 1) / 2;
        zoomed->position.*axis = std::clamp(zoomed->position.*axis, centred - play, centred + play);
    }
}

// The table stays where it is, since it fills the screen. The finished picture steps up.
void PuzzleGame::StandAbove(Vec2 byCard) {
    constexpr float titleOfCard = 56;
    const Vec2 all = byCard.y > 0 ? byCard + Vec2{0, titleOfCard} : Vec2();
    SafeKill(steppingUp);
    steppingUp = Animate().Append(To<&PuzzleGame::taken>(*this, all, 0.4f, ease::OutCubic));
}

void PuzzleGame::ShowInFreePart() {
    constexpr Vec2 margins{60, 60};
    const Rect screen = node->stage.Root().Bounds().Without({.bottom = taken.y, .right = taken.x});
    const Rect free = node->ToStage().Inverse().BoundsOf(node->Bounds().Overlap(screen));
    const Vec2 fits = (free.Size() - margins) / (tablePanel->scale.Flat() * PuzzleBuilder::PictureSize());
    zoomed->scale = Evenly(std::min({fits.x, fits.y, 1.0f}));
    zoomed->position = free.Centre() - node->rect.Centre();
}

}  // namespace Kelmo::App::Mission
