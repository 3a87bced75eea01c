// The child's lives are rubber ducks, and one dives with each mistake.
#pragma once

#include "core/engine.h"
#include "engine/animation/animator.h"
#include "engine/drawing/picture.h"

namespace Kelmo::App::Mission {

class BubblePopperLiveManager : public Component {
    DESCRIBED
public:
    void Reset();
    void Die();  // once
    void SwapDepth() { node->SetOrder(0); }  // so that it dives behind the other ducks
    void ChangeToRandomSkin(const std::string& skinName);
    bool IsAlive() const { return isAlive; }

private:
    void OnCreated() override { ChangeToRandomSkin(skin); }

    Ref<Animator> token, figure;
    Ref<Picture> body, eye;
    std::string skin;  // what it wears
    bool isAlive = true;
};

class BubblePopperLivePanel : public Component {
    DESCRIBED
public:
    void ResetLives();
    void SetLives(int lives);

private:
    std::vector<Ref<BubblePopperLiveManager>> ducks;
};

}  // namespace Kelmo::App::Mission
