#include "questions/bubbles/bubble_lives.h"
#include "engine/drawing/sprites.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::Mission {

DESCRIBE(BubblePopperLiveManager, property<&T::token, &T::figure, &T::body, &T::eye, &T::skin>())
DESCRIBE(BubblePopperLivePanel, property<&T::ducks>())

void BubblePopperLiveManager::ChangeToRandomSkin(const std::string& skinName) {
    Sprites& sprites = node->stage.Shared<Sprites>();
    body->sprite = sprites.Get(FormatText("bubbles/duck-{0}#{0}-all!{0}-eye", skinName));
    eye->sprite = sprites.Get(FormatText("bubbles/duck-{0}#{0}-eye", skinName));
}

void BubblePopperLiveManager::Reset() {
    isAlive = true;
    token->Reset();
    figure->Reset();
}

void BubblePopperLiveManager::Die() {
    if (!std::exchange(isAlive, false)) return;
    SwapDepth();
    token->Play("Die");
    figure->Play("Shiver");
}

void BubblePopperLivePanel::ResetLives() {
    for (std::size_t place = 0; const Ref<BubblePopperLiveManager>& duck : ducks) {
        duck->Reset();
        duck->node->SetOrder(place++);  // one that has dived lies behind the others
    }
}

void BubblePopperLivePanel::SetLives(int lives) {
    for (const Ref<BubblePopperLiveManager>& duck : ducks)
        if (lives-- <= 0) duck->Die();
}

}  // namespace Kelmo::App::Mission
