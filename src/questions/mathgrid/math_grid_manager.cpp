#include "questions/mathgrid/math_grid_manager.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"
#include "questions/arithmetic/grid_builders.h"
#include "questions/mathgrid/math_grid_signals.h"
#include "questions/numpad/numpad.h"

namespace Kelmo::App::Mission {

DESCRIBE(MathGridManager,
    inject<&T::babel>(),
    property<&T::grid, &T::defaultColumnColorsPattern>(),
    on<&T::SetLives>(SignalsMathGridQT::cmd_Set_Lives),
    on<&T::ChangeLives>(SignalsMathGridQT::cmd_Change_Lives))

bool MathGridManager::Initialize(const Ref<MathGridQTDataModel>& question) {
    constexpr int defaultLives = 3;
    question->defaultColumnColorsPattern = defaultColumnColorsPattern;
    question->toprow = {babel->GetText("ZM"), babel->GetText("M"), babel->GetText("HT"), babel->GetText("ZT"),
                        babel->GetText("T"),  babel->GetText("H"), babel->GetText("Z"),  babel->GetText("E")};
    const Ref<GridModel> model = GridBuilderFor(question->math_operation).CreateGrid(question);
    if (!model) return false;
    SetLives(question->attempts > 0 ? question->attempts : defaultLives);
    grid->ApplyModel(model);
    return true;
}

void MathGridManager::SetLives(int count) {
    lives = count;
    bus->Publish(NumpadManager::cmd_Numpad_Set_Lives, lives);
}

void MathGridManager::ChangeLives(int delta) {
    if (lives + delta <= 0) OnEnd(false);
    SetLives(lives + delta);
}

void MathGridManager::OnEnd(bool isSolved) { bus->Publish(SignalsMathGridQT::cmd_Answer_Question, isSolved); }

}  // namespace Kelmo::App::Mission
