// What the did-you-know panel has to know of the answer that was just given.
#pragma once

#include "core/modelizer.h"
#include "mission/question/question_lite.h"

namespace Kelmo::App::Mission {

enum class MiniGameType { Runner, Climber };

class DidYouKnowModel : public Object {
    DESCRIBED
public:
    explicit DidYouKnowModel(Ref<IModelizer> modelizer) : modelizer(std::move(modelizer)) {}

    void SetJsonQuestion(const Json& question) { dykLite = modelizer->Modelize<DidYouKnowLite>(question); }

    // Nothing is played or opened after the answer, unless the mission says so below.
    void SetAnswer(const Json& question, bool isCorrect, bool isLast);

    bool ShowDyk() const;   // whether the fact is for those who answered like this
    bool IsReason() const;  // it explains the right answer to those who had another one

    Ref<DidYouKnowLite> dykLite = Make<DidYouKnowLite>();
    bool isCorrectAnswer = false;  // or the child is not told
    bool isLastQuestion = false;
    bool opensChest = false;
    bool canPlayMiniGame = false;
    MiniGameType miniGameType = MiniGameType::Runner;

private:
    const Ref<IModelizer> modelizer;
};

}  // namespace Kelmo::App::Mission
