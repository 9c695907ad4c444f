/*
 * Follows texts from the sources to the shipped files. SourceTexts gathers them from code, pages
 * and data; LanguageFiles compares them with the translations in a folder, updates these and
 * writes the shipped form, which a LocalizationRuntime then reads back. Update relies on the
 * wording comparison to carry translations over to corrected texts, so that comparison is also
 * tested alone.
 */
#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"
#include "foundation/records/marks.h"
#include "ui/languages/LocalizationRuntime.h"
#include "ui/languages/authoring/LanguageFiles.h"
#include "ui/languages/authoring/SourceTexts.h"
#include "ui/languages/authoring/Wordings.h"

#include <gtest/gtest.h>

namespace {
// Data with one member of each kind: without a mark, with texts shared by their wording, and with
// lines that belong to their place. The name must not be found, and neither must "12", which has
// no letters.
struct Pool {
    std::string name = "not shown";
    std::vector<std::string> texts{"Sewing ...", "12"}, lines{"12", "Hush"};
    void Members(MemberList& m) {
        m("name", name);
        m("texts", texts, Mark::SourceText);
        m("lines", lines, Mark::SourceText | Mark::OwnByPlace);
    }
};

// Sorts by context and text, so the result doesn't depend on the order of All. Only the first
// source of a text is written.
std::string TextsOf(const SourceTexts& texts) {
    std::string all;
    std::map<std::string, std::string> sorted;
    for (const auto& [key, info] : texts.All())
        sorted[info.Context + "|" + info.Text] = info.Sources.front();
    for (const auto& [text, source] : sorted) all += text + " " + source + "\n";
    return all;
}
}  // namespace

TEST(SourceTexts, AreFoundInCodeAndData) {
    SourceTexts texts;
    // Neighbouring literals are joined before the text is taken, and a call with a variable gives
    // no text.
    texts.VisitCode("a.cpp", R"(L::Get("Take all") + L::Get( "One \"row\" "
        "more", "Board") + L::Get(text) + L::Get(" days"))");
    // Of the title only the part before the dot counts. The placeholder and the bare number are
    // left out.
    texts.VisitPage("b.html",
                    "<title>Terms · A name</title><p>{said}</p>\n<label><input> 5</label>");
    Pool pool;
    // "Hush" gets the context pool_01 from the last part of the path and its index. The skipped
    // "12" still holds place 0.
    texts.VisitData("Talk/pool", memberType<Pool>, &pool);
    EXPECT_EQ(TextsOf(texts),
              "Board|One \"row\" more a.cpp\npool_01|Hush Talk/pool\n| days a.cpp\n"
              "|Sewing ... Talk/pool\n|Take all a.cpp\n|Terms b.html\n");
}

TEST(LanguageFiles, AreCheckedUpdatedAndShipped) {
    const TemporaryFolder folder;
    const std::string german = folder / "DE.json";
    ASSERT_TRUE(FileSystem::WriteAllBytes(
        german, R"({"{0} of {1}": "{1} von {0}", "{0} stars": "Sterne", " days": "Tage",
        "Old": "Alt", "Take": "Nimm ☃", "Price": "Kostet {0}"})"));
    // "Price" is only a key, so it also needs a text in English.
    const std::string english = folder / "EN.json";
    ASSERT_TRUE(FileSystem::WriteAllBytes(english, R"({"Price": "Costs {0}"})"));
    LanguageFiles files(folder.path);
    // The test plays the font: it has each letter but the snowman. "{0} of {1}" passes although
    // its placeholders change places, since only the set must match.
    const auto faults = files.FindErrors([](char32_t letter) { return letter != U'☃'; });
    EXPECT_EQ(faults,
              (std::vector<std::string>{
                  "DE, \" days\": the spaces at its ends must be those of the English text",
                  "DE, \"Take\": no font has the letter \"☃\"",
                  "DE, \"{0} stars\": the placeholders must be those of the English text"}));
    SourceTexts texts;
    texts.VisitCode("a.cpp", R"(L::Get("{0} of {1}") L::Get("New") L::Get("Price"))");
    EXPECT_EQ(files.FindMissingTexts(texts.All()).at(LanguageCode::DE),
              std::vector<std::string>{"New"});
    // Keys that the sources no longer use go, faulty or not, and "New" comes in empty. The English
    // file doesn't get "New", because there the key itself is the text.
    files.Update(texts.All(), folder.path);
    EXPECT_EQ(
        FileSystem::ReadAllText(german),
        "{\n\"New\": \"\",\n\"Price\": \"Kostet {0}\",\n\"{0} of {1}\": \"{1} von {0}\"\n}\n");
    EXPECT_EQ(FileSystem::ReadAllText(english), "{\n\"Price\": \"Costs {0}\"\n}\n");

    files.WriteShipped(folder / "out");
    LanguageFormatterPicker picker;
    LocalizationRuntime runtime(
        LanguageCode::DE,
        [&](std::string_view name) {
            // A file that can't be read becomes an empty text.
            return FileSystem::ReadAllText(folder / "out/" + std::string(name) + ".json")
                .value_or("");
        },
        picker);
    runtime.LoadBestFittingTranslations();
    EXPECT_EQ(runtime.Get("{0} of {1}", ""), "{1} von {0}");
    // An empty translation shows the source text, so a new text can ship before it is translated.
    EXPECT_EQ(runtime.Get("New", ""), "New");
    const auto shipped = FileSystem::ReadAllText(folder / "out/EN.json");
    EXPECT_NE(shipped.value_or("").find("Costs {0}"), std::string::npos);
}

