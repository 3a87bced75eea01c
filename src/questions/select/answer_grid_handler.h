// How wide the answers of a question are, so that the longest of them fits: in one to four columns.
#pragma once

#include "core/behaviour_v2.h"
#include "questions/choice/choice_question_model.h"

namespace Kelmo {

class AnswerGridHandler : public BehaviourV2 {
    DESCRIBED
public:
    using Answers = std::vector<Ref<App::Mission::ChoiceAnswerModel>>;

    float GetAnswerButtonWidth(int totalAnswers, int maxCharacters, bool hasAudio,
                               const std::string& longestWord) const;
    const std::string& GetLongestAnswer(const Answers&);
    const std::string& GetLongestSingleWord(const Answers&);

    void Arrange(std::size_t buttons, Vec2 size);  // they may grow higher

private:
    float Column(int of) const;
    bool IsBesideQuestion() const;
    float GapBetween(float rows, float height) const;
    float WidthOnTablet(int totalAnswers, int maxCharacters, bool hasAudio, const std::string& longestWord) const;

    bool isLandscape = false, isTablet = false;
    Ref<Node> answerContainerRect;
    int minCharactersForOneColumnMobile = 11;
    int minCharactersForTwoColumnTablet = 20;
    int maxCharactersForFourColumnTablet = 10;
    std::string longestAnswer, longestSingleWord;
};

}  // namespace Kelmo
