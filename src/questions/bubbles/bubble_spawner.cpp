#include "questions/bubbles/bubble_spawner.h"
#include "core/audio/audio_signals.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "questions/extreme/extreme_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(BubbleSpawner,
    property<&T::bubbleTemplate, &T::layoutTweaker>(),
    on<&T::ClearOccupier>(ExtremeMultiSelectSignals::CLEAROCCUPIER))

template <class T>
static T AnyBut(const T& last, std::vector<T> choices) {
    if (choices.size() > 1) std::erase(choices, last);
    return choices[Random::Below(static_cast<int>(choices.size()))];
}

void BubbleSpawner::StartSpawning(const Ref<ExtremeMultiSelectQuestionModel>& played) {
    game = played;
    isSpawning = true;
}

void BubbleSpawner::Clear() {
    StopSpawning();
    for (const Ref<Bubble>& bubble : std::exchange(bubbles, {}))
        if (bubble) bubble->DestroyBubble();
    occupiedColumns.clear();
}

Routine BubbleSpawner::UpdateSpawner() {
    constexpr float betweenChecks = 0.05f, afterSpawn = 0.5f;
    while (true) {
        if (isSpawning && TrySpawn()) co_await Seconds(afterSpawn);
        co_await Seconds(betweenChecks);
    }
}

bool BubbleSpawner::TrySpawn() {
    std::erase(bubbles, nullptr);
    const std::vector<int> columns = FreeColumns();
    const std::vector<Ref<BubbleModel>> answers = Candidates();
    if (columns.empty() || answers.empty()) return false;
    lastColumn = AnyBut(lastColumn, columns);
    lastModel = AnyBut(lastModel, answers);
    SpawnBubble(lastModel, lastColumn);
    return true;
}

// They stand still, also those that had not come up, and the others make room for them.
void BubbleSpawner::ShowRightAnswers() {
    std::erase(bubbles, nullptr);
    for (const Ref<Bubble>& bubble : bubbles)
        if (!bubble->Model()->is_correct && !bubble->IsAnswered()) bubble->node->SetActive(false);
    occupiedColumns.clear();
    for (const Ref<Bubble>& bubble : bubbles)
        if (bubble->Model()->is_correct && !bubble->IsAnswered()) occupiedColumns.insert(bubble->Column());
    for (const Ref<BubbleModel>& answer : game->bubbles) {
        const std::vector<int> columns = FreeColumns();
        if (answer->is_correct && InstancesOnScreen(answer) == 0 && !columns.empty())
            SpawnBubble(answer, columns[columns.size() / 2]);
    }
    for (const Ref<Bubble>& bubble : bubbles)
        if (bubble->Model()->is_correct && !bubble->IsAnswered()) bubble->StandAsRight();
}

std::vector<int> BubbleSpawner::FreeColumns() const {
    std::vector<int> columns;
    for (int column = 0; column < game->max_bubbles; ++column)
        if (!occupiedColumns.contains(column)) columns.push_back(column);
    return columns;
}

std::vector<Ref<BubbleModel>> BubbleSpawner::Candidates() const {
    std::vector<Ref<BubbleModel>> answers = game->bubbles;
    std::erase_if(answers, [this](const Ref<BubbleModel>& one) { return InstancesOnScreen(one) >= one->frequency; });
    return answers;
}

int BubbleSpawner::InstancesOnScreen(const Ref<BubbleModel>& answer) const {
    return static_cast<int>(std::ranges::count(bubbles, answer, &Bubble::Model));
}

void BubbleSpawner::SpawnBubble(const Ref<BubbleModel>& answer, int column) {
    constexpr int eruptions = 5;
    bubbles.push_back(node->stage.templates.Instantiate(bubbleTemplate, *node)->Get<Bubble>());
    bubbles.back()->ApplyModel(answer, column, {node->RealSize(), game->max_bubbles});
    ++answer->active_bubbles;
    occupiedColumns.insert(column);
    bus->Publish(AudioSignals::cmd_Sfx_Play, FormatText("sfx://bubblepopper/erupt-{0}", 1 + Random::Below(eruptions)));

    AnswerFaces faces;
    for (const Ref<Bubble>& bubble : bubbles) faces.push_back(bubble->Face());
    layoutTweaker->TweakLayout(faces);
}

}  // namespace Kelmo::App::Mission
