#include "home/levels/mission_progress_bar.h"
#include "engine/scene/setting.h"
#include "ui/images/image_reference.h"

#include <algorithm>

namespace Kelmo::App::Components {

DESCRIBE(MissionProgressBar, property<&T::maxButtonsPerRow>())

using Mission::MissionTrainerModel, Mission::QuizModel;

void MissionProgressBar::AfterAwake() {
    rows = node->Get<ListBuilder>();
    toggleGroup = node->Get<KelmoToggleGroup>();
    toggleGroup->onOnChange.Add(*this, [this](const Ref<KelmoToggle>&) { onSelectionChanged(); });
}

void MissionProgressBar::ApplyModel(const Ref<MissionTrainerModel>& mission, State state, const Ref<QuizModel>& quiz) {
    model = mission;
    buttons.clear();
    selectedIndex = -1;
    const bool hasLevels = model && !model->quizzes.empty();
    node->SetActive(hasLevels);
    if (!hasLevels) return;
    selectedIndex = IndexToSelect(quiz);
    CountRows();
    Build(state);
    if (selectedIndex >= 0 && state != State::NextLevel) buttons[selectedIndex]->SetIsOn(true);
    node->SetActive(buttons.size() > 1);
}

// Without a quiz, the last one that is open; or the first again once all are done.
int MissionProgressBar::IndexToSelect(const Ref<QuizModel>& quiz) const {
    const std::vector<Ref<QuizModel>>& quizzes = model->quizzes;
    const auto last = static_cast<int>(quizzes.size()) - 1;
    if (quiz) {
        const auto found = std::ranges::find(quizzes, quiz);
        return found == quizzes.end() ? -1 : static_cast<int>(found - quizzes.begin());
    }
    int open = last;
    while (open >= 0 && quizzes[open]->is_locked()) --open;
    return open == last && quizzes[last]->is_completed() ? 0 : open;
}

Ref<QuizModel> MissionProgressBar::SelectedQuiz() const {
    if (!model || model->quizzes.empty()) return nullptr;
    const auto selected = std::ranges::find_if(buttons, [](const auto& button) { return button->IsOn(); });
    return model->quizzes[selected == buttons.end() ? 0 : selected - buttons.begin()];
}

// ---- the rows ----

void MissionProgressBar::CountRows() {
    const auto levels = static_cast<int>(model->quizzes.size());
    showChestReward = model->show_chest && !model->is_completed && levels > 1;
    const int slots = levels + showChestReward;
    const auto divideUp = [](int count, int by) { return (count + by - 1) / by; };
    rowCount = divideUp(slots, maxButtonsPerRow);
    buttonsPerRow = divideUp(slots, rowCount);
}

void MissionProgressBar::Build(State state) {
    rows->RemoveAll();
    const auto levels = static_cast<int>(model->quizzes.size());
    for (int slot = 0; slot < rowCount * buttonsPerRow; ++slot) {
        const Ref<ListBuilder> row = rows->Resolve<ListBuilder>(slot / buttonsPerRow);
        if (slot < levels)
            AddLevel(*row, slot, state);
        else if (slot == levels && showChestReward)
            AddChest(*row);
        else
            row->Resolve<MissionProgressButton>()->Hide();
    }
}

void MissionProgressBar::AddLevel(ListBuilder& row, int index, State state) {
    const Ref<QuizModel>& quiz = model->quizzes[index];
    const bool isLast = index + 1 == static_cast<int>(model->quizzes.size());
    const Ref<MissionProgressButton> button = row.Resolve<MissionProgressButton>("level " + quiz->level);
    button->ApplyModel({.quizModel = quiz,
                        .toggleGroup = toggleGroup,
                        .left = index % buttonsPerRow == 0,
                        .right = isLast || (index + 1) % buttonsPerRow == 0,
                        .completed = IsCompleted(index, state),
                        .locked = IsLocked(index, state)},
                       state == State::Default);
    buttons.push_back(button);
}

void MissionProgressBar::AddChest(ListBuilder& row) {
    const Ref<Node> chest = node->stage.templates.Instantiate("level_chest", row.Target());
    chest->Get<ImageReference>()->SetImage(model->CanShowFancyChest() ? ImagesEnum::RewardChestFancy
                                                                      : ImagesEnum::RewardChestRegular);
}

bool MissionProgressBar::IsCompleted(int index, State state) const {
    return model->quizzes[index]->is_completed() && !(state == State::LevelCompleted && index == selectedIndex);
}

bool MissionProgressBar::IsLocked(int index, State state) const {
    if (state == State::LevelCompleted) return index > selectedIndex;
    return model->quizzes[index]->is_locked() || (state == State::NextLevel && index == selectedIndex + 1);
}

// ---- animations ----

Sequence& MissionProgressBar::AnimateComplete(int index) {
    const bool isThere = index >= 0 && index < static_cast<int>(buttons.size());
    return isThere ? buttons[index]->AnimateComplete() : Animate();
}

Sequence& MissionProgressBar::AnimateUnlocked() {
    const int next = selectedIndex + 1;
    return next < static_cast<int>(buttons.size()) ? AnimateUnlocked(next) : Animate();
}

}  // namespace Kelmo::App::Components
