#include "questions/display/typed_answer_page.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(TypedAnswerPage,
    inject<&T::isTablet>("isTablet"),
    property<&T::answer>(),
    child<&T::asked>(), child<&T::mascot>(), child<&T::frame>(), child<&T::besidePicture>(), child<&T::picture>(),
    child<&T::question>(), child<&T::image>(), child<&T::choice>())

void TypedAnswerPage::AfterAwake() {
    aroundPage = node->Get<Row>()->padding;
    aroundCard = frame->Get<Row>()->padding;
}

// On a phone, the keys leave little.
void TypedAnswerPage::SaveHeight(bool isLow) {
    constexpr float narrow = 12;
    for (const auto& [row, usual] : {std::pair{node->Get<Row>(), aroundPage}, {frame->Get<Row>(), aroundCard}}) {
        row->padding = usual;
        if (isLow) row->padding.top = row->padding.bottom = narrow;
    }
}

void TypedAnswerPage::Compose(bool hasKeyboard) {
    isTyped = hasKeyboard;
    const bool isTogether = isTyped && WideScreen::Is(*node);
    if (std::exchange(isComposed, isTogether) == isTogether) return;
    constexpr float low = 1600;
    SaveHeight(isTogether && node->stage.screen.CanvasSize().y < low);
    StandInRow(*asked, isTogether);
    const std::size_t place = choice->Children().size() - 1;  // before the gap below
    choice->SetActive(true);  // a field that is out of sight for a moment would lose its keyboard
    answer->SetParent(isTogether ? *besidePicture : *choice);
    if (!isTogether) answer->SetOrder(place);
    choice->SetActive(!isTogether);
}

void TypedAnswerPage::OnResized() {
    if (!isTyped || isComposed == WideScreen::Is(*node)) return;
    Compose(true);
    FitCard();
}

// Above a phone's keyboard, a picture that is not wide can be larger beside the words than below them.
bool TypedAnswerPage::IsPictureBesideWords() const {
    constexpr float wide = 1.5f;
    return isTyped && !isTablet && picture->IsSwitchedOn() && image->preferred.x < image->preferred.y * wide;
}

void TypedAnswerPage::FitCard() {
    const bool isUpright = !isComposed && IsPictureBesideWords();
    StandInRow(*frame, isComposed || isUpright);
    question->StandBesidePicture(isUpright);
    constexpr float sideOfPicture = 676, besideCard = 580, withoutPicture = 1800;
    const bool hasPicture = picture->IsSwitchedOn();
    picture->SetOrder(isComposed || (isTyped && isTablet) ? 0 : 1);
    mascot->preferred.x = isComposed ? besideCard : -1;
    picture->preferred.x = isComposed ? sideOfPicture : isUpright ? 0 : -1;
    picture->flexible.x = isUpright ? 1.2f : -1;
    frame->preferred.x = isComposed && !hasPicture ? withoutPicture : -1;
    frame->flexible = isComposed ? Vec2{hasPicture ? 1.0f : 0.0f, 1} : Vec2{-1, -1};
    besidePicture->preferred.x = isUpright ? 0 : -1;
    besidePicture->flexible.x = isComposed || isUpright ? 1 : -1;
    if (isComposed) answer->flexible.y = 0;
}

}  // namespace Kelmo::App::Mission
