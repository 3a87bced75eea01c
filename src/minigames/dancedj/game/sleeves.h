// The answers as sleeves with a record in each, and where they stand.
#pragma once

#include "engine/drawing/picture.h"
#include "minigames/dancedj/game/camera_rig.h"
#include "minigames/dancedj/game/record.h"

namespace Kelmo::App::DanceDJ {

class VinylAnswer : public Component {
    DESCRIBED
public:
    void ResetAnswerBox();
    void ReceiveAnswer(const QuestionData::Answer&);  // its picture if it has one, else its words
    void ToggleActive(bool on) { node->SetActive(on); }
    float GetFontSize() const { return label->Layout().size; }
    void SetFontSize(float size);  // and it no longer shrinks to fit
    void MoveAnswerToCheckingPosition() { chosen(); }
    void Answered();
    void ShowAnswerResult() { ShowRecord(IsCorrect() ? *correctMesh : *incorrectMesh); }
    bool IsCorrect() const { return answer.is_correct; }

    void MoveTo(const Node& place, float seconds, float delay = 0);
    Sequence& NextMotion();

    Vec3 DefaultLocalPosition;
    QuestionData::Answer answer;
    Ref<Text> label;
    Ref<InputReceptor> inputReceptor;
    Event<> chosen, played;  // its record is halfway, and lies on the turntable

private:
    void OnCreated() override;
    void ShowRecord(const Node& mesh);

    Ref<Picture> picture;
    Ref<Node> baseMesh, correctMesh, incorrectMesh;
    struct {
        BodySettings settings;
        Vec3 position;
    } recordData;  // in its sleeve
    Ref<Sequence> motion;
};

// Its children are the places for that many answers.
class AnswerTargets : public Component {
    DESCRIBED
public:
    std::vector<Vec3> GetPositions() const;
};

class AnswerPositionController : public Component {
    DESCRIBED
public:
    void Reset(std::size_t count);
    void SetOffsetPositions(float xOffset);  // below the screen
    void AnimateUp();
    void MoveAnswerToCheckingSpot(const Ref<VinylAnswer>&);
    void MoveCorrectAnswer();  // to where the wrong one is, which steps aside
    bool IsAnswerChosen() const { return bool(currentVinylAnswer); }

    std::vector<Ref<VinylAnswer>> answers;

private:
    static constexpr float preAnimateYOffset = 4, downPosOffset = 2;

    void CalculateCheckingPositions();

    Ref<Node> bottomBoundingEdge, checkingPosition, incorrectPosition;
    Ref<AnswerTargets> twoTargets, threeTargets, fourMobileTargets;
    Ref<FrustrumInfo> frustrumInfo;
    Ref<Sequence> seq;
    Ref<VinylAnswer> currentVinylAnswer;
};

}  // namespace Kelmo::App::DanceDJ
