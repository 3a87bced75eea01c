// How large the tiles with the answers of a question are: as wide as the longest of them asks for, in one to four
// columns, and all as high as the highest.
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

    void Arrange(const Answers&, bool haveAudio);

private:
    using Length = float (Node::*)(Axis) const;

    float MinimumLength(Axis axis) const override { return HeightOfRows(axis, &Node::MinimumLength); }
    float PreferredLength(Axis axis) const override { return HeightOfRows(axis, &Node::PreferredLength); }
    void FitNode(Axis) override;
    float HeightOfTile(Length asked) const;
    float HeightOfRows(Axis, Length asked) const;
    float Column(int of) const;
    bool IsBesideQuestion() const;
    float WidthOnTablet(int totalAnswers, int maxCharacters, bool hasAudio, const std::string& longestWord) const;

    bool isLandscape = false, isTablet = false;
    Ref<Node> answerContainerRect;
    int minCharactersForOneColumnMobile = 11;
    int minCharactersForTwoColumnTablet = 20;
    int maxCharactersForFourColumnTablet = 10;
    std::string longestAnswer, longestSingleWord;
    int count = 0;  // of the answers
    bool haveAudio = false;
};

}  // namespace Kelmo
