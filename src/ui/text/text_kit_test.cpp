#include "testing/test_app.h"
#include "ui/text/emoji.h"
#include "ui/text/kelmo_text.h"
#include "ui/text/word_parser.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// As the question type has it.
class DropItem : public BehaviourV2 {
    DESCRIBED
};
DESCRIBE(DropItem)

TEST(WordParser, CutsATextIntoStyledWords) {
    const auto parse = [](std::string_view text) {
        std::string all;
        for (const Word& word : WordParser().ParseWord(text)) {
            all += "[" + word.text;
            if (word.isBold) all += "*b";
            if (word.isItalic) all += "*i";
            if (word.isUnderline) all += "*u";
            if (word.isEmoji) all += "*e";
            all += "]";
        }
        return all;
    };
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"Hello <b>big</b> world", "[Hello][ ][big*b][ ][world]"},
        {"<U>a b</u>", "[a*u][ *u][b*u]"},
        {"a\nb", "[a][%NEWLINE][b]"},
        {"a\r\nb", "[a][%NEWLINE][b]"},
        {"a%NEWLINEb", "[a][%NEWLINE][b]"},
        {"<b><b>x</b>y", "[x*b][y]"},
        {"a\u00A0b\tc  d", "[a][\u00A0][b][c][ ][ ][d]"},
        {"<b>go🏆on</b>", "[go*b][🏆*e][on*b]"},
        {"<s>x</s> < b>y<b >", "[<s>x</s>][ ][<][ ][b>y<b][ ][>]"},
        {"", ""},
    };
    for (const auto& [text, words] : cases) EXPECT_EQ(parse(text), words) << text;
}

class Paragraphs : public testing::Test {
protected:
    Paragraphs() {
        app.templates.Add("word", "word:\n    Text font=Nunito-Bold size=50");
        app.templates.Add("chip", "chip: width=200 height=80\n    DropItem");
        app.templates.Add("page", R"(
page: size=700,900
    Column spacing=10
    FastContextualParagraphCreator
)");
        page = app.Open("page");
        creator = page->Get<FastContextualParagraphCreator>();
    }

    // Words, and "*" for a chip.
    void LayOut(const std::vector<std::string>& items) {
        std::vector<Ref<ParagraphObject>> objects;
        for (const std::string& item : items) {
            const Ref<Node> node = app.templates.Instantiate(item == "*" ? "chip" : "word", *page);
            const Ref<Text> text = node->Get<Text>();
            if (text) text->text = item;
            if (text)
                objects.push_back(Make<ParagraphObjectText>(*creator, node, text));
            else
                objects.push_back(Make<ParagraphObjectWithDimension>(node->Get<BehaviourV2>(), node, Vec2{200, 80}));
        }
        creator->AddRangeParagraphObject(objects);
        app.Step();
    }

    std::string Lines() const {
        std::string lines;
        for (const Ref<Node>& line : page->Children()) {
            if (line->name != "HorizontalHolder") continue;
            if (!lines.empty()) lines += "|";
            for (const Ref<Node>& element : line->Children()) lines += element->Get<Text>() ? element->Get<Text>()->text : "*";
        }
        return lines;
    }

    TestApp app;
    Ref<Node> page;
    Ref<FastContextualParagraphCreator> creator;
};

TEST_F(Paragraphs, KeepWordsWholeAndBreakWhereTheTextSays) {
    const std::pair<std::vector<std::string>, std::string> cases[] = {
        {{}, ""},
        {{"Der", " ", "Marienkäfer", " ", "krabbelt", " ", "hier"}, "Der Marienkäfer |krabbelt hier"},
        {{"Der", " ", "Marienkäfer", " ", "krab", "belt", "."}, "Der Marienkäfer |krabbelt."},
        {{"a", "%NEWLINE", "%NEWLINE", "b", " %NEWLINE", "c"}, "a||b|c"},
        {{"Marienkäfer", " ", "krabb", "*"}, "Marienkäfer krabb|*"},
    };
    for (const auto& [items, lines] : cases) {
        creator->Clean();
        app.Step();
        LayOut(items);
        EXPECT_EQ(Lines(), lines);
    }
}

}  // namespace
}  // namespace Kelmo