TEST(LanguageFiles, KeepTheTranslationsOfCorrectedTexts) {
    const TemporaryFolder folder;
    const auto write = [&](const char* language, const char* lines) {
        ASSERT_TRUE(FileSystem::WriteAllBytes(folder / language, lines));
    };
    write("DE.json", R"({"Your level waits": "Dein Level wartet", "Done": "Fertig"})");
    write("JA.json", R"({"Your level waits": "待つ", "Your level waits!": "待つ！"})");
    write("FR.json", "{}");
    SourceTexts texts;
    texts.VisitCode("a.cpp", R"(L::Get("Your level waits!") L::Get("Done"))");
    // The old wording is gone from the sources and the new one is close to it, so its translation
    // moves to the new key. The pair is reported once, although two languages had the old text.
    const auto corrections = LanguageFiles(folder.path).Update(texts.All(), folder.path);
    EXPECT_EQ(corrections, (LanguageFiles::Corrections{{"Your level waits", "Your level waits!"}}));
    const auto lines = [&](const char* language) {
        return FileSystem::ReadAllText(folder / language).value_or("");
    };
    // "Done" is unchanged and plays no part in the correction.
    EXPECT_EQ(lines("DE.json"),
              "{\n\"Done\": \"Fertig\",\n\"Your level waits!\": \"Dein Level wartet\"\n}\n");
    EXPECT_EQ(lines("JA.json"), "{\n\"Done\": \"\",\n\"Your level waits!\": \"待つ！\"\n}\n")
        << "a text with a translation keeps it";
    EXPECT_EQ(lines("FR.json"), "{\n\"Done\": \"\",\n\"Your level waits!\": \"\"\n}\n");
}

// A wrong match would put a translation under a text with another meaning. So a changed number,
// number word, negation, placeholder or outer space makes a new text, however few letters differ.
// A changed word in a longer text, a contraction or other punctuation doesn't. In "Open" and
// "Oven" one letter is already a quarter of the text.
TEST(Wordings, SmallCorrectionsCountAsTheSameText) {
    const struct {
        const char *before, *now;
        bool isSame;
    } cases[] = {
        {"Pick a helper. It will be there.", "Pick a booster. It will be there.", true},
        {"Then I retire… after breakfast.", "Then I'll retire… after breakfast.", true},
        {"It isn't open yet.", "It is not open yet.", true},
        {"Feast_01Even Hobbe.", "Feast_02Even Hobbe!", true},
        {"Only one is left here.", "Only a few are left in there.", false},
        {"That was level 12.", "That was level 13.", false},
        {"The harbour rests for four weeks.", "The harbour rests for five weeks.", false},
        {"You can go home now.", "You can't go home now.", false},
        {"The cat has gone home.", "The cat has not gone home.", false},
        {"{0} of all the cups", "{1} of all the cups", false},
        {" days to go", "days to go", false},
        {"Open", "Oven", false},
    };
    for (const auto& [before, now, isSame] : cases)
        EXPECT_EQ(FindOldWording(now, {before}) != nullptr, isSame) << now;
    const std::vector<std::string> gone{"A red cap for the cat", "A red coat for the cat", "Done"};
    // Both old texts are close, but the coat differs by a comma alone. The nearest must win, not
    // the first, and the pointer shows which one it was.
    EXPECT_EQ(FindOldWording("A red coat, for the cat", gone), &gone[1]);
}
