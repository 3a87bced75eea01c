// A guest with its order: waits in the queue, steps up, takes ingredients or frowns at them, and leaves with its dish.
#pragma once

#include "engine/canvas/groups.h"
#include "engine/scene/pointer.h"
#include "junior/combination/combination_views.h"

namespace Kelmo::Junior {

class CombinationRequest : public JuniorComponent, public PressHandler {
    DESCRIBED
public:
    void ApplyModel(const Ref<CombinationRequestModel>&, const CombinationGameModel&);
    void SetStartPosition(int index);
    void MoveToQueuPosition(int index);
    void StartRequest(float baseWidth);  // of the game, beyond whose edge it leaves
    void SetWidth(float baseWidth) { exitX = baseWidth / 2 + 300; }
    void SetEndState();

    bool IsRectOverGrid(const Node&) const;  // these two never, unless it is waiting for ingredients
    bool IsHandedToGuest(const Node&) const;
    void AddIngredient(const IngredientModel&);
    void WrongIngredientAdded();

    int GetRequiredAmount(int ingredientId) const;  // 0 of what it has not ordered
    int GetAddedAmount(int ingredientId) const;
    bool IsIngredientComplete(int ingredientId) const;
    bool IsRequestComplete() const;

    Event<> OnWrongMove;  // a wrong ingredient, or a wait that was too long
    Event<CombinationRequest&> OnRequestDone;

private:
    void OnPointerDown(Pointer&) override { isServed ? Say(wayOut) : PlayRequestAudio(); }

    void CreateOrder(const CombinationGameModel&);
    void ShowFace(Ref<Sprite> CharacterModel::* face);
    void PlayRequestAudio();
    void Say(const Ref<AudioClip>&);
    void StartImpatientSequence();
    void GrowImpatient();
    void PlayWrongWiggle();
    void PlayHappyDance();
    void RequestDone();

    Ref<Picture> character, requestItem;
    Ref<CanvasGroup> panel;
    Ref<Node> amounts, slots;
    Ref<CombinationGameLabel> combinationGameLabel;
    Ref<AudioClip> requestAudioClip, correctAudioClip, incorrectAudioClip;
    Vec3 startScale{0.52f, 0.52f, 1};
    float xSpacing = 180, yHeight = 150;
    float queueOffset = 0;  // keeps the queue clear of the guest in front

    Ref<CombinationRequestModel> currentRequest;
    Ref<AudioClip> wayIn, wayOut;  // what the game says when it begins and ends
    Ref<CharacterModel> characterModel;
    std::vector<Ref<IngredientSilhouette>> addedSillhouettes;
    std::map<int, int> addedIngredientCounts;
    std::size_t addedIngredients = 0;
    float patience = 0;  // seconds
    int waits = 0;       // that were too long
    float exitX = 0;
    bool takesIngredients = false, isServed = false;
    Ref<Sequence> requestSequence, wrongWiggleSequence, impatientSequence;
};

}  // namespace Kelmo::Junior
