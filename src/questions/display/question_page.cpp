#include "questions/display/question_page.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(QuestionPage,
    inject<&T::isLandscape>("isLandscape"),
    inject<&T::isTablet>("isTablet"),
    property<&T::alsoOnTablets, &T::onlyInColumn, &T::mascot, &T::widest>())

void QuestionPage::AfterAwake() {
    node->Get<Column>()->SetEnabled(!IsRow());
    node->Get<Row>()->SetEnabled(IsRow());
    for (const Ref<Node>& gap : onlyInColumn) gap->SetActive(!IsRow());
}

void QuestionPage::FitNode(Axis axis) {
    if (axis == &Vec2::y) return;
    const float room = node->Parent()->rect.Size().x;
    node->SetLength(axis, IsRow() ? room : std::min(room, widest));
}

void QuestionPage::OnResized() {
    const bool isTooHigh = node->rect.Size().y > node->Parent()->rect.Size().y + 0.5f;
    if (isTooHigh) mascot->GiveUpRoom();
}

}  // namespace Kelmo
