#include "questions/calculator/calculator_screen.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "navigation/covered.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(AdaptiveMathCalculatorScreen,
    property<&T::missionContextChannel, &T::question, &T::answer, &T::mascot, &T::rightMark, &T::sparkles>(),
    applies<&T::ApplyModel>(),
    on<&T::OnAnswer>(CalculatorSignals::cmd_Submit_Button))
DESCRIBE(CalculatorPage, property<&T::calculatorHolder, &T::mascot>())

void AdaptiveMathCalculatorScreen::ApplyModel(const Ref<AdaptiveMathCalculatorModel>& applied) {
    model = applied;
    context = missionContextChannel->CurrentContext;
    question->ApplyModel(*model);
    answer->ApplyModel(*model);
    rightMark->SetActive(false);
    sparkles->Clear();
    mascot->Think();
}

// Real keys do what those of the calculator do. A point is the comma, but in "8.760" it only sets the thousands apart.
void AdaptiveMathCalculatorScreen::OnUpdate(float) {
    if (node->stage.keyboard.presses.empty() || IsCovered(*node)) return;
    const bool hasThousands = model && model->answer().size() > 3 && model->answer().find(',') == std::string::npos;
    for (const KeyPress& press : node->stage.keyboard.presses) {
        if (!context || context->answered) return;
        const bool isDigit = press.text.size() == 1 && press.text >= "0" && press.text <= "9";
        if (isDigit) answer->NumberButtonInput(press.text);
        if (press.text == "," || (press.text == "." && !hasThousands)) answer->CommaButton();
        if (press.key == Key::Backspace) answer->ClearButton();
        if (press.key == Key::Enter) OnAnswer();
    }
}

void AdaptiveMathCalculatorScreen::OnAnswer() {
    if (context->answered || !answer->IsComplete()) return;
    bus->Publish(CalculatorSignals::cmd_Set_Confirm_State, false);
    const bool isCorrect = model->IsAnswer(answer->GetAnswer());
    if (isCorrect) {
        question->Field().ShowCorrectAnswer(model->answer());
        rightMark->SetActive(true);
        sparkles->Play();
    } else {
        question->Field().ShowIncorrectAnswer(model->answer());
        answer->ShowIncorrectAnswer();
        context->ShowsSolutionIn(0, MissionContext::byReading);
    }
    context->AnswerAndNext(isCorrect);
}

void CalculatorPage::PlaceChildren(Axis axis) {
    constexpr Vec2 upright{1080, 1607}, onItsSide{2056, 850};
    constexpr float lowPage = 1100, foot = 36;
    if (axis == &Vec2::x) return;
    const Vec2 room = node->rect.Size(), body = room.y < lowPage ? onItsSide : upright;
    const float scale = std::min({1.0f, room.x / body.x, (room.y - 2 * foot) / body.y});
    calculatorHolder->size = body;
    calculatorHolder->scale = Evenly(scale);
    calculatorHolder->position.y = room.y > room.x ? foot : (room.y - body.y * scale) / 2;
    PlaceMascot(room, body * scale);
}

void CalculatorPage::PlaceMascot(Vec2 room, Vec2 body) {
    constexpr float behindHeight = 370, besideHeight = 400, besideWidth = 520, standsAt = 200;
    const float top = calculatorHolder->position.y + body.y;
    const bool isBeside = (room.x - body.x) / 2 >= besideWidth;
    mascot->position = isBeside ? Vec2{(body.x + besideWidth) / 2, standsAt} : Vec2{0, top};
    mascot->size.y = isBeside ? besideHeight : std::min(room.y - top, behindHeight);
}

}  // namespace Kelmo::App::Mission
