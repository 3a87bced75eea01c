#include "questions/display/question_page.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(QuestionPage, property<&T::mascot, &T::widest>())

void StandInRow(const Node& parts, bool on) {
    parts.Get<Row>()->SetEnabled(on);
    parts.Get<Column>()->SetEnabled(!on);
}

void QuestionPage::FitNode(Axis axis) {
    if (axis == &Vec2::x) node->SetLength(axis, Width(node->Parent()->rect.Size().x));
}

float QuestionPage::Width(float room) const {
    if (!WideScreen::Is(*node)) return std::min(room, widest);
    const Edges around = Padding();
    return std::min(room, WideScreen::FrameWidth(*node->Parent()) + around.left + around.right);
}

static float HeightInView(const Node& page, const Edges& around) {
    return page.Parent()->rect.Size().y - around.bottom - around.top;
}

float QuestionPage::RoomFor(const Node& answers) const {
    const Node& whole = IsRow() ? *answers.Parent() : *node;
    const Edges around = IsRow() ? Padding() : Edges{};
    const float others = whole.MinimumLength(&Vec2::y) - answers.MinimumLength(&Vec2::y);
    return HeightInView(*node, around) - others;
}

// Beside answers that are too high for the view, the question would sink with the middle of the page.
void QuestionPage::KeepQuestionInSight() const {
    const Node& answers = *node->Children().back();
    const Node& question = *mascot->node->Parent();
    if (&question == &answers) return;
    const float view = HeightInView(*node, Padding());
    float& below = question.Get<Column>()->padding.bottom;
    const float needed = question.MinimumLength(&Vec2::y) - below;
    below = std::max(answers.MinimumLength(&Vec2::y) - std::max(view, needed), 0.0f);
}

// Not before all have settled: a page that has just been filled may be too high for a moment, and so may one above a
// keyboard that is leaving.
void QuestionPage::OnUpdate(float) {
    constexpr int settling = 3;
    const float view = node->Parent()->rect.Size().y;
    const bool isStill = std::exchange(lastView, view) == view;
    const bool isTooHigh = node->rect.Size().y > view + 0.5f;
    framesTooHigh = isTooHigh && isStill ? framesTooHigh + 1 : 0;
    if (mascot && framesTooHigh > settling) mascot->GiveUpRoom();
    if (framesTooHigh > 2 * settling) crowded();
    if (mascot && IsRow()) KeepQuestionInSight();
}

}  // namespace Kelmo
