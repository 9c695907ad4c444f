/*
 * Checks how text is revealed over time and how missing letters are found in the device's fonts. A
 * runner moves a typewriter effect forward in each frame, while another effect turns its
 * progression into a number of visible letters. The font test builds a small device in a temporary
 * folder and compares widths before and after the fallbacks are set up.
 */
#include "effects.h"
#include "engine/canvas/text.h"
#include "engine/files/temporary_folder.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/effects/GlyphkitFallbacks.h"
#include "ui/views/effects/ITypeWriterEffect.h"
#include "ui/views/effects/TypeWriterEffectRunner.h"

#include <cstdlib>
#include <filesystem>

using TextEffectsTest = EffectsTest;

TEST_F(TextEffectsTest, TypewritersRunUntilTheirLastLetterHasFadedIn) {
    Node& node = Show(
        R"({ Text: { text: "<b>Zoë</b> ja" }, TypeWriterEffect: { fadeSize: 2, progression: 7 },
        TypeWriterEffectRunner: { charactersPerSecond: 100 } })");
    const TypeWriterEffectRunner& runner = *node.Find<TypeWriterEffectRunner>();
    const ITypeWriterEffect& effect = *node.Find<ITypeWriterEffect>();
    EXPECT_EQ(effect.Progression(), 0);  // starts again when it's switched on
    for (int i = 0; i < 6; ++i) Frame();
    EXPECT_FALSE(runner.IsDone());
    Frame();  // 13 letters including the markup, two in each frame
    EXPECT_TRUE(runner.IsDone());
    EXPECT_TRUE(runner.IsRunning());
    // The run goes on until 13 letters + fadeSize 2 = 15, and the progression stops there although
    // steps of 2 would pass it.
    Frame();
    Frame();
    EXPECT_FALSE(runner.IsRunning());
    EXPECT_EQ(effect.Progression(), 15);
}

TEST_F(TextEffectsTest, WholeLettersAppearFromTheNearestNumberOn) {
    Node& node = Show(R"({ Text: { text: "Letters" }, GlyphkitTypeWriterEffect: {} })");
    const Text& text = *node.Find<Text>();
    EXPECT_EQ(text.visibleLetters, 0);
    // Halves go to the even neighbour: 2.5 gives 2, but 3.5 gives 4.
    for (const auto [progression, letters] : {std::pair(2.5f, 2), {3.5f, 4}, {3.6f, 4}}) {
        node.Find<ITypeWriterEffect>()->SetProgression(progression);
        EXPECT_EQ(text.visibleLetters, letters) << progression;
    }
}

// The device has one font that the game uses for missing letters, and one that it doesn't.
TEST(GlyphkitFallbacks, TakesMissingLettersFromTheDevice) {
    namespace fs = std::filesystem;
    const TemporaryFolder temporary;
    const fs::path shipped = CONTENT_FOLDER "/fonts", folder = temporary.path;
    // The large font goes into a subfolder under a changed name, so the search must enter folders
    // and can't rely on the shipped file name.
    fs::create_directories(folder / "share/fonts/large");
    fs::copy(shipped / "Comfortaa-Bold.ttf", folder);
    fs::create_symlink(shipped / "NotoSansCJK-Bold.ttc",
                       folder / "share/fonts/large/notosanscjk-Any.ttc");
    fs::create_symlink(shipped / "NotoSansThai-Bold.ttf", folder / "share/fonts/Thai.ttf");
    // Set before Init, which must look in this folder; the second variable keeps the machine's own
    // fonts out of the result.
    setenv("XDG_DATA_HOME", (folder / "share").c_str(), 1);
    setenv("XDG_DATA_DIRS", "/nowhere", 1);

    Typesetter typesetter(folder);
    const TextStyle style{.size = 100};
    const auto width = [&](const char* text) { return typesetter.Set(text, style)->Size().x; };
    // The width of the sign that stands in for a missing letter. Both letters give it at first, so
    // a changed width shows that a font was found.
    const float box = width("針");
    EXPECT_EQ(width("ท"), box);
    Fiber(GlyphkitFallbacks::Init(), FiberBucket::Manual).StepUntilTerminated();
    EXPECT_EQ(width("針"), 100);
    EXPECT_EQ(width("ท"), box);
}
