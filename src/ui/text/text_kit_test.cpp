/*
 * Tests the texts of this folder in a TestApp: cutting into words, laying out paragraphs, and the
 * components that set colour, style, font, picture or size. The tests build small pages from
 * templates, change them, and mostly call Step before they look at the nodes. The paragraph tests
 * share a fixture whose LayOut turns strings into paragraph objects and whose Lines turns the laid
 * out nodes back into one string.
 */
#include "testing/test_app.h"
#include "ui/text/emoji.h"
#include "ui/text/kelmo_text.h"
#include "ui/text/language_font.h"
#include "ui/text/skinable_text_controller.h"
#include "ui/text/text_customizers.h"
#include "ui/text/word_parser.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// As the question type has it.
class DropItem : public BehaviourV2 {
    // Only the name counts: the paragraph strategies find the rule for chips by it, and with
    // another name the chips would no longer stick to the word before them.
    DESCRIBED
};
DESCRIBE(DropItem)

TEST(WordParser, CutsATextIntoStyledWords) {
    // Writes each word in brackets, followed by *b, *i, *u or *e for its flags, so that a whole
    // result can be compared as one string.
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
    // A separator carries the style that it stands in, a line break none. A tab ends a word but
    // leaves no separator behind, whereas two spaces leave two. Tags of other letters, or with a
    // space inside them, stay part of the text.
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
    // The width of 550 decides where the lines below break, together with the font and its size of
    // 50.
    Paragraphs() {
        app.templates.Add("word", "word:\n    Text font=Nunito-Bold size=50");
        app.templates.Add("chip", "chip: width=200 height=80\n    DropItem");
        app.templates.Add("page", R"(
page: size=550,900
    Column spacing=10
    FastContextualParagraphCreator
)");
        page = app.Open("page");
        creator = page->Get<FastContextualParagraphCreator>();
    }

    // Words, and "*" for a chip.
    void LayOut(const std::vector<std::string>& items) {
        // Takes away what an earlier call laid out, as several cases run on the same page.
        creator->Clean();
        std::vector<Ref<ParagraphObject>> objects;
        for (const std::string& item : items) {
            const Ref<Node> node = app.templates.Instantiate(item == "*" ? "chip" : "word", *page);
            const Ref<Text> text = node->Get<Text>();
            if (text) text->text = item;
            // Words name the creator as their source, which has no strategy of its own, so that
            // they go by the rule for concatenated text. Chips name their DropItem.
            if (text)
                objects.push_back(Make<ParagraphObjectText>(*creator, node, text));
            else
                objects.push_back(Make<ParagraphObjectWithDimension>(node->Get<BehaviourV2>(), node, Vec2{200, 80}));
        }
        creator->AddRangeParagraphObject(objects);
        app.Step();
    }

    // Joins the lines with "|". An empty line shows as nothing between two bars, but an empty
    // first line leaves no trace, as a bar is written only after some text.
    std::string Lines() const {
        std::string lines;
        for (const Ref<Node>& line : page->Children()) {
            if (line->name != "HorizontalHolder") continue;
            if (!lines.empty()) lines += "|";
            for (const Ref<Node>& element : line->Children()) {
                const Ref<Text> word = element->Get<Text>();
                lines += word ? word->text : "*";
            }
        }
        return lines;
    }

    TestApp app;
    Ref<Node> page;
    Ref<FastContextualParagraphCreator> creator;
};

