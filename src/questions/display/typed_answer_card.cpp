#include "questions/display/typed_answer_card.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "questions/display/question_page.h"
#include "ui/keyboard/keyboard.h"
#include "ui/layout/growing.h"

namespace Kelmo::App::Mission {

DESCRIBE(TypedAnswerCard, property<&T::picture, &T::image>())

// Upright, a picture is larger beside the words than below them, unless it is a wide one.
void TypedAnswerCard::FitCard() {
    constexpr float wide = 1.5f;
    const bool isNarrow = image->preferred.x < image->preferred.y * wide;
    StandInRow(*node, WideScreen::Is(*node) || (picture->IsSwitchedOn() && isNarrow));
}

float TypedAnswerCard::PreferredLength(Axis axis) const {
    if (axis == &Vec2::x || !WideScreen::Is(*node)) return -1;
    const Edges& around = node->GetAbove<QuestionPage>()->node->Get<Row>()->padding;
    const float room = node->stage.screen.CanvasSize().y - Keyboard::HeightOn(node->stage);
    const Ref<LargerPage> larger = node->GetAbove<LargerPage>();
    const float usualScale = larger ? larger->node->scale.y : 1;  // the whole question may have stepped back
    return room / usualScale - BelowMissionHeader::Height(*node) - around.top - around.bottom;
}

}  // namespace Kelmo::App::Mission
