/*
 * Runs the localization with language files held in memory, then checks the formatters for
 * numbers, dates, durations, pages and line ends. Files hands its texts to a LocalizationSystem
 * through Reader. While a system lives, its language is the current one for the whole program, and
 * its destructor takes it back. The tests therefore keep each system in a scope of its own, so
 * that the next starts in English.
 */
#include "foundation/time/date.h"
#include "ui/languages/BrowserPage.h"
#include "ui/languages/LocalizationSystem.h"
#include "ui/languages/TimeFormattingUtility.h"
#include "ui/languages/WordWrapping.h"

#include <gtest/gtest.h>

namespace {
using enum LanguageCode;

// Shipped language files in memory.
struct Files {
    // std::less<> lets Reader look up a string_view without building a string.
    std::map<std::string, std::string, std::less<>> texts;

    // Writes the lines as a JSON list: a and b become ["a","b"]. Nothing is escaped, so lines must
    // not contain quotes or backslashes, and there must be at least one.
    Files& Add(std::string name, const std::vector<std::string>& lines) {
        std::string list;
        for (const std::string& line : lines) list += (list.empty() ? "[\"" : ",\"") + line + "\"";
        texts[std::move(name)] = list + "]";
        return *this;
    }

    // The reader keeps a pointer to this object, which must stay in place for as long as the
    // reader is used. An unknown name gives an empty text, as a missing file would.
    LocalizationRuntime::ReadText Reader() const {
        return [this](std::string_view name) {
            const auto found = texts.find(name);
            return found == texts.end() ? std::string() : found->second;
        };
    }
};

std::string Key(std::string_view text) { return SourceInfoKeyGenerator::GenerateKey(text, ""); }

// A translation belongs to the key at the same index, so the order of Keys counts for each
// language. German leaves "Boat" blank and ends before "1 day", and Portuguese has only the first.
Files Harbour() {
    Files files;
    files.Add("Keys", {Key("Harbour"), Key("Boat"), Key("1 day")});
    files.Add("EN", {"", "", ""});
    files.Add("DE", {"Hafen", " "});
    files.Add("PT_BR", {"Porto"});
    return files;
}
}  // namespace

TEST(Languages, FilesWithoutAListAreErrors) {
    // An empty list is still a list, and white space before it does no harm.
    EXPECT_TRUE(ReadTranslations(DE, "\n[]", "[]"));
    for (const char* const text : {"{}", "5", "\"Hafen\"", "["})
        EXPECT_FALSE(ReadTranslations(DE, text, "[]")) << text;
}

TEST(Languages, AreChosenByLanguageAndCountry) {
    struct {
        SystemLanguage language;
        const char* country;
        LanguageCode loaded;
        const char* harbour;
    } cases[] = {{SystemLanguage::German, "DE", DE, "Hafen"},
                 {SystemLanguage::German, "", DE, "Hafen"},
                 {SystemLanguage::Portuguese, "BR", PT_BR, "Porto"},
                 {SystemLanguage::Portuguese, "PT", EN, "Harbour"},
                 {SystemLanguage::English, "US", EN, "Harbour"},
                 {SystemLanguage::Unknown, "", EN, "Harbour"},
                 {SystemLanguage::Basque, "ES", EN, "Harbour"}};
    const Files files = Harbour();
    for (const auto& c : cases) {
        // Each pass destroys its system before the next one is built.
        const LocalizationSystem system({DetectLanguage(c.language, c.country), files.Reader()});
        EXPECT_EQ(L::CurrentLanguageCode(), c.loaded) << c.country;
        EXPECT_EQ(L::Get("Harbour"), c.harbour) << c.country;
    }
    EXPECT_EQ(L::CurrentLanguageCode(), EN);  // the destroyed system has removed itself
    EXPECT_EQ(L::Get("Harbour"), "Harbour");
}

// The key is the MD5 of the context followed by the text, in capital hex digits. Shipped files are
// matched by these keys, so another hash would lose their translations. As nothing separates the
// two parts, AB + C and A + BC give the same key.
TEST(Languages, KeysAreTheSameForEverWhateverTheContext) {
    EXPECT_EQ(Key("abc"), "900150983CD24FB0D6963F7D28E17F72");
    EXPECT_EQ(SourceInfoKeyGenerator::GenerateKey("C", "AB"),
              SourceInfoKeyGenerator::GenerateKey("BC", "A"));
}

TEST(Languages, MissingAndBlankTranslationsShowTheSourceText) {
    const Files files = Harbour();
    const LocalizationSystem system({DE, files.Reader()});
    EXPECT_EQ(L::Get("Boat"), "Boat");    // its translation is only a space
    EXPECT_EQ(L::Get("1 day"), "1 day");  // the file is shorter than the keys
}