TEST_F(Paragraphs, KeepWordsWholeAndBreakWhereTheTextSays) {
    // In the second case the objects get the numbers 0, 1, 2, 3, 4, 4, 4, so "krab", "belt" and
    // "." move to the next line together. In the fourth the chip shares the number of "im" and
    // takes it along. A space before a break stays at the end of its line.
    const std::pair<std::vector<std::string>, std::string> cases[] = {
        {{"Der", " ", "Marienkäfer", " ", "krabbelt", " ", "hier"}, "Der Marienkäfer |krabbelt hier"},
        {{"Der", " ", "Marienkäfer", " ", "krab", "belt", "."}, "Der Marienkäfer |krabbelt."},
        {{"a", "%NEWLINE", "%NEWLINE", "b", " %NEWLINE", "c"}, "a||b|c"},
        {{"Der", " ", "Marienkäfer", " ", "im", "*"}, "Der Marienkäfer |im*"},
        {{"Der", " ", "Marienkäfer", " ", "*", "!"}, "Der Marienkäfer |*!"},
    };
    for (const auto& [items, lines] : cases) {
        LayOut(items);
        EXPECT_EQ(Lines(), lines);
    }
    // Lines() gives "" for one empty line as well as for none, so the nodes are counted here.
    LayOut({});
    const auto isLine = [](const Ref<Node>& child) { return child->name == "HorizontalHolder"; };
    EXPECT_EQ(std::ranges::count_if(page->Children(), isLine), 1) << "an empty one";
}

TEST_F(Paragraphs, FollowTheWidthOfTheirContainer) {
    LayOut({"Der", " ", "Marienkäfer", " ", "krabbelt"});
    app.Step();
    const Ref<Node> word = creator->GetElementAt(1, 0);
    EXPECT_NEAR(word->rect.Size().x, word->Get<Text>()->PreferredSize().x, 0.1);
    // Now all five objects have room in one line. The reference taken before is compared below, so
    // the node has to be moved and not made anew.
    page->size.x = 900;
    app.Step(2);
    EXPECT_EQ(Lines(), "Der Marienkäfer krabbelt");
    EXPECT_EQ(word->Parent(), page->Children()[0].Get()) << "the same word, in another line";
}

TEST_F(Paragraphs, GiveAGapTheSizeOfWhatIsInIt) {
    const Ref<Node> gap = app.templates.Instantiate("word", *page);
    // The same node goes in twice. Its second size has to replace the first, although a preferred
    // size is already set by then.
    for (const float width : {150.0f, 240.0f}) {
        creator->AddRangeParagraphObject({Make<ParagraphObjectWithDimension>(creator, gap, Vec2{width, 80})}, false);
        app.Step();
        EXPECT_EQ(gap->rect.Size(), (Vec2{width, 80}));
    }
}

TEST_F(Paragraphs, AreLaidOutOnceTheyAreSeen) {
    // LayOut makes a step, but an inactive page gets no lines from it. The objects have to be kept
    // until the page is active.
    page->SetActive(false);
    LayOut({"a", " ", "b"});
    EXPECT_EQ(Lines(), "");
    page->SetActive(true);
    app.Step();
    EXPECT_EQ(Lines(), "a b");
}

TEST(KelmoTexts, ShowTheLastTextInItsColour) {
    TestApp app;
    const Ref<KelmoText> question = app.OpenText(R"(
page: size=700,900
    Column
    question: kelmo_text
        KelmoText startupColor=002B33
)")->GetBelow<KelmoText>();
    // Replaced before any step, so this text must never get a node; the count of one below would
    // show it.
    question->SetText("Dit ziet niemand");
    question->SetText("Hoeveel is <b>zeven</b> keer acht, en waarom is dat zo?");
    app.Step(2);
    const std::vector<Ref<Text>> shown = question->node->GetAllBelow<Text>();
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_EQ(shown[0]->LineCount(), 2u);
    EXPECT_EQ(shown[0]->color, *ColorFromHex("002B33"));
    question->SetColor({1, 0, 0, 1});
    EXPECT_EQ(shown[0]->color, (Color{1, 0, 0, 1}));
    question->SetText("Zesenvijftig");
    // The new text has not been laid out yet, so the colour has to be remembered for the nodes
    // that the next steps make.
    question->SetColor({0, 1, 0, 1});
    app.Step(2);
    EXPECT_EQ(question->node->GetBelow<Text>()->color, (Color{0, 1, 0, 1})) << "although it had no place yet";
    question->SetText("");
    app.Step(2);
    EXPECT_TRUE(question->node->GetAllBelow<Text>().empty());
}

