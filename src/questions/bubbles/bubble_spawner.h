// Sends up one bubble after the other, in another column and with another answer than the last where it can.
#pragma once

#include "questions/answers/layout_tweaker.h"
#include "questions/bubbles/bubble.h"

#include <set>

namespace Kelmo::App::Mission {

class BubbleSpawner : public BehaviourV2 {
    DESCRIBED
public:
    void StartSpawning(const Ref<ExtremeMultiSelectQuestionModel>&);
    void StopSpawning() { isSpawning = false; }
    void Clear();  // and stops
    void ShowRightAnswers();
    void ClearOccupier(int column) { occupiedColumns.erase(column); }

private:
    void OnEnabled() override { Start(UpdateSpawner()); }
    Routine UpdateSpawner();
    bool TrySpawn();
    std::vector<int> FreeColumns() const;
    std::vector<Ref<BubbleModel>> Candidates() const;
    int InstancesOnScreen(const Ref<BubbleModel>&) const;
    void SpawnBubble(const Ref<BubbleModel>&, int column);

    std::string bubbleTemplate;
    Ref<ILayoutTweaker> layoutTweaker;

    Ref<ExtremeMultiSelectQuestionModel> game;
    bool isSpawning = false;
    std::vector<Ref<Bubble>> bubbles;
    std::set<int> occupiedColumns;
    Ref<BubbleModel> lastModel;
    int lastColumn = -1;
};

}  // namespace Kelmo::App::Mission
