// A page to colour or draw on, between its question and the palette or beside them. There is nothing to get wrong.
#pragma once

#include "core/i18n/babel.h"
#include "questions/colouring/coloring_game.h"
#include "questions/display/question_text.h"

namespace Kelmo::App::Mission {

class ColoringPictureQuestionScreen : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& question, const Ref<MissionContext>&) override;

private:
    void OnResized() override { Arrange(); }
    Routine MakePageAfterLayout();
    void Arrange();
    void PlaceControls(Vec2 size, float scale, Vec2 corner);

    Ref<ColoringPictureModelBuilder> modelBuilder;
    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<Babel> babel;
    Ref<QuestionText> question;
    Ref<ButtonPanel> buttonPanel;
    Ref<ColorCarouselPanel> colorCarousel;
    Ref<ColoringGame> game;
    Ref<Node> controls, toolMenu, asking, mascot, contentContainer;
};

}  // namespace Kelmo::App::Mission
