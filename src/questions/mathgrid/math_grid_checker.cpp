#include "questions/mathgrid/math_grid_checker.h"
#include "core/audio/audio_signals.h"
#include "core/in_sight.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "navigation/covered.h"
#include "questions/mathgrid/math_grid_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(MathGridChecker,
    property<&T::grid, &T::soundAnswerCorrect, &T::soundSelectCell, &T::soundLoseLife>(),
    on<&T::GridReady>(SignalsMathGridQT::cmd_Grid_Ready),
    on<&T::CheckTheAnswer>(SignalsMathGridQT::cmd_Check_Answer))

void MathGridChecker::GridReady() {
    if (guidedStart) guidedStart->Stop();
    selectedCell = nullptr;
    guidedSteps = 0;
    isOpen = !IsGuided();
    if (IsGuided()) guidedStart = Start(StartGuiding(), EndsWhen::Destroyed);
}

// ---- Filling in

void MathGridChecker::OnPointerDown(Pointer& pointer) {
    const Ref<Cell> cell = pointer.over ? pointer.over->Get<Cell>() : nullptr;
    if (!cell || cell->IsDisabled || cell->ActiveModel().locked || !cell->ActiveModel().IsInput()) return;
    if (cell != selectedCell) bus->Publish(AudioSignals::cmd_ClipSfx_Play, soundSelectCell);
    Select(cell);
}

void MathGridChecker::Select(const Ref<Cell>& cell) {
    if (selectedCell) selectedCell->Select(false);
    selectedCell = cell;
    if (selectedCell) selectedCell->Select(true);
}

void MathGridChecker::OnUpdate(float) {
    if (node->stage.keyboard.presses.empty() || IsCovered(*node)) return;
    for (const KeyPress& press : node->stage.keyboard.presses) {
        if (press.key == Key::Text) ProcessInput(press.text.substr(0, 1));
        if (press.key == Key::Backspace) Backspace();
        if (press.key == Key::Enter) CheckTheAnswer(false);
    }
}

void MathGridChecker::ProcessInput(const std::string& key) {
    int number = 0;
    if (std::from_chars(key.data(), key.data() + key.size(), number).ec != std::errc()) return;
    if (!selectedCell) return PointOut(EmptyCells());
    selectedCell->SetInput(std::to_string(number));

    const auto holdsBack = [](const Ref<Cell>& cell) {
        return !cell->IsFilled() || (cell->IsShowingFeedback() && !cell->CorrectAnswer());
    };
    if (IsGuided() && std::ranges::none_of(CellsOfStep(), holdsBack)) CheckTheAnswer(false);
}

void MathGridChecker::Backspace() {
    if (selectedCell) selectedCell->SetInput("");
}

// ---- Judging

std::vector<Ref<Cell>> MathGridChecker::WrongCells() const {
    std::vector<Ref<Cell>> wrong = IsGuided() ? CellsOfStep() : grid->InputCells();
    std::erase_if(wrong, [](const Ref<Cell>& cell) { return !cell->IsFilled() || cell->CorrectAnswer(); });
    return wrong;
}

std::vector<Ref<Cell>> MathGridChecker::EmptyCells() const {
    std::vector<Ref<Cell>> empty = grid->InputCells();
    std::erase_if(empty, [](const Ref<Cell>& cell) { return cell->IsFilled() || cell->ActiveModel().locked; });
    return empty;
}

std::vector<Ref<Cell>> MathGridChecker::MissingCells() const {
    std::vector<Ref<Cell>> missing = EmptyCells();
    std::erase_if(missing, &Cell::CorrectAnswer);
    return missing;
}

void MathGridChecker::PointOut(const std::vector<Ref<Cell>>& cells) {
    for (const Ref<Cell>& cell : cells) cell->PointOut();
}

// Many think that 07 needs no zero. Whoever has left out nothing else sees it.
void MathGridChecker::AskFor(const std::vector<Ref<Cell>>& missing) {
    const bool areZeros = std::ranges::all_of(missing, [](const auto& cell) { return cell->ActiveModel().value == "0"; });
    for (const Ref<Cell>& cell : missing) areZeros ? cell->AskForZero() : cell->PointOut();
}

void MathGridChecker::ShowSolution() const {
    for (const Ref<Cell>& cell : grid->InputCells()) {
        if (cell->CorrectAnswer()) continue;
        if (cell->ActiveModel().locked) cell->Unlock();
        cell->SetInput(cell->ActiveModel().value);
        cell->Feedback(true);
    }
}

void MathGridChecker::ShowFeedback() {
    for (const Ref<Cell>& cell : grid->InputCells()) {
        const bool isUnwrittenZero = cell->IsCarry() && !cell->IsFilled() && cell->CorrectAnswer();
        if (isUnwrittenZero || (cell->IsFilled() && !cell->ActiveModel().locked)) cell->Feedback(true);
    }
}

// A mistake costs one life, however often it is checked before the child mends it.
void MathGridChecker::CheckTheAnswer(bool calledFromWeb) {
    if (!isOpen || !IsRunning()) return;
    const bool result = GetResult();
    const std::vector<Ref<Cell>> wrong = WrongCells();
    const bool isKnown = !result && std::ranges::all_of(wrong, &Cell::IsShowingFeedback);
    if (calledFromWeb) bus->Publish(SignalsMathGridQT::cmd_Answer_Validated, result);
    Select(nullptr);
    ShowFeedback();
    if (isKnown) return PointOut(wrong);

    bus->Publish(AudioSignals::cmd_ClipSfx_Play, result ? soundAnswerCorrect : soundLoseLife);
    if (!result) return bus->Publish(SignalsMathGridQT::cmd_Change_Lives, -1);
    if (const auto missing = MissingCells(); !missing.empty()) return AskFor(missing);
    const std::size_t next = StepAfter(guidedSteps);
    if (!IsGuided() || next >= grid->ActiveModel()->guidedCellIds.size())
        return bus->Publish(SignalsMathGridQT::cmd_End, true);
    LockCells();
    UnlockStep(next);
}

// ---- Guiding

std::vector<Ref<Cell>> MathGridChecker::CellsOfStep(std::size_t step) const {
    std::vector<Ref<Cell>> onGrid;
    for (const Ref<CellModel>& model : grid->ActiveModel()->guidedCellIds[step])
        if (const Ref<Cell> cell = grid->Find(model->id)) onGrid.push_back(cell);
    return onGrid;
}

// A result that is shorter than the numbers leaves some without cells.
std::size_t MathGridChecker::StepAfter(std::size_t step) const {
    const std::size_t count = grid->ActiveModel()->guidedCellIds.size();
    do ++step;
    while (step < count && CellsOfStep(step).empty());
    return step;
}

Routine MathGridChecker::StartGuiding() {
    co_await SecondsInSight(*this, 2);
    isOpen = true;
    UnlockStep(0);
}

void MathGridChecker::LockCells() {
    for (const Ref<Cell>& cell : CellsOfStep()) cell->IsDisabled = true;
}

void MathGridChecker::UnlockStep(std::size_t step) {
    guidedSteps = step;
    for (const Ref<Cell>& cell : CellsOfStep()) cell->Unlock();
}

}  // namespace Kelmo::App::Mission
