#include "foundation/text/base64.h"
#include "foundation/text/links.h"
#include "foundation/text/numbers.h"
#include "foundation/text/strings.h"
#include "foundation/text/text_hash.h"
#include "foundation/text/utf8.h"

#include <climits>
#include <gtest/gtest.h>

using Pairs = std::map<std::string, std::string, std::less<>>;

TEST(Format, FillsItsPlaces) {
    EXPECT_EQ(Format("{1} of {0}, {1}", 5, "three"), "three of 5, three");
    EXPECT_EQ(Format("{0} {1} {2} {3}", true, 0.1f, 0.1, 1e5), "True 0.1 0.1 100000");
    EXPECT_EQ(Format("{0} {1}", LLONG_MIN, ULLONG_MAX),
              "-9223372036854775808 18446744073709551615");
    EXPECT_EQ(Format("{0:D2}:{1:D2}:{2:D2}", 49, 5, -3), "49:05:-03");
    EXPECT_EQ(Format("#{0:X2}{1:X2}", 10, 255), "#0AFF");
    EXPECT_EQ(Format("{0:F2} {1:F0} {2:F2}", 0.7, 2.6f, -1e20), "0.70 3 -100000000000000000000.00");
}

TEST(Format, KeepsInvalidPlaceholdersAsText) {
    const struct {
        const char *pattern, *expected;
    } cases[] = {
        {"{1} {", "{1} {"},
        {"{0", "{0"},
        {"{ 0} {x} {-1} {}", "{ 0} {x} {-1} {}"},
        {"{{0}} }}", "{0} }"},
        {"{0:?}", "7"},
        {"{0:D999999999999999999999}", "7"},
        {"{99999999999999999999}", "{99999999999999999999}"},
    };
    for (const auto& [pattern, expected] : cases) EXPECT_EQ(Format(pattern, 7), expected);
}

TEST(Strings, AreJoinedAndCutBetweenCharacters) {
    EXPECT_EQ(ToConcatenatedString({1, "", "a"}), "1,,a");
    EXPECT_EQ(ToConcatenatedString({"abcdef", "ghij"}, 8), "abcd...");
    EXPECT_EQ(ToConcatenatedString({"abcdef", "ghij"}, 11), "abcdef,ghij");
    EXPECT_EQ(ToConcatenatedString({"abcéf", "ghij"}, 8), "abc...");
    EXPECT_EQ(ToConcatenatedString({}), "");
}

TEST(Strings, AreFoundIgnoringCase) {
    EXPECT_TRUE(ContainsIgnoringCase("Rig_Code_Ärmel", "CODE_Ä"));
    EXPECT_FALSE(ContainsIgnoringCase("Rig_Code_Ärmel", "code_ä"));
    EXPECT_TRUE(ContainsIgnoringCase("", ""));
}

TEST(Strings, StripEmojisRemovesFourByteCharacters) {
    EXPECT_EQ(StripEmojis("Zoë 😀♥ 字🧵!"), "Zoë ♥ 字!");
    EXPECT_EQ(StripEmojis(""), "");
}

TEST(Letters, MayBeSeveralBytesLong) {
    const std::string_view text = "aë字🧵";
    std::u32string letters;
    for (std::string_view rest = text; !rest.empty();) letters += TakeLetter(rest);
    EXPECT_EQ(letters, U"aë字🧵");
    EXPECT_EQ(ToUtf8(letters), text);
    EXPECT_EQ(CountLetters(text), 4);
    EXPECT_EQ(FirstLetters(text, 2), "aë");
    EXPECT_EQ(FirstLetters(text, 4), text);
    EXPECT_EQ(FirstLetters(text, 0), "");
}

TEST(Strings, AssetPathsAreConvertedToResourcePathsAndIds) {
    EXPECT_EQ(AssetPathToResourcePath("Assets/Resources/Boards/v1.2/Small.json"),
              "Boards/v1.2/Small");
    EXPECT_EQ(AssetPathToResourcePath("Assets/Resources/Small"), "Small");
    EXPECT_EQ(AssetPathToUniqueIdentifier("C:\\Art/v1.2/Small.png"), "C__Art_v1.2_Small");
}

TEST(Numbers, AreReadFromWholeTexts) {
    for (const std::string_view wrong : {"", "-", "+1", " 1", "1 ", "1.5", "4000000000", "one"})
        EXPECT_EQ(ReadNumber<int>(wrong), std::nullopt) << wrong;
    EXPECT_EQ(ReadNumber<int>("-12"), -12);
    EXPECT_EQ(ReadNumber<std::int64_t>("4000000000"), 4'000'000'000);
    EXPECT_EQ(ReadNumber<double>("-1.5e2"), -150);
}

TEST(Base64, GoesBothWays) {
    const struct {
        const char *bytes, *text;
    } cases[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xff\xfe?", "//4/"}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    for (const char* wrong : {"Zg=", "Z===", "Zm 9", "Zg==Zg=="}) EXPECT_FALSE(FromBase64(wrong));
    EXPECT_TRUE(IsBase64String(" Zg==\n"));
    EXPECT_FALSE(IsBase64String("abc"));
}

TEST(Base64, HoldsKeysWithValues) {
    EXPECT_EQ(Base64StringToDictionary(ToBase64("{\"a\" = 1;b=x=y;; none; a=2;}")),
              (Pairs{{"a", "2"}, {"b", "x=y"}}));
    EXPECT_FALSE(Base64StringToDictionary("a=1"));
}

TEST(Links, FileAddressesEscapeSpecialCharacters) {
    EXPECT_EQ(FileAddress("/a b/50%25 #1.png"), "file:///a%20b/50%2525%20%231.png");
}

TEST(Links, TellTheirParameters) {
    EXPECT_EQ(ParseQueryParams("game://shop?x=1&y=a%2Bb+c&z"),
              (Pairs{{"x", "1"}, {"y", "a b c"}, {"z", ""}}));
    EXPECT_EQ(ParseQueryParams("a=1&a=2&q=%C3%A9%zz%4"), (Pairs{{"a", "2"}, {"q", "é%zz%4"}}));
}

TEST(TextHash, IsTheSameEverywhere) {
    EXPECT_EQ(TextHash(""), 371857150);
    EXPECT_EQ(TextHash("abc"), 1099313834);
    EXPECT_EQ(TextHash({"abc\0d", 5}), TextHash("abc"));
    EXPECT_NE(TextHash("\U0001F9F5"), TextHash("\uFFFD"));  // two UTF-16 units
    EXPECT_EQ(WithoutSign(INT32_MIN) % 10, 8u);
}
