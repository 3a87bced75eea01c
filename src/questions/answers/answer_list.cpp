#include "questions/answers/answer_list.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(AnswerList, extends<Column>(), property<&T::pairsFrom>())

std::vector<Ref<Node>> AnswerList::Answers() const {
    std::vector<Ref<Node>> answers;
    std::ranges::copy_if(node->Children(), std::back_inserter(answers), &Node::TakesPartInLayout, &Ref<Node>::operator*);
    return answers;
}

static std::size_t RowsOf(std::size_t answers) { return (answers + 1) / 2; }

// All are as high as each other.
float AnswerList::Length(Axis axis, float inColumn) const {
    const std::size_t count = Answers().size();
    if (!HasPairs() || count < 2) return inColumn;
    if (axis == &Vec2::x) return 2 * inColumn + gapInPair;
    return (inColumn + spacing) * static_cast<float>(RowsOf(count)) / static_cast<float>(count) - spacing;
}

void AnswerList::PlaceChildren(Axis axis) {
    if (!HasPairs()) return Column::PlaceChildren(axis);
    const bool across = axis == &Vec2::x;
    const float gap = across ? gapInPair : spacing;
    const std::vector<Ref<Node>> answers = Answers();
    for (std::size_t i = 0; i < answers.size(); ++i) {
        const bool isAlone = i % 2 == 0 && i + 1 == answers.size();
        const std::size_t places = !across ? RowsOf(answers.size()) : isAlone ? 1 : 2;
        const float step = (RoomInside(axis) + gap) / static_cast<float>(places);
        answers[i]->Place(axis, step * static_cast<float>(across ? i % 2 : i / 2), step - gap);
    }
}

}  // namespace Kelmo::App::Mission
