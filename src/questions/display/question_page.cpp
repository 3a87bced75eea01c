#include "questions/display/question_page.h"
#include "core/wide_screen.h"
#include "engine/canvas/gives_way.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(QuestionPage, property<&T::widest>())

void StandInRow(const Node& parts, bool on) {
    parts.Get<Row>()->SetEnabled(on);
    parts.Get<Column>()->SetEnabled(!on);
}

void QuestionPage::FitNode(Axis axis) {
    const Vec2 view = node->Parent()->rect.Size();
    node->SetLength(axis, axis == &Vec2::x ? Width(view.x) : std::max(Height(view.y), view.y));
}

float QuestionPage::Width(float room) const {
    if (!WideScreen::Is(*node)) return std::min(room, widest);
    const Edges around = Padding();
    return std::min(room, WideScreen::FrameWidth(*node->Parent()) + around.left + around.right);
}

// Side by side, each part has the whole view.
float QuestionPage::Height(float view) const {
    if (!IsRow()) return GivesWay::Fit(*node, view);
    const float room = RoomInRow();
    float highest = 0;
    for (const Ref<Node>& part : node->Children())
        if (part->TakesPartInLayout()) highest = std::max(highest, GivesWay::Fit(*part, room));
    return highest + view - room;
}

float QuestionPage::RoomInRow() const {
    const Edges around = Padding();
    return node->Parent()->rect.Size().y - around.bottom - around.top;
}

float QuestionPage::RoomFor(const Node& answers) const {
    const Node& whole = IsRow() ? *answers.Parent() : *node;
    const float others = whole.MinimumLength(&Vec2::y) - answers.MinimumLength(&Vec2::y);
    return (IsRow() ? RoomInRow() : node->Parent()->rect.Size().y) - others;
}

// Beside answers that are too high for the view, the question would sink with the middle of the page.
void QuestionPage::PlaceChildren(Axis axis) {
    if (axis == &Vec2::x || !IsRow()) return;
    const float room = RoomInRow();
    if (node->Children().back()->MinimumLength(axis) <= room) return;
    Node& question = *node->Children().front();
    question.Place(axis, Padding().top, std::max(room, question.MinimumLength(axis)));
}

}  // namespace Kelmo
