// A bubble that says how much there is of how much, and goes away by itself. It is its parent that grows and shrinks.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"

namespace Kelmo::App::CardMission {

enum class Direction { Up, Down };

struct PopupModel {
    std::string value, max_value;
    Ref<Sprite> sprite;  // may be null
    Color backgroundColor;
    Direction pointDirection = Direction::Up;
};

class Popup : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const PopupModel&);
    void AnimateIn();  // while it is there already, it only stays longer

private:
    void AfterAwake() override { node->scale = {}; }

    Ref<Picture> icon, backgroundImage, pointer;
    Ref<Text> label;
    float popupDelay = 2;
    Ref<Sequence> showTween, delayTween;
};

}  // namespace Kelmo::App::CardMission
