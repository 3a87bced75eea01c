#include "questions/dictation/dictation_screen.h"
#include "core/audio/audio_signals.h"
#include "core/signals/keyboard_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/drawing/color_table.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "navigation/covered.h"
#include "net/assets/cache_names.h"
#include "questions/open/open_answer_panel.h"

namespace Kelmo::App::Mission {

DESCRIBE(QuestionTypeScreenDictation, extends<TypedQuestionScreen>(),
    inject<&T::openQuestionBuilder, &T::questionTextBuilder, &T::babel, &T::imageSet, &T::extraFeatures>(),
    inject<&T::audioDownloader>(CacheNames::Questions),
    property<&T::maxWrongKeyCount, &T::backgroundInputfield, &T::wrongColor, &T::toggleKeyboardButton>(),
    property<&T::virtualKeyboard, &T::virtualKeyboardCg, &T::boardHeight>(),
    property<&T::kelmo, &T::listens, &T::cheers>(),
    child<&T::answerText>(), child<&T::suggestionText>(), child<&T::caretText>(), child<&T::caretImage>(),
    applies<&T::ApplyModel>(),
    on<&T::CustomKeyboardKeyPressed>(KeyboardSignals::cmd_CharacterKey),
    on<&T::VirtualKeyboardButtonOnKeyPressed>(cmd_Keyboard),
    on<&T::OnUserAnswered>(KeyboardSignals::cmd_Submit, SignalsOpenQuestion::cmd_Answer_Button_Click),
    on<&T::GoOn>(MissionSignals::cmd_question_go_on))

static constexpr float resetHintTime = 4, caretWidth = 60;

// What the child chose last holds for the next word too.
struct DictationChoice {
    bool showKlankboard = false;
};

void QuestionTypeScreenDictation::AfterAwake() {
    backgroundInputfieldColor = backgroundInputfield->color;
    suggestionColor = suggestionText->color;
    inputField->changed.Add(*this, [this](const std::string& value) { OnInputFieldValueChanged(value); });
    inputField->selectionChanged.Add(*this, [this](std::size_t, std::size_t) {
        inputField->Select(inputField->Value().size(), inputField->Value().size());
    });
}

void QuestionTypeScreenDictation::OnEnabled() {
    TypedQuestionScreen::OnEnabled();
    bus->Publish(KeyboardSignals::cmd_SetBackSpaceState, false);
}

void QuestionTypeScreenDictation::OnDisabled() {
    SafeKill(caretTween);
    SafeKill(errorInputFieldFadeTween, true);
    TypedQuestionScreen::OnDisabled();
    bus->Publish(KeyboardSignals::cmd_SetBackSpaceState, true);
}

// ---- a new word ----

void QuestionTypeScreenDictation::ApplyModel(const Ref<DictactionQuestionModel>& question) {
    model = question;
    kelmo->sprite = listens;
    oldInputValue.clear();
    const std::vector<Ref<AnswerLite>> forms(model->answers.begin(), model->answers.end());
    Begin(model, openQuestionBuilder->Build(forms));
    virtualKeyboardInstance = virtualKeyboard.Get<UI::VirtualKeyboard>(model->HasKlankboard());
    if (const Ref<UI::VirtualKeyboard>& board = virtualKeyboardInstance) {
        board->ApplyModel({model->dictavo_provider});
        board->OnKeyPressed.Remove(*this);
        board->OnKeyPressed.Add(*this, [this](const std::string& key) { VirtualKeyboardOnOnKeyPressed(key); });
    }
    SetNativeKeyboardVisible(!virtualKeyboardInstance || !node->stage.Shared<DictationChoice>().showKlankboard);
}

void QuestionTypeScreenDictation::SetNativeKeyboardVisible(bool on) {
    using Mode = ValidatorModel::ValidatorMode;
    nativeKeyboardVisible = on;
    inputField->node->GetAbove<CanvasGroup>()->blocksTouches = on;  // a tap on the field calls the keyboard
    virtualKeyboardCg->blocksTouches = !on;
    SafeKill(virtualKeyboardFadeTween);
    virtualKeyboardFadeTween = Animate().Append(To<&CanvasGroup::alpha>(*virtualKeyboardCg, on ? 0 : 1, 0.2f));
    if (on) {
        ShowKeyboard();
    } else {
        HideKeyboard();
        buttonAnswer->node->SetActive(true);
        virtualKeyboardInstance->ResetScroll();
        MakeRoom(0, boardHeight);
    }
    validator.ApplyModel({on ? Mode::Keyboard : Mode::Klankboard, model->phonemes, model->answers});
    StartWord();
}

void QuestionTypeScreenDictation::StartWord() {
    validator.ResetValidator();
    SafeKill(caretTween);
    const auto show = [this](bool on) { return [this, on] { caretImage->SetEnabled(on); }; };
    caretTween = Animate().Call(show(true)).Wait(0.5f).Call(show(false)).Wait(0.5f).Repeat();
    ShowProgress();
}

void QuestionTypeScreenDictation::VirtualKeyboardButtonOnKeyPressed() {
    if (openQuestionModel->isAnswered) return;
    if (!oldInputValue.empty() || !virtualKeyboardInstance) return StartWord();
    node->stage.Shared<DictationChoice>().showKlankboard = nativeKeyboardVisible;
    SetNativeKeyboardVisible(!nativeKeyboardVisible);
}

// Whoever types has chosen the keyboard. The field has the focus then, and takes the same keys.
void QuestionTypeScreenDictation::OnUpdate(float seconds) {
    const bool isOnBoard = !nativeKeyboardVisible && oldInputValue.empty();
    if (isOnBoard && node->stage.keyboard.WentDown(Key::Text) && !IsCovered(*toggleKeyboardButton->node))
        VirtualKeyboardButtonOnKeyPressed();
    TypedQuestionScreen::OnUpdate(seconds);
}

// ---- what has been written ----

void QuestionTypeScreenDictation::ShowProgress() {
    RemoveHint();
    oldInputValue = validator.GetCurrentAnswer();
    inputField->SetValue(oldInputValue);
    answerText->text = oldInputValue;
    if (!nativeKeyboardVisible) std::erase(answerText->text, '-');  // it only tells sounds apart
    if (validator.IsDone()) {
        SafeKill(caretTween);
        caretImage->SetEnabled(false);
    }

    const bool answerIsBeingFilled = !oldInputValue.empty();
    const bool canSwitch = virtualKeyboardInstance && !answerIsBeingFilled;
    const auto toggle = Make<ButtonModel>();
    toggle->image = (*imageSet)[canSwitch ? ImagesEnum::Keyboard : ImagesEnum::Backspace];
    toggle->SetCommand(cmd_Keyboard);
    toggleKeyboardButton->ApplyModel(toggle);
    toggleKeyboardButton->Button()->SetInteractable(canSwitch || answerIsBeingFilled);
    buttonAnswer->Button()->SetInteractable(answerIsBeingFilled);
}

void QuestionTypeScreenDictation::OnLateUpdate(float) {
    caretImage->node->position.x = answerText->text.empty() ? answerText->node->rect.min.x : answerText->RightEdge();
}

// ---- steps ----

void QuestionTypeScreenDictation::OnInputFieldValueChanged(std::string value) {
    constexpr std::u32string_view accentAlternatives = U"`’´‘";
    if (value == oldInputValue) return;
    inputField->SetValue(oldInputValue);
    if (!showKeyboard || !value.starts_with(oldInputValue)) return;

    std::string_view added = std::string_view(value).substr(oldInputValue.size());
    const char32_t first = TakeCharacter(added);
    std::string letter;
    Append(letter, first);
    if (ToLower(validator.GetAnswer()) == validator.GetAnswer()) letter = ToLower(letter);  // Caps Lock may be on
    const bool isAccent = accentAlternatives.find(first) != accentAlternatives.npos;
    if (validator.Validate(letter) || (isAccent && validator.Validate("'")))
        Accept();
    else
        Refuse(oldInputValue + letter);
}

void QuestionTypeScreenDictation::VirtualKeyboardOnOnKeyPressed(const std::string& key) {
    if (openQuestionModel->isAnswered) return;
    if (validator.Validate(key)) return Accept();
    if (validator.IsDone() && ++wrongKeyCount >= maxWrongKeyCount) {  // only the check button is left to press
        virtualKeyboardInstance->DisableKeys();
        FreeKeysLater();
    }
    Refuse(oldInputValue + key);
}

void QuestionTypeScreenDictation::Accept() {
    validator.Next();
    ShowProgress();
}

void QuestionTypeScreenDictation::Refuse(const std::string& written) {
    RememberMistake();
    CheckForFailStateAudio(written);
    ActivateWrongAnswer();
}

void QuestionTypeScreenDictation::ActivateWrongAnswer() {
    bus->Publish(AudioSignals::cmd_Sfx_Play, "sfx://question-answered/question-incorrect");
    if (++wrongKeyCount >= maxWrongKeyCount && !validator.IsDone()) Hint();
    Flash();
}

void QuestionTypeScreenDictation::CheckForFailStateAudio(const std::string& written) {
    const auto known = std::ranges::find_if(model->answers, [&](const auto& form) { return form->answer == written; });
    if (known == model->answers.end() || !(*known)->violated_spelling_rule) return;
    const Ref<AudioClip> rule = audioDownloader->GetAudioClip((*known)->violated_spelling_rule->audio_url);
    if (!rule) return;
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    bus->DelayedPublish(AudioSignals::cmd_Clip_Play, rule);
}

// ---- help ----

void QuestionTypeScreenDictation::Hint() {
    caretText->text = validator.GetAnswer();
    caretImage->node->size.x = std::max(caretText->PreferredSize().x, caretWidth / 3);
    if (nativeKeyboardVisible) {
        suggestionText->text = FormatText("<alpha=#00>{0}<alpha=#FF>{1}", oldInputValue, validator.GetAnswer());
        inputField->hint->text.clear();
        return;
    }
    virtualKeyboardInstance->HintKey(validator.GetAnswer());
    FreeKeysLater();
}

void QuestionTypeScreenDictation::FreeKeysLater() {
    SafeKill(virtualKeyboardHintTween);
    virtualKeyboardHintTween = Animate().Wait(resetHintTime).Call([this] { virtualKeyboardInstance->RemoveHint(); });
}

void QuestionTypeScreenDictation::RemoveHint() {
    wrongKeyCount = 0;
    suggestionText->text.clear();
    inputField->hint->text = babel->GetText("Type your answer");
    caretImage->node->size.x = caretWidth;
    SafeKill(errorInputFieldFadeTween, true);
    SafeKill(virtualKeyboardHintTween);
    if (virtualKeyboardInstance) virtualKeyboardInstance->RemoveHint();
}

void QuestionTypeScreenDictation::Flash() {
    SafeKill(errorInputFieldFadeTween);
    backgroundInputfield->color = wrongColor;
    suggestionText->color = {1, 1, 1, 1};
    errorInputFieldFadeTween = Animate()
        .Wait(1)
        .Append(To<&Graphic::color>(*backgroundInputfield, backgroundInputfieldColor, 0.5f, ease::OutQuart))
        .Join(To<&Graphic::color>(*suggestionText, suggestionColor, 0.5f, ease::OutQuart))
        .Wait(3.25f)
        .Append(To<&Graphic::color, &Color::a>(*suggestionText, 0, 0.25f));
}

// ---- the whole word ----

void QuestionTypeScreenDictation::OnUserAnswered() {
    if (openQuestionModel->isAnswered) return;
    if (!validator.IsDone()) return Refuse(oldInputValue + "^");
    const std::string word = answerText->text;
    const bool isCorrect = Judge(word);
    toggleKeyboardButton->Button()->SetInteractable(false);
    bus->Publish(KeyboardSignals::cmd_SetSubmitState, isCorrect);
    if (isCorrect) kelmo->sprite = cheers;
    Report(word, isCorrect);
}

}  // namespace Kelmo::App::Mission
