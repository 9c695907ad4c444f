#include "engine/text/letter_images.h"
#include "engine/text/text_marks.h"
#include "engine/text/typesetter.h"
#include "foundation/text/utf8.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <set>

namespace {
// Gives each letter's image a page of its own, and counts the pages.
struct CountedPages : ILetterPages {
    bool Add(int, int, const std::uint32_t*, Place& place) override {
        if (used == room) return false;
        place = {float(used++), {0, 0, 1, 1}};
        return true;
    }
    void Clear() override { used = 0; }

    int used = 0, room = 1000;
};

struct TextTest : testing::Test {
    Typesetter typesetter{CONTENT_FOLDER "/fonts"};
    TextStyle style{.size = 40, .horizontalAlign = TextAlign::Start};

    std::vector<LetterQuad> Draw(std::string_view text, TextPlace place = {}) {
        std::vector<LetterQuad> quads;
        typesetter.AppendQuads(*typesetter.Set(text, style), style, place, quads);
        return quads;
    }
};
}  // namespace

TEST_F(TextTest, BreaksBetweenWordsAndInScriptsWithoutBlanks) {
    struct {
        const char* text;
        float width;
        int lines;
    } cases[] = {{"one two three", 0, 1},
                 {"one two three", 180, 2},
                 {"one\ntwo", 0, 2},
                 {"one \ntwo", 0, 2},
                 {"unbreakableword", 60, 1},
                 {"", 100, 1},
                 {"これは長い文章です", 130, 3},
                 {"สวัสดีครับทุกคน", 200, 2},
                 {"وصلت هداياك اليوم", 260, 2}};
    for (const auto& c : cases)
        EXPECT_EQ(typesetter.Set(c.text, style, {c.width, 0})->LineCount(), c.lines) << c.text;
}

TEST_F(TextTest, LeavesNoLetterAloneWhereLinesMayEndAnywhere) {
    struct {
        const char* text;
        int room, widest;  // letters per line
    } cases[] = {
        {"これは長い文章です", 8, 5},
        {"これは、長い文章です", 9, 6},
        {"はい、長い文章ですね", 9, 5},
        {"長い文章です。はい", 7, 7},
        {"いい天気です。外へ行きましょう", 10, 8},
        {"这是一句很长的话\n好", 7, 4},
        {"これはとても長い文章です", 8, 8},
        {"港のお祭りへようこそ。ステージをクリアするたび、次のプレゼントに近づきます。", 17, 14},
        {"次のステージへ", 6, 5}};  // a foreign word stays whole
    for (const auto& c : cases) {
        const auto set = typesetter.Set(c.text, style, {float(c.room) * style.size + 1, 0});
        EXPECT_NEAR(set->Size().x, float(c.widest) * style.size, style.size / 4) << c.text;
    }
}

TEST_F(TextTest, JapaneseLinesEndBehindPhrases) {
    const std::string text = "少ししてから、もう一度ためしてください。";
    const auto widthIn = [&](float letters, float lines = 0) {
        const Vector2 box{letters * style.size + 1, lines * style.lineHeight * style.size};
        return typesetter.Set(text, style, box)->Size().x / style.size;
    };
    EXPECT_NEAR(widthIn(12), 11, 0.3f);  // 少ししてから、もう一度|ためしてください。
    EXPECT_NEAR(widthIn(4), 4, 0.3f);    // a phrase that is too long is split
    EXPECT_NEAR(widthIn(10, 2), 10, 0.3f);
    EXPECT_NEAR(widthIn(10, 3), 9, 0.3f);  // there is room for one more line
}

TEST_F(TextTest, JapaneseAndChineseLinesEndBehindWholeWords) {
    const struct {
        const char* text;
        int room, lines, widest;  // letters per line
    } cases[] = {
        {"お手紙が事務所へ向かっています。", 9, 2, 8},  // お手紙が事務所へ|向かっています。
        {"では、クリアしましょう。", 9, 2, 9},          // では、|クリアしましょう。
        // There would be four lines, so the longest phrase is cut:
        // 緑？芝生じゃないっ|て、だれがカモメに|教えるの？
        {"緑？芝生じゃないって、だれがカモメに教えるの？", 10, 3, 9},
        {"清掉水龙头和排水口之间的棋子，水就会流下去。", 14, 2, 12}};  // 棋子 is one word
    for (const auto& c : cases) {
        const Vector2 box{float(c.room) * style.size + 1,
                          float(c.lines) * style.lineHeight * style.size};
        const auto set = typesetter.Set(c.text, style, box);
        EXPECT_NEAR(set->Size().x / style.size, c.widest, 0.3f) << c.text;
        EXPECT_EQ(set->LineCount(), c.lines) << c.text;
    }
}

