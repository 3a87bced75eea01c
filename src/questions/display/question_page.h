// Where a question and its answers are: one below the other, or side by side where the row on its node takes the place
// of the column. Both shrink until they fit. Where that is not enough, those below give way that have a rank: Kelmo
// leaves, then answers stand closer together or in pairs. What is still too high scrolls.
//
//     content: question_page
//         Column | wide enabled=false
//         Row | wide enabled=true
//         asked: question_half
//             mascot: question_mascot
//         answers: question_half
//             list:
//                 GivesWay rank=2
#pragma once

#include "core/behaviour_v2.h"
#include "engine/canvas/layout.h"

namespace Kelmo {

void StandInRow(const Node&, bool);  // one that has a Row and a Column

class QuestionPage : public BehaviourV2 {
    DESCRIBED
public:
    bool IsRow() const { return node->Get<Row>()->IsEnabled(); }
    float RoomFor(const Node& answers) const;  // as high as they can be before the page scrolls
    Event<> resized;

private:
    void FitNode(Axis) override;
    void PlaceChildren(Axis) override;
    float Width(float room) const;
    float Height(float view) const;
    Edges Padding() const { return IsRow() ? node->Get<Row>()->padding : node->Get<Column>()->padding; }
    float RoomInRow() const;
    void OnResized() override { resized(); }

    float widest = 1600;  // of the column. On a WideScreen all pages are as wide as the frame
};

}  // namespace Kelmo