TEST(Languages, DamagedFilesFallBackToTheNextLanguage) {
    Files files = Harbour();
    // The list never closes. The readable first entry isn't used either: the language is given up
    // as a whole.
    files.texts["DE"] = "[\"Hafen\",";
    const LocalizationSystem system({DE, files.Reader()});
    EXPECT_EQ(L::CurrentLanguageCode(), EN);
}

TEST(Languages, DownloadedTextsReplaceOnlyTheirOwnKeys) {
    struct Archive : IAssetBundleReader {
        Files files;
        bool Contains(const std::string& name) const override { return files.texts.contains(name); }
        std::string GetTextAssetContents(const std::string& name) const override {
            return files.Reader()(name);
        }
    } archive;
    // The archive brings its own key list, so its first entry means "Boat", not "Harbour" as in
    // the shipped files. Its names end in .json, unlike those that the reader is asked for.
    archive.files.Add("Keys.json", {Key("Boat")}).Add("DE.json", {"Boot"});
    const Files files = Harbour();
    const LocalizationSystem system({DE, files.Reader()});
    system.localizationRuntime->UpdateTranslations(archive);
    EXPECT_EQ(L::Get("Boat"), "Boot");
    EXPECT_EQ(L::Get("Harbour"), "Hafen");
}

TEST(Languages, FormattersAddedLaterWorkFromTheNextText) {
    struct Loud : ILanguageFormatter {
        bool DoesApplyToLanguage(LanguageCode code) const override { return code == DE; }
        std::string ApplyFormatting(std::string_view value) const override {
            return std::string(value) + "!";
        }
    };
    const Files files = Harbour();
    const LocalizationSystem system({DE, files.Reader()});
    EXPECT_EQ(L::Get("Harbour"), "Hafen");
    system.languageFormatterPicker->AddFormatter(std::make_shared<Loud>());
    // The same text was read before the formatter came, so a result kept from then would show
    // here. "Sea" has no translation and is formatted all the same.
    EXPECT_EQ(L::Get("Harbour"), "Hafen!");
    EXPECT_EQ(L::Get("Sea"), "Sea!");
}

TEST(StringFormatter, WritesNumbersAndDatesAsTheLanguageDoes) {
    struct {
        LanguageCode code;
        const char *number, *date;
    } cases[] = {{EN, "1,234,567", "3/9/2026"},
                 {DE, "1.234.567", "09.03.2026"},
                 {JA, "1,234,567", "2026/03/09"},
                 {ZH_HANS, "1,234,567", "2026/3/9"},
                 {FR, "1\u00A0234\u00A0567", "09/03/2026"},
                 {SV, "1\u00A0234\u00A0567", "2026-03-09"},
                 {NL, "1.234.567", "9-3-2026"}};
    StringFormatter formatter;
    for (const auto& c : cases) {
        formatter.SetCulture(c.code);
        EXPECT_EQ(formatter.FormatNumberAsIntegerWithThousandSeparators(std::int64_t(1234567)),
                  c.number);
        // Day 9 and month 3 differ and have one digit each, so both the order and the leading
        // zeros show.
        EXPECT_EQ(formatter.FormatDateTimeAsShortDate(DateTime::On(2026, 3, 9)), c.date);
    }
    // The chosen separator outlasts the change of culture that follows, and replaces the German
    // point.
    formatter.ApplyFormatOptions({' '});
    formatter.SetCulture(DE);
    EXPECT_EQ(formatter.FormatNumberAsIntegerWithThousandSeparators(std::int64_t(-123456)),
              "-123 456");
    // This is 2^53 + 1, which a double can't hold. A detour through double would end in 992.
    EXPECT_EQ(formatter.FormatNumberAsIntegerWithThousandSeparators(std::int64_t(9007199254740993)),
              "9 007 199 254 740 993");
    EXPECT_EQ(formatter.FormatNumberAsIntegerWithThousandSeparators(999.0), "999");
}

// From 86400 seconds on, whole days are written and the rest is dropped: 172799 is still 1 day.
// The options change this: 90000 seconds are 25 hours without days, or 1d 1h in detail. With All
// set, the ban on days wins over the details. Detailed hours leave out seconds, so 30 seconds give
// an empty text.
TEST(StringFormatter, WritesDurations) {
    using enum TimeFormatOptions;
    struct {
        int seconds;
        TimeFormatOptions options;
        const char* text;
    } cases[] = {{0, None, "over"},
                 {59, None, "00:00:59"},
                 {3600, None, "01:00:00"},
                 {86399, None, "23:59:59"},
                 {86400, None, "1 day"},
                 {172799, None, "1 day"},
                 {172800, None, "2 days"},
                 {3599, HideHoursIfZero, "59:59"},
                 {3600, HideHoursIfZero, "01:00:00"},
                 {90000, DisallowDaysFormatting, "25:00:00"},
                 {90000, DetailedDaysFormatting, "1d 1h"},
                 {86400, DetailedDaysFormatting, "1d"},
                 {5000, DetailedDaysFormatting, "01:23:20"},
                 {7500, DetailedHoursFormatting, "2h5m"},
                 {7200, DetailedHoursFormatting, "2h"},
                 {30, DetailedHoursFormatting, ""},
                 {90000, All, "25:00:00"}};
    for (const auto& c : cases)
        EXPECT_EQ(L::FormatSecondsAsColumnSeparated(c.seconds, "over", c.options), c.text)
            << c.seconds;
}

