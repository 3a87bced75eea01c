// Parts of a page that make do with less where it does not fit: first those of rank 1, then those of rank 2, until the
// rest fits.
//
//     mascot: question_mascot
//         GivesWay rank=1
//     answers:
//         GivesWay rank=2
//
// What each of them can do without is up to the components on its node, which ask for less once `GivesWay::On` is true.
#pragma once

#include "engine/scene/node.h"

namespace Engine {

class GivesWay : public Component {
    DESCRIBED
public:
    int rank = 1;

    static bool On(const Node&);
    static float Fit(Node& page, float height);  // for FitNode; returns the height that it needs after that

private:
    bool isOn = false;
};

}  // namespace Engine