TEST(TextCustomizer, TakesTheSettingsAbove) {
    TestApp app;
    const Ref<Node> page = app.OpenText(R"(
page:
    TextData fontSize=40 alignment=Left color=FF0000 bold=true horizontalOverflow=Wrap
    label:
        Text lineSpacing=1.5 font=Nunito-Bold
        TextCustomizer
        LanguageFont
)");
    const Ref<Text> text = page->GetBelow<Text>();
    app.Step();
    EXPECT_EQ(text->style.size, 40);
    EXPECT_EQ(text->style.alignment, TextAlignment::MidlineLeft);
    // The label's own value stays, because TextData leaves lineSpacing at 0. Truncate, on the
    // other hand, comes from the default of TextData, as the page doesn't name it.
    EXPECT_EQ(text->style.lineSpacing, 1.5f);
    EXPECT_EQ(text->style.overflow, TextOverflow::Truncate);
    EXPECT_TRUE(text->style.bold && text->style.wraps);
    EXPECT_EQ(text->color, (Color{1, 0, 0, 1}));

    // Puts a foreign font in and keeps the label's own, so that the comparison below can only hold
    // if the change of locale brings the own one back.
    const Ref<Font> own = std::exchange(text->style.font, app.stage.Shared<Fonts>().Get("Baloo-Bold"));
    app.bus->Publish("model://current/locale", KelmoLocale::de_DE);
    EXPECT_EQ(text->style.font, own);
}

TEST(SkinableTextController, KeepsItsColourUntilThereIsASkin) {
    TestApp app;
    const Ref<Node> node = app.OpenText("label:\n    Text color=FF0000\n    SkinableTextController text=label");
    const Ref<SkinableTextController> controller = node->Get<SkinableTextController>();
    const Ref<Text> text = node->Get<Text>();
    // Neither the call nor the component has a skin here, so SetColor leaves the red alone, both
    // now and when the component starts.
    controller->ApplySkin(nullptr, true);
    app.Step();
    EXPECT_EQ(text->color, (Color{1, 0, 0, 1}));

    const Ref<SkinModel> skin = Make<SkinModel>();
    skin->button_text = {0, 1, 0, 1};
    skin->button_disabled_text = {0, 0, 1, 1};
    // Colours the text at once, without a step.
    controller->ApplySkin(skin, false);
    EXPECT_EQ(text->color, skin->button_disabled_text);
    controller->SetDefaultSkin();
    EXPECT_EQ(text->color, skin->button_text);
}

TEST(EmojiText, ShowsItsPicture) {
    TestApp app;
    const Ref<Node> node = app.OpenText("emoji: size=50\n    Picture\n    EmojiText assetData=emoji_asset_data");
    node->Get<EmojiText>()->SetSprite("🏆");
    // The picture is named after the code point of the emoji in hex, here U+1F3C6.
    EXPECT_EQ(node->Get<Picture>()->sprite->name, "emoji/1f3c6");
    // Two emoji together have no picture, and the old one must not stay.
    node->Get<EmojiText>()->SetSprite("🏆🏆");
    EXPECT_EQ(node->Get<Picture>()->sprite, nullptr);
    // One emoji anywhere in the text is enough.
    EXPECT_TRUE(EmojiAssetData::IsEmoji("go 🏆") && !EmojiAssetData::IsEmoji("go"));
}

TEST(TextContentSizeFitter, MakesATextAsLargeAsItsWords) {
    TestApp app;
    const Ref<Node> label =
        app.OpenText("tag:\n    TextContentSizeFitter\n    label: size=900\n        Text text=Hi wraps=false");
    // Without the fitter the label would keep its 900. The lower bound rules out a width that has
    // collapsed to nothing.
    const Vec2 size = app.Find("label")->rect.Size();
    EXPECT_TRUE(size.x > 10 && size.x < 100 && size.y < 100) << size.x << " x " << size.y;
}

}  // namespace
}  // namespace Kelmo