// At most two units are written, except for a full hour with zeros. 93784 seconds are 1d 2h 3m 4s
// and become 1d 2h. The forms part at 172810, 2 days and 10 seconds: the significant one takes the
// next smaller unit even if it is zero, 2d 0h, while the others go on to the seconds. Only the
// form with zeros shows a negative time.
TEST(TimeFormattingUtility, WritesShortTimes) {
    using namespace TimeFormattingUtility;
    struct {
        double seconds;
        const char *withZeros, *withoutZeros, *significant;
    } cases[] = {{0, "0m 0s", "0s", "0s"},           {0.5, "0m 0s", "0s", "0s"},
                 {-5, "0m -5s", "0s", "0s"},         {45, "0m 45s", "45s", "45s"},
                 {60, "1m", "1m", "1m 0s"},          {3600, "1h 0m 0s", "1h", "1h 0m"},
                 {3725, "1h 2m", "1h 2m", "1h 2m"},  {86400, "1d 0s", "1d", "1d 0h"},
                 {93784, "1d 2h", "1d 2h", "1d 2h"}, {172810, "2d 10s", "2d 10s", "2d 0h"}};
    for (const auto& c : cases) {
        const TimeSpan time = TimeSpan::FromSeconds(c.seconds);
        EXPECT_EQ(GetShorthandTime(time), c.withZeros);
        EXPECT_EQ(GetShorthandTimeWithNoZeroValues(time), c.withoutZeros);
        EXPECT_EQ(GetSignificantShorthandTime(time), c.significant);
    }
}

TEST(TimeFormattingUtility, FollowsTheLanguage) {
    Files files;
    files.Add("Keys", {Key("h"), Key("m")}).Add("DE", {"Std", "Min"});
    {
        const LocalizationSystem system({DE, files.Reader()});
        EXPECT_EQ(TimeFormattingUtility::GetShorthandTime(3725), "1Std 2Min");
    }
    EXPECT_EQ(TimeFormattingUtility::GetShorthandTime(3725), "1h 2m");
}

TEST(BrowserPage, TextsAreTranslatedButSentValuesStayEnglish) {
    BrowserPage page(
        "<html lang=\"{language}\">\n<title>Terms · The Tailor</title>\n<p>{people}</p>\n"
        "<label><input value=\"Much\"> Much </label>\n</html>\n",
        {PT_BR, [](const std::string& english) { return english == "Much" ? "Muito" : "Termos"; }});
    // Filled text goes in as markup, not escaped.
    page.Fill("people", "<b>Ada</b>");
    EXPECT_EQ(page.Html(),
              "<html lang=\"pt-br\">\n<title>Termos · The Tailor</title>\n<p><b>Ada</b></p>\n"
              "<label><input value=\"Much\"> Muito </label>\n</html>\n")
        << "values that are sent stay in English";
}

// A mark, \r, comes once at least four characters stand since the last one, and may also end the
// text. It waits while the next character may not start a line, as the full stop, or the last may
// not end one, as the opening bracket. Latin letters stay together. Only Chinese splits the row of
// dots: its first dot is the fourth character, and three dots and 四 make the next four.
TEST(WordWrapping, MarksWhereLinesMayEnd) {
    const ChineseWordWrappingFormatter chinese;
    const JapaneseWordWrappingFormatter japanese;
    const char* cases[][3] = {
        // text, marked as Chinese, marked as Japanese
        {"一二三", "一二三", "一二三"},
        {"一二三四五", "一二三四\r五", "一二三四\r五"},
        {"一二三四。五", "一二三四。\r五", "一二三四。\r五"},
        {"一二三「四五", "一二三「四\r五", "一二三「四\r五"},
        {"一二三abcd四五", "一二三abcd四\r五", "一二三abcd四\r五"},
        {"一二三…………四", "一二三…\r………四\r", "一二三…………四\r"},
        {"一二三四", "一二三四\r", "一二三四\r"},
    };
    for (const auto& [text, inChinese, inJapanese] : cases) {
        EXPECT_EQ(chinese.ApplyFormatting(text), inChinese);
        EXPECT_EQ(japanese.ApplyFormatting(text), inJapanese);
    }
}
