// Where a question and its answers are: one below the other, or side by side where the row on its node takes the place
// of the column. Both shrink until they fit; then Kelmo leaves, and answers in a list stand in pairs. What is still too
// high scrolls.
//
//     content: question_page
//         Column | wide enabled=false
//         Row | wide enabled=true
//         QuestionPage mascot=mascot
#pragma once

#include "core/behaviour_v2.h"
#include "engine/canvas/layout.h"
#include "questions/display/question_mascot.h"

namespace Kelmo {

void StandInRow(const Node&, bool);  // one that has a Row and a Column

class QuestionPage : public BehaviourV2 {
    DESCRIBED
public:
    bool IsRow() const { return node->Get<Row>()->IsEnabled(); }
    float RoomFor(const Node& answers) const;  // as high as they can be before the page scrolls
    Event<> resized;
    Event<> crowded;  // though Kelmo has left, there is more than fits

private:
    void FitNode(Axis) override;
    float Width(float room) const;
    Edges Padding() const { return IsRow() ? node->Get<Row>()->padding : node->Get<Column>()->padding; }
    void OnResized() override { resized(); }
    void OnUpdate(float) override;
    void KeepQuestionInSight() const;

    Ref<QuestionMascot> mascot;
    float widest = 1600;  // of the column. On a WideScreen all pages are as wide as the frame
    float lastView = 0;   // its height, a frame ago
    int framesTooHigh = 0;
};

}  // namespace Kelmo
