// Beside the open grid: what can be built in this world, with a question mark for each area that is still to come.
#pragma once

#include "junior/blocks/pattern_card.h"

namespace Kelmo::Junior {

class LegendItem : public JuniorComponent {
    DESCRIBED
public:
    void ApplyModel(const AreaModel&);
    void SetUnlocked(bool unlocked);

private:
    Ref<Picture> backgroundImage;
    Ref<PatternCard> card;
    Ref<Node> questionMarkImage;
};

class LegendManager : public JuniorComponent {
    DESCRIBED
    static constexpr std::size_t mostItems = 10, itemsInColumn = 5;

    void OnEnabled() override;

    void AssignWorldModel(const Ref<WorldModel>&);
    void PopulateLegend(const WorldModel&);
    static std::vector<Ref<AreaModel>> GetAreasWithPattern(const WorldModel&);
    void DisableAllLegendItems();
    void FitPanel();
    void UnlockLegendItem(const Ref<AreaModel>&);

    void OpenLegend();
    void CloseLegend();
    float HiddenX() const { return legendItemContainer->node->size.x + safeAreaPadding; }

    Ref<Grid> legendItemContainer;
    float padding = -16, safeAreaPadding = 300;
    std::vector<std::pair<Ref<AreaModel>, Ref<LegendItem>>> legendItems;
    Ref<Sequence> legendSequence;
};

}  // namespace Kelmo::Junior