TEST_F(TextTest, LeavesNoWordAloneInTheLastLine) {
    const float width = typesetter.Set("one two three four", style)->Size().x + 1;
    const auto even = typesetter.Set("one two three four five", style, {width, 0});
    EXPECT_EQ(even->LineCount(), 2);
    EXPECT_LT(even->Size().x, 0.8f * width);
    const Vector2 whole = typesetter.Set("tipped-over\nbag", style)->Size();
    EXPECT_EQ(typesetter.Set("tipped-over bag", style, {whole.x + 1, 0})->Size(), whole);
    style.even = false;  // lines must not jump while somebody types
    EXPECT_GT(typesetter.Set("one two three four five", style, {width, 0})->Size().x, 0.9f * width);
}

TEST_F(TextTest, WritesSharedSignsAsTheLanguageDoes) {
    CountedPages pages;
    typesetter.DrawInto(pages);
    const auto drawn = [&](const char* language) {
        typesetter.SetLanguage(language);
        const LetterQuad quad = Draw("关").at(0);
        return std::pair(quad.page, quad.area.width);
    };
    const auto japanese = drawn("JA"), chinese = drawn("ZH_HANS");
    EXPECT_NE(japanese, chinese);
    EXPECT_EQ(drawn("JA"), japanese);
}

TEST_F(TextTest, CutsWordsThatAreWiderThanALine) {
    const std::string wide(30, 'W');
    const float width = typesetter.Set("WWWWWWWWWWW", style)->Size().x;
    style.cutWords = true;
    style.minSize = 20;
    for (const auto& [text, lines] : {std::pair(wide, 3),
                                      {"Ahoy " + wide, 4},
                                      {"Ahoy you", 1},
                                      {"وصلتهداياكاليوموصلتهداياكاليوموصلتهداياكاليوم", 3}}) {
        const auto set = typesetter.Set(text, style, {width, 0});
        EXPECT_EQ(set->LineCount(), lines) << text;
        EXPECT_LE(set->Size().x, width + 0.1f) << text;
        EXPECT_EQ(set->FontSize(), 40) << text;
    }
}

TEST_F(TextTest, ShrinksUntilItFitsAndNoFurther) {
    style.minSize = 20;
    style.wrap = false;
    const float full = typesetter.Set("Take all", style)->Size().x;
    EXPECT_EQ(typesetter.Set("Take all", style, {full + 1, 0})->FontSize(), 40);
    const auto fitted = typesetter.Set("Take all", style, {full * 0.75f, 0});
    EXPECT_NEAR(fitted->FontSize(), 30, 0.6);
    EXPECT_LE(fitted->Size().x, full * 0.75f + 0.1f);
    EXPECT_EQ(typesetter.Set("Take all", style, {10, 0})->FontSize(), 20);
    EXPECT_EQ(typesetter.Set("Take all\nof it", style, {60, 400})->LineCount(), 2)
        << "lines don't wrap";
}

TEST_F(TextTest, ACaptionTakesSeveralLinesBeforeItLosesLetters) {
    CountedPages pages;
    typesetter.DrawInto(pages);
    style = {.size = 40, .minSize = 20, .wrap = false, .lines = 2};
    const struct {
        const char* text;
        Vector2 box;
        int lines;
        bool isCut;
    } cases[] = {
        {"Take all", {160, 100}, 1, false},
        {"Take all the presents home", {160, 100}, 2, false},
        {"Take all the presents home", {160, 30}, 1, true},  // no room for a second line
        {"Take all the presents home before the ferry leaves", {160, 100}, 2, true},
        {"Takeallthepresentshome", {160, 100}, 1, true},
        {"وصلت هداياك اليوم من كل أصدقائك في المدينة", {160, 30}, 1, true},
        {"Take all", {160, 10}, 1, false},  // text that is too high isn't cut
    };
    for (const auto& [text, box, lines, isCut] : cases) {
        const auto set = typesetter.Set(text, style, box);
        EXPECT_EQ(set->LineCount(), lines) << text;
        EXPECT_LE(set->Size().x, box.x + 0.1f) << text;
        std::vector<LetterQuad> quads;
        typesetter.AppendQuads(*set, style, {}, quads);
        std::set<int> letters;
        for (const LetterQuad& quad : quads) {
            letters.insert(quad.letterIndex);
            EXPECT_GT(quad.area.x, -3) << text;
            EXPECT_LT(quad.area.x + quad.area.width, box.x + 3) << text;
        }
        EXPECT_EQ(*letters.rbegin() + 1 < set->LetterCount(), isCut) << text;
    }
}

