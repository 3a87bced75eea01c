#include "questions/mathgrid/cell.h"
#include "core/utilities/extensions.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"
#include "questions/arithmetic/grid_helper.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(Cell,
    property<&T::design, &T::animationParent, &T::light, &T::zero, &T::wrongAnswerImage>(),
    property<&T::backgroundImg, &T::innerImg, &T::lock, &T::answer>(),
    property<&T::regularCellColor, &T::emptyCellColor, &T::rimColor>(),
    property<&T::filledInMargin, &T::selectedMargin, &T::emptyMargin>())

static constexpr float originalSize = 150, carryScale = 90.0f / 132;
static constexpr Color whiteTransparant{1, 1, 1, 0};

void Cell::ApplyModel(const Ref<CellModel>& model, bool prefill) {
    SafeKill(twirl);
    SafeKill(lockAnimation);
    activeModel = model ? model : Make<CellModel>();
    activeState = State::Inactive;
    IsDisabled = selected = isPointedOut = false;
    design->SetActive(activeModel->cellType != CellType::Inactive);
    backgroundImg->node->SetActive(activeModel->IsInput());
    lock->node->SetActive(false);
    animationParent->scale = Evenly(1);
    OnResized();

    const CellType type = activeModel->cellType;
    const bool isShown = type == CellType::Passive || type == CellType::Filled || (IsCarry() && prefill);
    ShowText(isShown ? activeModel->value : "");
    Feedback(false);
}

void Cell::OnResized() {
    const float sizeFactor = node->rect.Size().x / originalSize;
    design->scale = Evenly(sizeFactor * (activeModel && IsCarry() ? carryScale : 1));
}

void Cell::OnDisabled() {
    SafeKill(twirl, true);
    SafeKill(lockAnimation, true);
}

// The names of the places are smaller than digits and signs.
void Cell::ShowText(const std::string& text) {
    constexpr float digitSize = 106, labelSize = 66;
    const bool isLabel = !text.empty() && std::isalpha(static_cast<unsigned char>(text[0])) && text != "R";
    answer->text = text == "-" ? "−" : text;
    answer->style.size = isLabel ? labelSize : digitSize;
}

void Cell::SetInput(const std::string& text) {
    if (text == answer->text) return;
    isPointedOut = false;
    ShowText(text);
    Feedback(false);
}

// A number needs all its digits, but where nothing is carried, nothing need be written.
bool Cell::CorrectAnswer() const {
    return (IsCarry() ? GridHelper::EmptyToZero(answer->text) : answer->text) == activeModel->value;
}

void Cell::Select(bool on) {
    selected = on;
    RefreshColor();
}

void Cell::PointOut() {
    isPointedOut = true;
    SafeKill(twirl);
    Twirl(0);
    RefreshColor();
}

void Cell::AskForZero() {
    PointOut();
    zero->SetActive(true);
}

void Cell::Feedback(bool show) {
    showingFeedback = show;
    if (show) isPointedOut = false;
    wrongAnswerImage->SetActive(show && !CorrectAnswer());
    RefreshColor();
}

void Cell::RefreshColor() {
    const bool isRight = showingFeedback && CorrectAnswer();
    const Color frame = isRight ? activeModel->fontColor : FrameColor();
    backgroundImg->color = frame;
    innerImg->color = isRight ? activeModel->fontColor : regularCellColor;
    answer->color = isRight ? Color{} : activeModel->fontColor;
    light->SetActive(selected || isPointedOut);
    if (!isPointedOut) zero->SetActive(false);

    const Vec2 face = selected ? selectedMargin : frame == rimColor ? emptyMargin : filledInMargin;
    const float rim = (backgroundImg->node->size.x - face.x) / 2;
    innerImg->node->size = face;
    innerImg->node->Get<RoundEffect>()->SetRadius(backgroundImg->node->Get<RoundEffect>()->Radius() - rim);
}

Color Cell::FrameColor() const {
    if (activeModel->locked) return emptyCellColor;
    return selected || IsFilled() ? activeModel->fontColor : rimColor;
}

void Cell::Appear(State state, float delay) {
    activeState = state;
    Twirl(delay);
    if (state == State::Locked) ShowLock();
}

// It comes up in the colour of its column.
void Cell::Twirl(float delay) {
    animationParent->scale = Evenly(0);
    twirl = Animate()
        .Delay(delay)
        .Call([this] {
            animationParent->scale = Evenly(0.1f);
            backgroundImg->color = emptyCellColor;
            innerImg->color = activeModel->fontColor;
        })
        .Append(To<&Node::scale>(*animationParent, Evenly(1.23f), 0.35f, ease::OutCubic))
        .Insert(0.32f, [this] { RefreshColor(); })
        .Append(To<&Node::scale>(*animationParent, Evenly(1), 0.12f, ease::InCubic));
}

void Cell::ShowLock() {
    lock->node->SetActive(true);
    lock->node->scale = Evenly(0);
    lock->node->rotation.z = 0;
    lock->color = whiteTransparant;
    lockAnimation = Animate()
        .Wait(0.2f)
        .Append(To<&Node::scale>(*lock->node, Evenly(1.1f), 0.2f, ease::OutCubic))
        .Join(To<&Graphic::color>(*lock, Color{}, 0.15f))
        .Append(To<&Node::scale>(*lock->node, Evenly(1), 0.15f, ease::InCubic))
        .Join(To<&Graphic::color>(*lock, rimColor, 0.15f));
}

void Cell::Unlock() {
    activeModel->locked = false;
    RefreshColor();
    if (std::exchange(activeState, State::Normal) != State::Locked) return;
    SafeKill(lockAnimation, true);
    lockAnimation = Animate()
        .Append(To<&Node::rotation, &Vec3::z>(*lock->node, -20, 0.15f, ease::OutCubic))
        .Append(To<&Node::rotation, &Vec3::z>(*lock->node, 0, 0.2f, ease::InCubic))
        .Join(To<&Graphic::color>(*lock, whiteTransparant, 0.2f));
}

}  // namespace Kelmo::App::Mission
