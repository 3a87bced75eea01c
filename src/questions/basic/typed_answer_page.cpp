#include "questions/basic/typed_answer_page.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(TypedAnswerPage,
    child<&T::asked>(), child<&T::mascot>(), child<&T::frame>(), child<&T::besidePicture>(), child<&T::picture>(),
    child<&T::choice>(), child<&T::answer>("openQuestionAnswerPanel"))

static void StandInRow(Node& node, bool on) {
    node.Get<Row>()->SetEnabled(on);
    node.Get<Column>()->SetEnabled(!on);
}

void TypedAnswerPage::Compose(bool isTyped) {
    const bool isTogether = isTyped && WideScreen::Is(*node);
    if (std::exchange(isComposed, isTogether) == isTogether) return;
    StandInRow(*asked, isTogether);
    StandInRow(*frame, isTogether);
    picture->SetOrder(isTogether ? 0 : 1);
    const std::size_t place = choice->Children().size() - 1;  // before the gap below
    answer->SetParent(isTogether ? *besidePicture : *choice);
    if (!isTogether) answer->SetOrder(place);
    choice->SetActive(!isTogether);
}

void TypedAnswerPage::FitCard() {
    constexpr float sideOfPicture = 676, besideCard = 580, withoutPicture = 1800;
    const bool hasPicture = picture->IsSwitchedOn();
    mascot->preferred.x = isComposed ? besideCard : -1;
    picture->preferred.x = isComposed ? sideOfPicture : -1;
    frame->preferred.x = isComposed && !hasPicture ? withoutPicture : -1;
    frame->flexible = isComposed ? Vec2{hasPicture ? 1.0f : 0.0f, 1} : Vec2{-1, -1};
    besidePicture->flexible.x = isComposed ? 1 : -1;
    if (isComposed) answer->flexible.y = 0;
}

}  // namespace Kelmo::App::Mission
