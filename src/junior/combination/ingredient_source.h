// An ingredient on its plate. It can be dragged, and is back at once: the shelf never runs out.
#pragma once

#include "engine/scene/pointer.h"
#include "junior/combination/combination_views.h"

namespace Kelmo::Junior {

class IngredientSource : public JuniorComponent, public IReferenceBehaviour, public DragHandler, public ClickHandler {
    DESCRIBED
public:
    void ApplyReference(const Ref<IReference>&) override;  // ignores what is no ingredient
    Ref<IReference> reference() const override { return model; }
    Node& View() const override { return *picture->node; }  // what the finger moves
    const IngredientModel& Model() const { return *model; }
    int IngredientID() const { return model->id; }

    Event<IngredientSource&> OnDropped;

private:
    void OnBeginDrag(Pointer&) override;
    void OnDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override;
    void OnClick(Pointer&) override;

    Ref<Picture> picture;
    Ref<CombinationGameLabel> combinationGameLabel;
    Ref<AudioClip> dragAudioClip;

    Ref<IngredientModel> model;
    std::optional<int> finger;  // that drags it
    Vec2 dragOffset, originalPosition;
};

}  // namespace Kelmo::Junior
