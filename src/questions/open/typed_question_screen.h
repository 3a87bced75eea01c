// What the screens share that are one field above a keyboard: the app's own, or that of the system.
#pragma once

#include "account/users/extra_features.h"
#include "core/i18n/babel.h"
#include "engine/text/input_field.h"
#include "mission/question/mission_context.h"
#include "mission/question/question_builders.h"
#include "navigation/screen_interfaces.h"
#include "questions/open/open_question_model.h"
#include "questions/tiles/audio_button_bevel.h"
#include "ui/buttons/the_button.h"
#include "ui/images/image_set.h"

namespace Kelmo::App::Mission {

// Its fields are injected by the screen that extends it.
class TypedQuestionScreen : public RouteScreen {
    DESCRIBED
public:
    void OnKeyboardHeightChanged(int pixels);  // of the system's
    void OnEndEdit(const std::string& text, InputField::End reason);
    void ShouldBlockDeselect(bool on) { inputField->keepsFocus = on; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate(float) override;
    void GoOn();  // to be called when it was covered

    bool HasOwnKeyboard() const { return extraFeatures->EnableCustomKeyboard(); }
    Ref<ContentModel> Begin(const Ref<QuestionLite>&, const Ref<OpenQuestionModel>&);  // and reads it aloud
    void ShowKeyboard();
    void HideKeyboard();
    void MakeRoom(float least, float preferred);  // below the field
    bool Judge(const std::string& answer);
    void RememberMistake() { context->answerAction->had_mistakes = true; }
    void Report(const std::string& answer, bool isCorrect);

    Ref<OpenQuestionModelBuilder> openQuestionBuilder;
    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<Babel> babel;
    Ref<IImageSetManager> imageSet;
    Ref<ExtraFeatures> extraFeatures;

    Ref<InputField> inputField;
    Ref<Node> bottomLayout;
    float bottomPadding = 0;  // between the field and the keyboard
    Ref<TheButton> buttonAnswer;
    Ref<OpenQuestionModel> openQuestionModel;
    bool showKeyboard = false;

private:
    void MakeRoomForKeyboard(float height);

    Ref<AudioButtonBevel> audioButton;
    Ref<MissionContextChannel> missionContextChannel;
    Ref<MissionContext> context;
    Ref<Sequence> movement;
    float room = -1;  // that the movement leads to
};

}  // namespace Kelmo::App::Mission
