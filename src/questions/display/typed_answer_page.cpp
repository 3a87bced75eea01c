#include "questions/display/typed_answer_page.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "ui/keyboard/keyboard.h"
#include "ui/layout/growing.h"

namespace Kelmo::App::Mission {

DESCRIBE(TypedAnswerPage,
    inject<&T::isTablet>("isTablet"),
    property<&T::answer>(),
    child<&T::asked>(), child<&T::mascot>(), child<&T::frame>(), child<&T::besidePicture>(), child<&T::picture>(),
    child<&T::question>(), child<&T::image>(), child<&T::choice>())

void TypedAnswerPage::AfterAwake() {
    aroundPage = node->Get<Row>()->padding;
    aroundCard = frame->Get<Row>()->padding;
    aroundWords = question->node->Get<Row>()->padding;
    shareOfHeight = asked->flexible.y;
}

// On a phone on its side, and on a tablet that is nearly square, the keys leave little.
void TypedAnswerPage::SetMargins() {
    constexpr Edges page{64, 41, 64, 34}, card{27, 27, 27, 27}, words{0, 0, 0, 29}, column{0, 49, 16, 0};
    const bool isRoomy = isComposed && WideScreen::IsTablet(*node), isLow = isTyped && !isRoomy && IsOnItsSide();
    const auto narrowed = [&](Edges usual) { return isLow ? Edges{usual.left, 12, usual.right, 12} : usual; };
    Row& beside = *frame->Get<Row>();
    Row& asking = *question->node->Get<Row>();
    node->Get<Row>()->padding = isRoomy ? page : narrowed(aroundPage);
    beside.padding = isRoomy ? card : narrowed(aroundCard);
    beside.spacing = isRoomy ? 36 : 48;
    besidePicture->Get<Column>()->padding = isRoomy ? column : Edges{};
    besidePicture->Get<Column>()->spacing = isRoomy ? 24 : 0;
    question->SetLow(isLow && isComposed);
    asking.padding = isRoomy ? words : aroundWords;
    asking.alignment = isRoomy ? Alignment::TopLeft : Alignment::Centre;
}

bool TypedAnswerPage::IsOnItsSide() const {
    const Vec2 canvas = node->stage.screen.CanvasSize();
    return canvas.x > canvas.y;
}

void TypedAnswerPage::Compose(bool hasKeyboard) {
    isTyped = hasKeyboard;
    const bool isTogether = isTyped && WideScreen::Is(*node);
    if (std::exchange(isComposed, isTogether) == isTogether) return;
    StandInRow(*asked, isTogether);
    const std::size_t place = choice->Children().size() - 1;  // before the gap below
    choice->SetActive(true);  // a field that is out of sight for a moment would lose its keyboard
    answer->SetParent(isTogether ? *besidePicture : *choice);
    if (!isTogether) answer->SetOrder(place);
    choice->SetActive(!isTogether);
}

void TypedAnswerPage::OnResized() {
    if (!isTyped) return;
    Compose(true);
    FitCard();
}

// Where the keyboard leaves little height, a picture that is not wide can be larger beside the words than below them.
bool TypedAnswerPage::IsPictureBesideWords() const {
    constexpr float wide = 1.5f;
    const bool isNarrow = image->preferred.x < image->preferred.y * wide;
    return isTyped && picture->IsSwitchedOn() && (IsOnItsSide() || (!isTablet && isNarrow));
}

float TypedAnswerPage::HeightAboveKeys() const {
    const Edges& around = node->Get<Row>()->padding;
    const float room = node->stage.screen.CanvasSize().y - Keyboard::HeightOn(node->stage);
    return room / node->ToStage().Scale().y - BelowMissionHeader::Height(*node) - around.top - around.bottom;
}

void TypedAnswerPage::FillHeight(bool on) {
    Row& halves = *node->Get<Row>();
    halves.expand.y = on ? 1 : 0;
    halves.alignment = on ? Alignment::TopLeft : Alignment::Centre;
    asked->flexible.y = on ? shareOfHeight : 0;
    if (!on) mascot->node->preferred.y = HeightAboveKeys();
    if (on && mascot->isBesideCard) mascot->ClaimRoom();
    mascot->isBesideCard = !on;
}

void TypedAnswerPage::FitCard() {
    SetMargins();
    const bool isUpright = !isComposed && IsPictureBesideWords();
    StandInRow(*frame, isComposed || isUpright);
    question->StandBesidePicture(isUpright);
    constexpr float besideCard = 424, withoutPicture = 1350, besideWords = 560;
    const float sideOfPicture = WideScreen::IsTablet(*node) ? 507 : 400;
    const bool hasPicture = picture->IsSwitchedOn();
    image->flexible.y = isComposed ? 1 : -1;
    picture->SetOrder(isComposed || (isTyped && isTablet) ? 0 : 1);
    mascot->node->preferred.x = isComposed ? besideCard : -1;
    picture->preferred = {isComposed ? sideOfPicture : isUpright ? 0.0f : -1.0f, isComposed ? 0.0f : -1.0f};
    picture->flexible.x = isUpright ? 1.2f : -1;
    frame->preferred = {isComposed && !hasPicture ? withoutPicture : -1, isUpright ? besideWords : -1};
    frame->flexible = isComposed ? Vec2{hasPicture ? 1.0f : 0.0f, 1} : Vec2{-1, isUpright ? 0.0f : -1.0f};
    FillHeight(!isComposed);
    besidePicture->preferred.x = isComposed || isUpright ? 0 : -1;
    besidePicture->flexible.x = isComposed || isUpright ? 1 : -1;
    if (isComposed) answer->flexible.y = 0;
}

}  // namespace Kelmo::App::Mission
