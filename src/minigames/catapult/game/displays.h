// The three ways in which the answers stand before the slingshot, always in the order in which they came. They drop
// into their places.
#pragma once

#include "minigames/catapult/game/targets.h"

namespace Kelmo::Catapult {

inline constexpr float dropHeight = 3, dropSeconds = 0.25f;

class ICatapultDisplayType {
public:
    virtual ~ICatapultDisplayType() = default;

    virtual std::vector<Ref<ICatapultTarget>> Targets() const = 0;
    virtual void ApplyModel(const ChoiceQuestionModel&) = 0;
    virtual Ref<WorldCamera> GetCamera() const = 0;
    virtual void HoldStill() {}  // for the ball, which flies to where the child has aimed
};

// A pyramid. Each can has a camera and a text of its own far outside the scenery, whose picture is its label.
class CansDisplayTypeController : public Component, public ICatapultDisplayType {
    DESCRIBED
public:
    std::vector<Ref<ICatapultTarget>> Targets() const override { return {targets.begin(), targets.end()}; }
    void ApplyModel(const ChoiceQuestionModel&) override;
    Ref<WorldCamera> GetCamera() const override { return myCamera; }

private:
    void SpawnMissingTargets(std::size_t count);
    Ref<Text> MakeLabel(Node& can);
    void ReorganizeCans(std::size_t count);
    void LeaveOnly(const CanCatapultTarget& right);
    void DropCansAbove(const CanCatapultTarget&);
    void Settle(Node& can, Vec3 place);

    Ref<WorldCamera> myCamera;
    Ref<Node> canContainer;
    std::string baseCan;
    std::vector<Ref<CanCatapultTarget>> targets;
};

// Answers beyond the number of boards are not shown.
class BoardsDisplayTypeController : public Component, public ICatapultDisplayType {
    DESCRIBED
public:
    std::vector<Ref<ICatapultTarget>> Targets() const override { return {_targets.begin(), _targets.end()}; }
    void ApplyModel(const ChoiceQuestionModel&) override;
    Ref<WorldCamera> GetCamera() const override { return myCamera; }

private:
    void OnCreated() override;

    Ref<WorldCamera> myCamera;
    std::vector<Ref<BoardCatapultTarget>> _targets;
};

struct CatapultPanelTargetModel {
    float width;
    Ref<ChoiceAnswerModel> answer;
};

// A belt along z that carries the answers past, again and again.
class CatapultPanelMoveHolder : public Component {
    DESCRIBED
public:
    void AddOriginalPanel(const Ref<ChoiceAnswerModel>&);
    void BuildAllPanels();
    void StopScrolling() { isMoving = false; }
    const std::vector<Ref<PanelCatapultTarget>>& GetCatapultTargets() const { return targets; }

private:
    void OnUpdate(float seconds) override;
    void BuildPanel(const CatapultPanelTargetModel&, Vec3 place);

    Ref<Node> startPoint, endPoint;
    std::string panelTargetTemplate;
    float panelMargin = 0.15f;
    Vec3 panelScale{0.8f, 0.8f, 0.8f}, panelMoveSpeed{0, 0, 1};

    std::vector<CatapultPanelTargetModel> panelTargetOriginalModels;
    std::vector<Ref<PanelCatapultTarget>> targets;
    std::vector<Vec3> hooks;  // where each hangs, or would if it had not been knocked off
    float above = dropHeight;  // at first
    float panelTargetBoxColliderSizeX = 0;
    bool isMoving = true;
};

class PanelsDisplayTypeController : public Component, public ICatapultDisplayType {
    DESCRIBED
public:
    std::vector<Ref<ICatapultTarget>> Targets() const override;
    void ApplyModel(const ChoiceQuestionModel&) override;
    Ref<WorldCamera> GetCamera() const override { return myCamera; }
    void HoldStill() override { catapultPanelMoveHolder->StopScrolling(); }

private:
    Ref<WorldCamera> myCamera;
    Ref<CatapultPanelMoveHolder> catapultPanelMoveHolder;
};

}  // namespace Kelmo::Catapult
