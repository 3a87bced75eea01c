// The levels of a mission, and the chest behind them.
//
//     bar->ApplyModel(mission, MissionProgressBar::State::Default, nullptr);   // the child picks a level
//     bar->ApplyModel(mission, MissionProgressBar::State::LevelCompleted, quiz);
//     bar->AnimateComplete();
#pragma once

#include "core/builders/list_builder.h"
#include "home/content/mission_trainer_model.h"
#include "home/levels/mission_progress_button.h"

namespace Kelmo::App::Components {

class MissionProgressBar : public BehaviourV2 {
    DESCRIBED
public:
    enum class State {
        Default,
        LevelCompleted,  // a moment ago, the level that is given
        NextLevel        // the one behind it is about to open
    };

    void ApplyModel(const Ref<Mission::MissionTrainerModel>&, State, const Ref<Mission::QuizModel>&);
    Ref<Mission::QuizModel> SelectedQuiz() const;  // null only when there are no levels
    int RowCount() const { return rowCount; }
    Event<> onSelectionChanged;

    Sequence& AnimateComplete() { return AnimateComplete(selectedIndex); }
    Sequence& AnimateComplete(int index);
    Sequence& AnimateUnlocked();  // of the level behind the selected one
    Sequence& AnimateUnlocked(int index) { return buttons[index]->AnimateUnlocked(); }

private:
    void AfterAwake() override;
    int IndexToSelect(const Ref<Mission::QuizModel>&) const;
    void CountRows();
    void Build(State);
    void AddLevel(ListBuilder& row, int index, State);
    void AddChest(ListBuilder& row);
    bool IsLocked(int index, State) const;
    bool IsCompleted(int index, State) const;

    Ref<ListBuilder> rows;
    Ref<KelmoToggleGroup> toggleGroup;
    int maxButtonsPerRow = 6;

    Ref<Mission::MissionTrainerModel> model;
    std::vector<Ref<MissionProgressButton>> buttons;
    int selectedIndex = -1;
    int rowCount = 0, buttonsPerRow = 0;
    bool showChestReward = false;
};

}  // namespace Kelmo::App::Components
