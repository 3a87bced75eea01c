// The display of the calculator: the sum as one line, or as two fractions around a sign.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "questions/calculator/calculator_model.h"
#include "ui/skins/painters.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo::App::Mission {

class iQuestionFieldController : public BehaviourV2 {
public:
    virtual void ApplyModel(const std::string& question) = 0;
    virtual void ShowCorrectAnswer(const std::string& correct_answer) = 0;    // the child has given it
    virtual void ShowIncorrectAnswer(const std::string& correct_answer) = 0;  // the child has missed it

    void Enable() { node->SetActive(true); }
    void Disable() { node->SetActive(false); }
};

class StandardQuestionFieldController : public iQuestionFieldController {
    DESCRIBED
public:
    void ApplyModel(const std::string& question) override;
    void ShowCorrectAnswer(const std::string& correct_answer) override;
    void ShowIncorrectAnswer(const std::string& correct_answer) override;

private:
    void AfterAwake() override { originalColor = text->color; }

    Ref<SkinSetData> skins;
    Ref<Text> text, answerText;
    Color originalColor;
};

// One mixed number.
class DivisionSubPartController : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const DivisionSubPartModel&, Color);
    void SetSkin(const Ref<SkinModel>& skin) { SetColor(skin->button_text); }

private:
    void SetColor(Color);

    Ref<Text> left_whole, right_top, right_bottom;
    Ref<Node> div_holder;
};

class DivisionQuestionFieldController : public iQuestionFieldController {
    DESCRIBED
public:
    void ApplyModel(const std::string& question) override;
    void ShowCorrectAnswer(const std::string& correct_answer) override;
    void ShowIncorrectAnswer(const std::string& correct_answer) override;

private:
    void AfterAwake() override { originalColor = isSign->color; }

    Ref<SkinSetData> skins;
    Ref<DivisionSubPartController> leftDivision, rightDivision, answer;
    Ref<Text> mathChar, isSign;
    Color originalColor;
};

class QuestionController : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const AdaptiveMathCalculatorModel&);
    void SetSkin(const Ref<SkinModel>& skin) { backgroundColor->color = skin->panel; }
    iQuestionFieldController& Field() const { return *current; }

private:
    Ref<Picture> backgroundColor;
    Ref<ColorSegmentation> originalSkin;
    Ref<iQuestionFieldController> question_field_standard, question_field_division, current;
};

}  // namespace Kelmo::App::Mission
