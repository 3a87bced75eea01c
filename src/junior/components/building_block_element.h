// A building block that grows out of the ground and bounces on its stem, until the main character picks it.
#pragma once

#include "engine/text/text.h"
#include "junior/elements/element_behaviour_manager.h"
#include "junior/world/block_models.h"

namespace Kelmo::Junior {

class BuildingBlockElement : public JuniorComponent, public IReference {
    DESCRIBED
public:
    void ApplyModel(const Ref<BuildingBlockModel>&);
    const Ref<BuildingBlockModel>& Model() const { return buildingBlockModel; }
    int ReferenceID() const override { return buildingBlockModel->id; }

    void Grow();
    void Shrink(std::function<void()> onComplete = nullptr);

protected:
    ElementBehaviourManager& Element() const { return *node->Get<ElementBehaviourManager>(); }

    Ref<Node> block, stem;

private:
    virtual float AnimationMultiplier() const = 0;  // how far it sways; at 0 it only bobs
    virtual void Show(const Ref<BuildingBlockModel>&) = 0;

    void OnCreated() override;
    void OnEnabled() override { StartBouncing(); }
    void OnUpdate(float) override;
    void OnDisabled() override;

    void StartBouncing();
    void AppendSwing(Sequence&, float direction) const;  // -1 or 1 leads up, 0 down
    void Pluck();

    Ref<BuildingBlockModel> buildingBlockModel;
    Vec2 restingPlace;
    Ref<Sequence> growSequence;
};

class ShapeBlockElement : public BuildingBlockElement {
    DESCRIBED
    float AnimationMultiplier() const override { return 1; }
    void Show(const Ref<BuildingBlockModel>&) override;
    Picture& AddLayer(const std::string& name) const;

    Ref<Picture> edge, shape;
};

class GraphemeBlockElement : public BuildingBlockElement {
    DESCRIBED
    float AnimationMultiplier() const override { return 0; }
    void Show(const Ref<BuildingBlockModel>&) override;

    Ref<Text> label;
};

}  // namespace Kelmo::Junior
