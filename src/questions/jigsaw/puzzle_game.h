// The table of a jigsaw. It shows the picture whole, scatters it, and reports once it is whole again and has been
// looked at. Two fingers zoom.
#pragma once

#include "engine/animation/particle_system.h"
#include "mission/question/mission_screen.h"
#include "questions/display/zoom_helper.h"
#include "questions/jigsaw/puzzle_builder.h"
#include "questions/jigsaw/puzzle_model.h"

namespace Kelmo::App::Mission {

class PuzzleGame : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& puzzleModel, const Ref<MissionContext>&) override;
    void ApplyModelWithPuzzleModel(const PuzzleModel&, const Ref<MissionContext>&);
    const PuzzlePieces& Pieces() const { return builder.PiecesList; }

private:
    enum class Phase { Whole, Scattered, Completed };

    void AfterAwake() override;
    void OnEnabled() override;
    void OnUpdate(float) override;
    void OnResized() override { FitTable(); }

    void FireShuffle();
    Routine ShuffleSoon();
    void OnPieceShuffleEnd();
    void OnPuzzleCompleted();
    void StartShowTime();
    void AnswerAndNext() { context->AnswerAndNext(true); }
    void GoOnWithoutPicture();

    void FitTable();
    void KeepZoomInView();
    void StandAbove(Vec2 byCard);
    void ShowInFreePart();

    Ref<Node> zoomed, tablePanel, nextButton;
    Ref<Sprite> masks;
    std::string highlightTemplate;
    Ref<ParticleSystem> sparkles;

    Material material;
    PuzzleBuilder builder;
    std::optional<ZoomHelper> zoom;
    PuzzleModel model;
    Ref<MissionContext> context;
    Phase phase = Phase::Whole;
    int piecesCount = 0, numberOfPiecesInPlace = 0;
    Ref<RoutineJob> shuffleRoutine;
    Ref<Sequence> showTimer;
    Vec2 taken;  // on the stage, by the card that follows an answer and who stands on it
    Ref<Sequence> steppingUp;
};

}  // namespace Kelmo::App::Mission
