// The ways into a sum in columns and out of it, for a mission and for a page that embeds it.
#pragma once

#include "questions/mathgrid/math_grid_manager.h"

namespace Kelmo::App::Mission {

class MathGridApplication : public BehaviourV2 {
    DESCRIBED
public:
    static Ref<MathGridApplication> Instance() { return instance.Lock(); }  // the last one that was made

    // False when there is no sum in it.
    bool InitiateMathGridQTWithModel(const Ref<MathGridQTDataModel>&);
    bool InitiateMathGridQT(const std::string& json);

    void Visibility(bool on) { node->SetActive(on); }
    void End(bool victory) { questionType->OnEnd(victory); }
    void QuestionTypeOnended(bool answeredCorrectly);

private:
    void AfterAwake() override { instance = Ref<MathGridApplication>(*this); }

    static inline Weak<MathGridApplication> instance;
    Ref<MathGridManager> questionType;
};

// What a page calls. It hears the verdicts on the bus.
class ExternalCommunication : public BehaviourV2 {
    DESCRIBED
public:
    void Init(const std::string& question);
    void CheckAnswer();

private:
    void OnStarted() override;

    Ref<MathGridApplication> app;
    std::string questionText;  // as JSON
};

}  // namespace Kelmo::App::Mission
