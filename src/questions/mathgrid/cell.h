// One square of a sum in columns: a given digit, a sign, or a field to fill in. That of a carry is smaller.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "questions/arithmetic/grid_model.h"
#include "ui/effects/round_effect.h"

namespace Kelmo::App::Mission {

class Cell : public Component {
    DESCRIBED
public:
    enum class State { Inactive, Normal, Locked };

    void ApplyModel(const Ref<CellModel>&, bool prefill);  // null leaves the square empty
    const CellModel& ActiveModel() const { return *activeModel; }
    bool IsCarry() const { return activeModel->cellType == CellType::Carry; }

    void SetInput(const std::string& text);  // another one takes the feedback away
    bool IsFilled() const { return !answer->text.empty(); }
    bool CorrectAnswer() const;

    void Select(bool);
    void PointOut();  // it lacks a digit, and is lit until it has one
    void AskForZero();  // likewise, and shows which
    void Feedback(bool show);
    bool IsShowingFeedback() const { return showingFeedback; }

    void Appear(State, float delay);
    void Unlock();

    bool IsDisabled = false;  // its guided step is done

private:
    void OnResized() override;
    void OnDisabled() override;
    void ShowText(const std::string&);
    void RefreshColor();
    Color FrameColor() const;
    void Twirl(float delay);
    void ShowLock();

    Ref<Node> design;  // drawn for a square of 150, and scaled to this one
    Ref<Node> animationParent, light, zero, wrongAnswerImage;
    Ref<Picture> backgroundImg, innerImg, lock;
    Ref<Text> answer;
    Color regularCellColor, emptyCellColor, rimColor;
    Vec2 filledInMargin, selectedMargin, emptyMargin;  // sizes of the face

    Ref<CellModel> activeModel;
    State activeState = State::Inactive;
    bool selected = false, isPointedOut = false, showingFeedback = false;
    Ref<Sequence> twirl, lockAnimation;
};

}  // namespace Kelmo::App::Mission
