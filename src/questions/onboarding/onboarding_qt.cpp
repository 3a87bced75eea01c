#include "questions/onboarding/onboarding_qt.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(OnboardingQT, property<&T::headerText, &T::btnStart, &T::startImage>())

void OnboardingQT::ApplyModel(const OnboardingQTModel& model) {
    headerText->text = model.title;
    const auto start = Make<ButtonModel>();
    start->text = model.button_text;
    start->command = model.button_command;
    start->image = startImage;
    btnStart->ApplyModel(start);
    node->SetActive(true);
}

// On a phone on its side it is too high to stay below the header of the mission. Its owner's scene shrinks with it.
void OnboardingQT::OnResized() {
    constexpr float header = 180, margin = 24;
    const float scale = std::min((node->RealSize().y - header - margin) / node->Find("box")->size.y, 1.0f);
    node->scale = {scale, scale, 1};
    node->position.y = scale < 1 ? (margin - header) / 2 : 0;
}

}  // namespace Kelmo::App::Mission
