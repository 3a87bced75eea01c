// The pieces of the matching game: spots in curved rows, the box that they fly into, and the circle at the end.
#pragma once

#include "engine/animation/particle_system.h"
#include "engine/scene/pointer.h"
#include "engine/text/text.h"
#include "junior/matching/matching_game_model.h"
#include "ui/layout/scene_placement.h"

namespace Kelmo::Junior {

// An item on its round ground: a picture, a text, or the text below the picture.
class CircleDistributionItem : public JuniorComponent {
    DESCRIBED
public:
    void Initialize(const MatchingSpotModel&, const MatchItemModel&, bool isFaceUp = true);

    Ref<Picture> ground, picture;
    Ref<Text> labelText;
};

class MatchingGameSpot : public JuniorComponent, public PressHandler {
    DESCRIBED
public:
    void ApplySpotModel(const MatchingGameModel&);
    void ApplyItemModel(const Ref<MatchItemModel>&);
    const MatchItemModel& GetItemModel() const { return *itemModel; }

    void SelectSpot();    // it counts 0.8 s later
    void DeSelectSpot();  // tells nobody
    void SpotMatched(const Node& rewardBox);
    void PlayItemAudio(std::function<void()> callback = nullptr) { Start(SayName(std::move(callback))); }  // then calls

    Event<MatchingGameSpot&> OnSpotSelected, OnSpotDeselected;

private:
    void OnCreated() override;
    void OnPointerDown(Pointer&) override;

    Routine SayName(std::function<void()> callback);
    void Turn(bool isFaceUp);
    Sequence& ScaleItem(float pictureScale, float labelScale, float seconds, const Ease&);

    float startScale = 0.75f, labelStartScale = 1.25f;

    Ref<CircleDistributionItem> look;
    Ref<MatchingSpotModel> spotModel;
    Ref<MatchItemModel> itemModel;
    bool isMemory = false;
    bool isSelected = false;
    bool interactable = true;
    Ref<Sequence> selectionSequence;
};

// Beside a Spline3DLayout. Its curve is as long as its spots need.
class SpotRow : public Component {
    DESCRIBED
public:
    MatchingGameSpot& AddSpot();
    void ClearSpots();
    void UpdateRowLayout();

private:
    Ref<Node> spots, start, bend, end;
};

class SpotAssignmentUtility : public Component {
    DESCRIBED
public:
    // Shuffles the items and deals them to the rows in turn.
    std::vector<Ref<MatchingGameSpot>> AssignSpots(const MatchingGameModel&, std::vector<Ref<MatchItemModel>> items);

private:
    std::vector<Ref<SpotRow>> layoutRows;
};

class MatchingRewardBox : public JuniorComponent {
    DESCRIBED
public:
    void ApplyModel(const MatchingGameModel&);
    void OpenRewardBox();  // with a reward, once the camera has come to it

private:
    void SwapOpenSpriteAndEffect();
    void PlayRewardAudio(bool hasReward);

    Ref<Picture> box, reward;
    Ref<ParticleSystem> completionParticles;
    Ref<MatchingRewardBoxModel> rewardModel;
};

}  // namespace Kelmo::Junior
