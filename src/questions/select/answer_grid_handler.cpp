#include "questions/select/answer_grid_handler.h"
#include "engine/canvas/gives_way.h"
#include "engine/canvas/layout.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "questions/display/question_page.h"
#include "ui/layout/equal_cells.h"

#include <cmath>

namespace Kelmo {

DESCRIBE(AnswerGridHandler,
    inject<&T::isLandscape>("isLandscape"), inject<&T::isTablet>("isTablet"),
    property<&T::answerContainerRect, &T::minCharactersForOneColumnMobile>(),
    property<&T::minCharactersForTwoColumnTablet, &T::maxCharactersForFourColumnTablet>())

static constexpr float gap = 48;

static void KeepLonger(std::string& longest, std::string_view text) {
    if (Utf16Length(text) > Utf16Length(longest)) longest = text;
}

const std::string& AnswerGridHandler::GetLongestAnswer(const Answers& answers) {
    longestAnswer.clear();
    for (const auto& answer : answers) KeepLonger(longestAnswer, answer->AnsweredText());
    return longestAnswer;
}

const std::string& AnswerGridHandler::GetLongestSingleWord(const Answers& answers) {
    longestSingleWord.clear();
    for (const auto& answer : answers) {
        const std::string text = answer->AnsweredText();
        for (std::size_t begin = 0, end = 0; end != text.npos; begin = end + 1) {
            end = text.find_first_of(" ,.", begin);
            KeepLonger(longestSingleWord, std::string_view(text).substr(begin, end - begin));
        }
    }
    return longestSingleWord;
}

float AnswerGridHandler::Column(int of) const {
    return EqualCells{.room = answerContainerRect->RealSize(), .gap = {gap, gap}}.ShareIn(of).x;
}

float AnswerGridHandler::GetAnswerButtonWidth(int totalAnswers, int maxCharacters, bool hasAudio,
                                              const std::string& longestWord) const {
    if (isTablet && !IsBesideQuestion()) return WidthOnTablet(totalAnswers, maxCharacters, hasAudio, longestWord);
    const bool isWide = totalAnswers < 2 || maxCharacters >= minCharactersForOneColumnMobile || hasAudio;
    return Column(isWide ? 1 : 2);
}

bool AnswerGridHandler::IsBesideQuestion() const {
    const Ref<QuestionPage> page = node->GetAbove<QuestionPage>();
    return page && page->IsRow();
}

float AnswerGridHandler::WidthOnTablet(int totalAnswers, int maxCharacters, bool hasAudio,
                                       const std::string& longestWord) const {
    constexpr std::size_t longestInColumns = 14;
    if (totalAnswers <= 1 || Utf16Length(longestWord) > longestInColumns) return Column(1);
    if (maxCharacters >= minCharactersForTwoColumnTablet || hasAudio || totalAnswers == 2) return Column(2);
    if ((totalAnswers == 3 || totalAnswers == 5 || totalAnswers == 6) && maxCharacters <= 19) {
        if (Utf16Length(longestWord) < 10 || isLandscape) return Column(3);
        return (answerContainerRect->RealSize().x - 2 * gap) / 2;
    }
    if (totalAnswers == 4) return Column(4);
    if (totalAnswers == 6 && maxCharacters <= maxCharactersForFourColumnTablet) return Column(4);
    return Column(1);
}

void AnswerGridHandler::Arrange(const Answers& answers, bool audio) {
    GetLongestAnswer(answers);
    GetLongestSingleWord(answers);
    count = static_cast<int>(answers.size());
    haveAudio = audio;
}

float AnswerGridHandler::HeightOfTile(Length asked) const {
    float height = 168;
    for (const Ref<Node>& tile : answerContainerRect->Children())
        if (tile->TakesPartInLayout()) height = std::max(height, (*tile.*asked)(&Vec2::y));
    return height;
}

float AnswerGridHandler::HeightOfRows(Axis axis, Length asked) const {
    if (axis == &Vec2::x) return -1;
    const Ref<Grid> grid = answerContainerRect->Get<Grid>();
    const int rows = EqualCells{.count = count}.RowsIn(std::max(grid->columns, 1));
    return static_cast<float>(rows) * (HeightOfTile(asked) + grid->spacing.y) - grid->spacing.y;
}

// Rather than scroll, answers stand closer together.
void AnswerGridHandler::FitNode(Axis axis) {
    constexpr float closest = 30;
    Grid& grid = *answerContainerRect->Get<Grid>();
    if (axis == &Vec2::y) {
        grid.cell.y = HeightOfTile(&Node::MinimumLength);
        return;
    }
    const int characters = static_cast<int>(Utf16Length(longestAnswer));
    grid.cell = {GetAnswerButtonWidth(count, characters, haveAudio, longestSingleWord), 0};
    grid.columns = static_cast<int>(std::round((answerContainerRect->RealSize().x + gap) / (grid.cell.x + gap)));
    grid.spacing = {gap, GivesWay::On(*node) ? closest : gap};
}

}  // namespace Kelmo