TEST_F(TextTest, MarkupIsAppliedAndNotCounted) {
    CountedPages pages;
    typesetter.DrawInto(pages);
    const auto quads = Draw("a<color=#ff0000>b</color><size=200%>c</size><b>d</b> 1<2 <odd>");
    EXPECT_EQ(typesetter.Set("<b>ab</b> c", style)->LetterCount(), 4);
    ASSERT_EQ(quads.size(), 12u);  // none for spaces
    EXPECT_EQ(quads[1].colour, Colour(1, 0, 0, 1));
    EXPECT_EQ(quads[2].colour, style.colour);
    EXPECT_GT(quads[2].area.height, 1.6f * quads[0].area.height);
    EXPECT_GT(typesetter.Set("<size=80>c</size>", style)->Size().x,
              1.9f * typesetter.Set("c", style)->Size().x);
}

TEST_F(TextTest, TypedMarkupIsShownAsPlainText) {
    for (const std::string typed : {"<size=900>", "<b>Zoë</b>", "<<b>b>", "1<2"}) {
        MarkedText read = ReadMarks("<b>" + EscapeMarks(typed) + "</b>", style.size);
        EXPECT_EQ(read.runs.size(), 1u) << typed;
        EXPECT_EQ(std::erase(read.letters, U'\u2060'), std::ranges::count(typed, '<'));
        EXPECT_EQ(ToUtf8(read.letters), typed);
    }
    EXPECT_NEAR(typesetter.Set(EscapeMarks("1<2"), style)->Size().x,
                typesetter.Set("1<2", style)->Size().x, 1);
}

TEST_F(TextTest, ReadsFromTheRightWhereTheScriptDoes) {
    CountedPages pages;
    typesetter.DrawInto(pages);
    const auto hebrewOrder = Draw("ابج 12");
    float first = 0, number = 0;
    for (const LetterQuad& quad : hebrewOrder) {
        if (quad.letterIndex == 0) first = quad.area.x;
        if (quad.letterIndex == 4) number = quad.area.x;
    }
    EXPECT_GT(first, number);
}

TEST_F(TextTest, ShowsOnlyTheLettersAskedFor) {
    CountedPages pages;
    typesetter.DrawInto(pages);
    style.outline = 3;
    EXPECT_EQ(Draw("abcd").size(), 8u);
    EXPECT_EQ(Draw("abcd", {.visibleLetters = 1}).size(), 2u);
}

TEST_F(TextTest, ATextThatGrowsNeedsAnImageForEachWholeSize) {
    CountedPages pages;
    typesetter.DrawInto(pages);
    style.size = 50;
    style.outline = 3;
    for (float scale = 1; scale < 1.05f; scale += 0.001f) Draw("a", {.pixelsPerUnit = scale});
    EXPECT_LE(pages.used, 2 * 4);  // 50 to 53, the letter and its outline
}

TEST_F(TextTest, FullPagesAreClearedAndVisibleLettersDrawnAgain) {
    CountedPages pages;
    pages.room = 3;
    typesetter.DrawInto(pages);
    typesetter.StartFrame();
    EXPECT_EQ(Draw("abcde").size(), 3u);
    const int before = typesetter.Generation();
    typesetter.StartFrame();
    EXPECT_NE(typesetter.Generation(), before);
    EXPECT_EQ(Draw("cde").size(), 3u);
}

TEST(Typesetter, SaysWhichFontIsMissing) {
    try {
        Typesetter nowhere("/nowhere");
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "The font /nowhere/Comfortaa-Bold.ttf is missing");
    }
}
