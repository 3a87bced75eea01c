// Puts a sum on the paper, and counts the lives that the child has for it.
#pragma once

#include "core/i18n/babel.h"
#include "questions/mathgrid/grid_view.h"

namespace Kelmo::App::Mission {

class MathGridManager : public BehaviourV2 {
    DESCRIBED
public:
    bool Initialize(const Ref<MathGridQTDataModel>&);  // false when its numbers make no sum
    void SetLives(int);
    void ChangeLives(int delta);
    void OnEnd(bool isSolved);
    int Lives() const { return lives; }

private:
    Ref<Babel> babel;
    Ref<GridView> grid;
    std::vector<Color> defaultColumnColorsPattern;  // from the ones up
    int lives = 0;
};

}  // namespace Kelmo::App::Mission
