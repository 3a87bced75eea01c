// What the answers stand on: cans, boards and panels. Each stands still until the ball hits it.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/physics/rigidbody.h"
#include "minigames/catapult/game/catapult_signals.h"
#include "minigames/hosting/game_parts.h"

namespace Kelmo::Catapult {

// What the feedback needs of a target. The arrows are given in the world, one place and one rotation each.
class ICatapultTarget {
public:
    virtual ~ICatapultTarget() = default;

    virtual std::vector<Vec3> greenArrowPosition() const = 0;
    virtual std::vector<Vec3> greenArrowEulerAngle() const = 0;
    virtual Node& greenArrowParentTransform() const = 0;
    virtual void SetColor(Color) = 0;
    virtual ICatapultTarget* GetCorrectTarget() = 0;  // itself, if its answer is right
};

class CatapultTarget : public BehaviourV2, public ICatapultTarget, public ContactHandler, public PressHandler {
    DESCRIBED
public:
    static constexpr std::string_view PROJECTILE_TAG = "Projectile";

    std::vector<Vec3> greenArrowPosition() const override { return {node->StagePosition() + Vec3{0, 0.5f, 0}}; }
    std::vector<Vec3> greenArrowEulerAngle() const override { return {node->StageRotation().Euler()}; }
    Node& greenArrowParentTransform() const override { return *node; }
    void SetColor(Color) override {}
    ICatapultTarget* GetCorrectTarget() override { return model && model->is_correct ? this : nullptr; }

    void SetModel(const Ref<ChoiceAnswerModel>& answer) { model = answer; }
    const Ref<ChoiceAnswerModel>& Model() const { return model; }
    void SetCamera(const Ref<WorldCamera>& camera) { _camera = camera; }
    void KnockAway(Vec3 direction);
    bool HasFallen() const { return !node->Get<Rigidbody>()->settings.isKinematic; }

    Ref<Text> label;
    Event<> hit;  // by the ball itself

protected:
    Ref<ChoiceAnswerModel> model;

private:
    void OnContactBegin(const Contact&) override;
    void OnPointerDown(Pointer&) override;
    void OnPointerUp(Pointer&) override;

    void InstantiatePuffs(Vec3 point);
    void InstantiateDent(Vec3 point);
    Node& Attach(const std::string& effect, Vec3 point);

    std::string cloudPuffTemplate, dentTemplate;
    Ref<AudioClip> audioClip;
    float knockSpeed = 1.2f;
    Ref<WorldCamera> _camera;
};

// Its label is drawn elsewhere, into the picture that lies round it.
class CanCatapultTarget : public CatapultTarget {
    DESCRIBED
public:
    std::vector<Vec3> greenArrowPosition() const override { return {node->StagePosition() + Vec3{-0.1f, 0.8f, 0.3f}}; }
    std::vector<Vec3> greenArrowEulerAngle() const override { return {node->StageRotation().Euler() - Vec3{0, 103}}; }
    void SetColor(Color color) override { OnSetColor(color); }

    Color originTextColor;
    Event<Color> OnSetColor;
};

class BoardCatapultTarget : public CatapultTarget {
    DESCRIBED
public:
    std::vector<Vec3> greenArrowPosition() const override;
    std::vector<Vec3> greenArrowEulerAngle() const override;
    void SetColor(Color color) override { label->color = paper->color = color; }

    void ShowAnswer(const Ref<ChoiceAnswerModel>&);

private:
    Ref<Picture> paper, picture;
};

class PanelCatapultTarget : public CatapultTarget {
    DESCRIBED
public:
    void SetColor(Color color) override { imagePanel->color = color; }
    void SetText() { label->text = model->model->text; }
    void SetImage();

private:
    Ref<MeshRenderer> imagePanel;
    Ref<Picture> picture;
};

// The flash where the ball has hit.
class CatapultDentManager : public Component {
    DESCRIBED
public:
    void SetCameraTransform(const Ref<Node>& eye) { camTransform = eye; }

private:
    void OnStarted() override;
    void OnLateUpdate(float) override;

    std::vector<Ref<Sprite>> Sprites;
    Ref<Node> camTransform;
};

}  // namespace Kelmo::Catapult
