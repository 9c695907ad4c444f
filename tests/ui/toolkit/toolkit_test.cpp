#include "engine/canvas/text.h"
#include "engine/node/node_tree.h"
#include "ui/toolkit/UIEvent.h"
#include "ui/toolkit/UIMath.h"
#include "ui/toolkit/UITextEncoding.h"
#include "ui/toolkit/WordWrap.h"
#include "ui/views/WrittenScreen.h"

#include <gtest/gtest.h>
#include <limits>

void RegisterToolkitClasses();

TEST(UIMath, WrapsAnglesAndIndicesHoweverLarge) {
    EXPECT_EQ(UIMath::WrapAngle(540), 180);
    EXPECT_EQ(UIMath::WrapAngle(-540), -180);
    EXPECT_EQ(UIMath::WrapAngle(190), -170);
    EXPECT_LE(UIMath::WrapAngle(3e30f), 180);
    EXPECT_EQ(UIMath::WrapAngle(std::numeric_limits<float>::infinity()),
              std::numeric_limits<float>::infinity());
    EXPECT_EQ(UIMath::RepeatIndex(-7, 3), 2);
    EXPECT_EQ(UIMath::RepeatIndex(12, 5), 2);
    EXPECT_EQ(UIMath::RepeatIndex(4, 0), 0);
    EXPECT_EQ(UIMath::ClampIndex(9, 4), 3);
    EXPECT_EQ(UIMath::Wrap01(-0.25f), 0.75f);
    EXPECT_EQ(UIMath::RotateTowards(350, 10, 5), 355);
    EXPECT_EQ(UIMath::RotateTowards(0, 3, 5), 3);
}

TEST(UIMath, PacksColoursAndWritesThem) {
    EXPECT_EQ(UIMath::ColorToInt({1, 1, 1, 1}), 0xFFFFFFFF);
    EXPECT_EQ(UIMath::ColorToInt({1, 0, 0, 1}), 0xFF0000FF);
    const Colour colour = UIMath::IntToColor(0x00FF0080);
    EXPECT_EQ(colour.g, 1);
    EXPECT_NEAR(colour.a, 128 / 255.0f, 1e-6);
    EXPECT_EQ(UIMath::DecimalToHex(0xABFF0012), "FF0012");
    EXPECT_EQ(UIMath::IntToBinary(5, 4), "0101");
    EXPECT_EQ(UIMath::IntToBinary(255, 8), " 11111111");
    EXPECT_EQ(UIMath::HexToDecimal('x'), 15);
}

TEST(UIMath, TurnsPixelsIntoTexturePlacesAndBack) {
    const Rect pixels{16, 32, 64, 8};
    EXPECT_EQ(UIMath::ConvertToPixels(UIMath::ConvertToTexCoords(pixels, 128, 256), 128, 256,
                                      UIMath::Snap::Yes),
              pixels);
    EXPECT_EQ(UIMath::ConvertToTexCoords(pixels, 0, 256), pixels);
    EXPECT_EQ(UIMath::MakePixelPerfect({0.5f, 1.5f, 2, 2}),
              Rect(0, 2, 2, 2));  // halves are rounded to even numbers
}

TEST(UIMath, KeepsContentInsideItsAreaOrCoversIt) {
    EXPECT_EQ(UIMath::ConstrainRect({2, 2}, {4, 4}, {0, 0}, {10, 10}), Vector2());
    EXPECT_EQ(UIMath::ConstrainRect({-3, 9}, {-1, 11}, {0, 0}, {10, 10}), Vector2(3, -1));
    EXPECT_EQ(UIMath::ConstrainRect({3, 0}, {23, 5}, {0, 0}, {10, 10}), Vector2(-3, 0));
}

TEST(UIMath, SpringsMoveAlikeAtEveryFrameRate) {
    EXPECT_EQ(UIMath::SpringLerp(10, 0.0004f), 0);
    EXPECT_EQ(UIMath::SpringLerp(10, 5), UIMath::SpringLerp(10, 1));
    float slow = UIMath::SpringLerp(0, 100, 10, 0.04f), quick = 0;
    for (int i = 0; i < 4; ++i) quick = UIMath::SpringLerp(quick, 100, 10, 0.01f);
    EXPECT_NEAR(slow, quick, 1e-3);
    Vector2 velocity{100, 0};
    EXPECT_EQ(UIMath::SpringDampen(velocity, 9, 0.0005f), Vector2());
    EXPECT_EQ(velocity, Vector2(100, 0));
    EXPECT_NEAR(UIMath::SpringDampen(velocity, 9, 0.002f).x, 6 + 6 * 0.991f, 1e-4);
}

