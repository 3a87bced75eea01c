// A word is spoken, and the child writes it on a keyboard or on the board of sounds. A wrong step never reaches the
// field.
#pragma once

#include "engine/canvas/groups.h"
#include "questions/dictation/validator.h"
#include "questions/dictation/virtual_keyboard.h"
#include "questions/open/typed_question_screen.h"

namespace Kelmo::App::Mission {

class QuestionTypeScreenDictation : public TypedQuestionScreen {
    DESCRIBED
public:
    static constexpr Command<> cmd_Keyboard{"cmd://question-type/dictation/keyboard"};

    void ApplyModel(const Ref<DictactionQuestionModel>&);
    void CustomKeyboardKeyPressed(const std::string& key) { OnInputFieldValueChanged(oldInputValue + key); }
    void VirtualKeyboardButtonOnKeyPressed();  // to the other keyboard; or, once the word is begun, back to its start
    void OnUserAnswered();

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate(float) override;
    void OnLateUpdate(float) override;

    void SetNativeKeyboardVisible(bool);
    void StartWord();
    void ShowProgress();

    void OnInputFieldValueChanged(std::string value);
    void VirtualKeyboardOnOnKeyPressed(const std::string& key);
    void Accept();
    void Refuse(const std::string& written);
    void ActivateWrongAnswer();
    void CheckForFailStateAudio(const std::string& written);
    void Hint();
    void FreeKeysLater();
    void RemoveHint();
    void Flash();

    Ref<IAudioDownloader> audioDownloader;
    int maxWrongKeyCount = 2;
    Ref<Picture> backgroundInputfield;
    Color wrongColor, backgroundInputfieldColor, suggestionColor;
    Ref<Text> answerText, suggestionText, caretText;  // the last one only measures
    Ref<Picture> caretImage;
    LaizyComponent virtualKeyboard;
    Ref<CanvasGroup> virtualKeyboardCg;
    float boardHeight = 0;
    Ref<TheButton> toggleKeyboardButton;
    Ref<Picture> kelmo;
    Ref<Sprite> listens, cheers;

    Ref<DictactionQuestionModel> model;
    Ref<UI::VirtualKeyboard> virtualKeyboardInstance;  // null for a question without a board
    Validator validator;
    bool nativeKeyboardVisible = true;
    std::string oldInputValue;  // what has been accepted
    int wrongKeyCount = 0;      // since then
    Ref<Sequence> caretTween, errorInputFieldFadeTween, virtualKeyboardHintTween, virtualKeyboardFadeTween;
};

}  // namespace Kelmo::App::Mission
