// The bonus coins on the way to the boss, and the greedy head that eats them. When the bar is full, the head eats the
// bar as well and flies to where the boss is to appear.
#pragma once

#include "cardmission/board/popup.h"
#include "cardmission/models/boss_model.h"
#include "engine/canvas/groups.h"
#include "engine/scene/pointer.h"
#include "engine/skeleton/skeleton_graphic.h"
#include "ui/images/image_set.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo::App::CardMission {

class BossBar : public BehaviourV2, public ClickHandler {
    DESCRIBED
public:
    void ApplyModel(const Ref<BossBarModel>&);
    void ApplyModel_Progress(const Ref<BossBarModel>&, const Node* target = nullptr,
                             std::function<void()> showBossCard = nullptr);
    void StartBiting(float delay);
    void StopBiting(int chewCount);
    void Blink();  // tells how far it is

    bool IsFull() const { return model && model->Progress() > 0.999f; }
    Vec3 Mouth() const { return monsterIcon->node->StagePosition(); }

    float CurrentProgress = 0;

private:
    static constexpr const char* animationIdle = "Idle";
    static constexpr const char* animationPoked = "Poked";
    static constexpr const char* animationChew = "Chew";
    static constexpr const char* animationBite = "Bite1";

    void AfterAwake() override;
    void OnClick(Pointer&) override { Blink(); }
    void Show(bool);
    void Play(std::string_view sound);  // unless another screen lies above the board
    void Poke();
    void EatBar(Sequence&);
    void FlyAway(Sequence&, Vec3 target, std::function<void()> showBossCard);

    Ref<IImageSetManager> imageSetManager;
    Ref<SkinSetData> skinSet;
    Ref<SkeletonGraphic> monsterIcon;
    Ref<Node> bar;  // what is eaten
    Ref<Picture> barBackground, fill, prefill;
    Ref<Popup> popup;
    Color completeBarColor;
    float barAnimationFillFactor = 1, barAnimationFactor = 1;  // seconds for the whole bar: of the prefill, of the fill
    float bitingTimeScale = 1;

    Ref<BossBarModel> model;
    Ref<SkinModel> skin;
    Ref<Sequence> fillAnimation, finalFillAnimation;
};

}  // namespace Kelmo::App::CardMission