TEST(UIMath, BoundsHoldEveryWidgetBelow) {
    struct Widget : Component, IWidgetArea {
        Vector2 Size() const override { return {10, 20}; }
        Vector2 PivotOffset() const override { return {0, 0}; }
    };
    NodeTree tree;
    Node& top = tree.CurrentScene().AddChild("top");
    top.position = {100, 0, 0};
    EXPECT_EQ(UIMath::CalculateAbsoluteWidgetBounds(top), Bounds({100, 0, 0}, {100, 0, 0}));
    EXPECT_EQ(UIMath::CalculateRelativeWidgetBounds(top), Bounds());
    Node& child = top.AddChild("child");
    child.scale = {2, 2, 2};
    child.Add<Widget>();
    EXPECT_EQ(UIMath::CalculateAbsoluteWidgetBounds(top), Bounds({100, -40, 0}, {120, 0, 0}));
    EXPECT_EQ(UIMath::CalculateRelativeWidgetBounds(top), Bounds({0, -40, 0}, {20, 0, 0}));
}

TEST(WordWrap, EndsLinesAtBlanksAndBreaksLongWords) {
    struct : IGlyphAdvanceProvider {
        float GetWidth(char32_t, float fontSize) const override { return fontSize; }
    } letters;
    const struct {
        const char* text;
        float width;
        std::u32string lines;
    } cases[] = {{"aaa bbb", 5, U"aaa\nbbb"},
                 {"aaa bbb", 7, U"aaa bbb"},
                 {"aaaa", 3, U"aaa\na"},
                 {"aaa b", 3, U"aaa\nb"},
                 {"a\nbbb", 3, U"a\nbbb"},
                 {"ab", 0.5f, U"a\nb"},
                 {"aa bb cc", 5, U"aa bb\ncc"},
                 {"well-known", 7, U"well-kn\nown"},
                 {"お名前を\r教えてください。", 8, U"お名前を\n教えてください。"},
                 {"好让我们知道写给你", 5, U"好让我们\n知道写给你"},
                 {"你的名字，我们知道。", 8, U"你的名字，\n我们知道。"},  // breaks after the comma
                 {"Ahoy 我们知道写给你", 8, U"Ahoy 我们\n知道写给你"},
                 {"我们！！！！！！", 4, U"我\n们！！！\n！！！"},
                 {"好👨‍👩‍👧好", 5, U"好\n👨‍👩‍👧\n好"}};
    WordWrapCalculator calculator;
    for (const auto& c : cases)
        EXPECT_EQ(calculator.WordWrapText(c.text, c.width, 1, letters), c.lines) << c.text;
}

TEST(UITextEncoding, ReadsBracketMarks) {
    using enum UITextEncoding::SymbolType;
    using Blocks = std::vector<UITextEncoding::Block>;
    EXPECT_EQ(UITextEncoding::StripSymbols("A\\nB [00FF00]c[-] [x]"), "A\nB c [x]");
    EXPECT_EQ(UITextEncoding::EncodeColor({1, 0, 0, 1}), "FF0000");
    std::vector<Colour> colours{{1, 1, 1, 0.5f}};
    EXPECT_EQ(UITextEncoding::ParseSymbol("[FF0000]", 0, &colours), 8);
    EXPECT_EQ(colours.back(), Colour(1, 0, 0, 0.5f));
    EXPECT_EQ(UITextEncoding::ParseSymbol("[-]", 0, &colours) +
                  UITextEncoding::ParseSymbol("[-]", 0, &colours),
              6);
    EXPECT_EQ(colours.size(), 1u);
    EXPECT_EQ(UITextEncoding::CreateSymbolList("ab[@coin]cd"),
              (Blocks{{Text, 0, 2}, {Sprite, 4, 4}, {Text, 9, 2}}));
    EXPECT_EQ(UITextEncoding::CreateSymbolList("a [b] c"), (Blocks{{Text, 0, 7}}));
    EXPECT_EQ(UITextEncoding::CreateSymbolList("a[#FF"), (Blocks{{Text, 0, 1}}));
}

TEST_F(WrittenScreen, OldButtonsPassThemselvesToTheReceiver) {
    struct Receiver : Component {
        void Actions(ActionList& a) override {
            a("Answer", [this] {
                Owner().FindBelow<Text>()->Set("It was " + UIEvent::Current->sender->name);
            });
        }
    };
    RegisterOnce({RegisterToolkitClasses});
    Node& node = Show(R"({ children: {
        Bell: { KorvaneUIButton: { receiver: ".", methodName: "Answer" } },
        Words: { Text: {} } } })");
    node.Add<Receiver>();
    node.FindNode("Bell")->Call("Invoke");
    EXPECT_EQ(node.FindBelow<Text>()->Get(), "It was Bell");
    EXPECT_FALSE(UIEvent::Current);
}
