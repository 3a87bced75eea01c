// Lets the child fill in a sum in columns, and judges it. A guided one is checked as soon as a step is full.
#pragma once

#include "questions/mathgrid/grid_view.h"
#include "questions/numpad/numpad.h"

namespace Kelmo::App::Mission {

class MathGridChecker : public BehaviourV2, public IMathGridChecker, public PressHandler {
    DESCRIBED
public:
    void GridReady();
    void ProcessInput(const std::string& key) override;
    void Backspace() override;
    void CheckTheAnswer(bool calledFromWeb) override;
    bool GetResult() const { return WrongCells().empty(); }
    void ShowSolution() const;

private:
    void OnUpdate(float) override;
    void OnPointerDown(Pointer&) override;
    void Select(const Ref<Cell>&);
    void ShowFeedback();
    std::vector<Ref<Cell>> WrongCells() const;    // an empty one never is
    std::vector<Ref<Cell>> EmptyCells() const;    // that can be filled in
    std::vector<Ref<Cell>> MissingCells() const;  // without which the sum is not done
    static void PointOut(const std::vector<Ref<Cell>>&);
    static void AskFor(const std::vector<Ref<Cell>>& missing);

    bool IsGuided() const { return grid->ActiveModel()->dataModel->guided; }
    std::vector<Ref<Cell>> CellsOfStep(std::size_t) const;
    std::vector<Ref<Cell>> CellsOfStep() const { return CellsOfStep(guidedSteps); }
    std::size_t StepAfter(std::size_t) const;
    Routine StartGuiding();
    void LockCells();
    void UnlockStep(std::size_t step);

    Ref<GridView> grid;
    Ref<AudioClip> soundAnswerCorrect, soundSelectCell, soundLoseLife;

    Ref<Cell> selectedCell;
    std::size_t guidedSteps = 0;  // that are done
    Ref<RoutineJob> guidedStart;
    bool isOpen = false;  // before that all cells are locked, and a check would find nothing missing
};

}  // namespace Kelmo::App::Mission
