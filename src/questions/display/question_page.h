// Where a question and its answers are: one below the other, or side by side. Both shrink until they fit; what is still
// too high scrolls.
//
//     QuestionPage mascot=mascot | wide isRow=true
#pragma once

#include "core/behaviour_v2.h"
#include "engine/canvas/layout.h"
#include "questions/display/question_mascot.h"

namespace Kelmo {

void StandInRow(const Node&, bool);  // one that has a Row and a Column

class QuestionPage : public BehaviourV2 {
    DESCRIBED
public:
    bool IsRow() const { return isRow; }
    void FollowScreen();  // which may have become a wide one, or none
    float RoomFor(const Node& answers) const;  // as high as they can be before the page scrolls
    Event<> resized;

private:
    void AfterAwake() override;
    void Arrange();
    void FitNode(Axis) override;
    float Width(float room) const;
    void OnResized() override;
    void OnUpdate(float) override;
    void KeepQuestionInSight() const;

    bool isRow = false;      // as the template wants it on this screen
    bool isInRow = false;    // as it has been arranged
    float leastPicture = 0;  // in a column
    Ref<Node> asked;         // where a WideScreen has one column, Kelmo stands beside the question
    Ref<Node> picture;       // side by side it may be lower, so that a keyboard covers none of it
    Ref<QuestionMascot> mascot;
    float widest = 1600;  // of the column. On a WideScreen all pages are as wide as the frame
    float lastView = 0;   // its height, a frame ago
    int framesTooHigh = 0;
};

}  // namespace Kelmo
