/*
 * Checks small tools for developers: textures that make resolution visible, a memory of recent log
 * lines, a counter with bars, timed sections of code and a battery measurement. Each test drives
 * one tool directly and compares the text or values it gives back. KorvaneProfiler and frameClock
 * are shared by the whole process, so the tests that use them reset them first.
 */
#include "diagnostics/tools/BatteryLevelMeasurement.h"
#include "diagnostics/tools/DebugTexture.h"
#include "diagnostics/tools/KorvaneProfiler.h"
#include "diagnostics/tools/LogMemory.h"
#include "diagnostics/tools/PerformanceCounter.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "engine/models/model.h"
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber.h"
#include "foundation/log/recorded_log.h"
#include "foundation/text/strings.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

TEST(DebugTexture, ReplacesTheTexturesOfPeopleAndPlaces) {
    NodeTree tree;
    const auto wear = [&](const char* value, int width) -> ModelPart& {
        ModelPart& part = tree.CurrentScene().AddChild("Part").Add<ModelPart>();
        // Width 0 leaves the part without a material, a case that the tool has to skip.
        if (width) part.OwnMaterial().Set(value, std::make_shared<Texture>(Bitmap(width, 8)));
        return part;
    };
    const auto shown = [](const ModelPart& part) { return part.material->MainTexture(); };
    const ModelPart &wide = wear("picture", 512), &same = wear("picture", 512),
                    &narrow = wear("picture", 16), &plain = wear("", 0);
    Sprite& wall = tree.CurrentScene().AddChild("Wall").Add<Sprite>();
    Sprite& mirror = tree.CurrentScene().AddChild("Mirror").Add<Sprite>();
    const Picture picture;
    wall.picture = mirror.picture = &picture;
    mirror.material = std::make_shared<Material>("Mirror");
    DebugTexture textures;
    // The three textured parts and the wall make 4. The plain part has no material and the mirror
    // brings its own, so both are left alone. The second pass finds 4 again, so what the first one
    // put in place can itself be replaced.
    for (const auto shows : {DebugTexture::Mode::Levels, DebugTexture::Mode::Pixels})
        EXPECT_EQ(textures.ApplyDebugTexture(tree.CurrentScene(), shows), 4);
    // Parts whose textures have the same size share one debug texture.
    EXPECT_EQ(shown(wide), shown(same));
    EXPECT_NE(shown(wide), shown(narrow));
    EXPECT_EQ(shown(wide), textures.Get(512, 8, DebugTexture::Mode::Pixels));
    EXPECT_FALSE(plain.material);
    EXPECT_EQ(wall.material->Shader(), "PixelsOfPicture");
    EXPECT_EQ(mirror.material->Shader(), "Mirror");
}

TEST(LogMemory, KeepsTheLatestLines) {
    LogMemory memory;
    // One more than the 25 lines that are kept, so the oldest has to go.
    for (int i = 1; i <= 26; ++i) memory.Log(LogLevel::Info, "Test", std::to_string(i));
    ASSERT_EQ(memory.Lines().size(), 25u);
    EXPECT_EQ(memory.Lines().front(), "Test: 2");
    EXPECT_EQ(memory.Lines().back(), "Test: 26");
}

TEST(PerformanceCounter, ShowsTheMeanOfItsSamples) {
    PerformanceCounter counter("Frames", 2, 4, 1);
    EXPECT_EQ(counter.Title(), "Frames 0.0");
    for (const double sample : {9, 1, 3}) counter.AddSample(sample);
    counter.InfoText = "All ";
    // (9 + 1 + 3) / 3 = 4.33, shown with one decimal.
    EXPECT_EQ(counter.Title(), "All Frames 4.3");
    EXPECT_EQ(counter.Samples().back(), 3);
    // With the three samples before, this makes NUM_SAMPLES + 1, so the 9 drops out and the 1
    // after it moves to the front.
    for (int i = 0; i < PerformanceCounter::NUM_SAMPLES - 2; ++i) counter.AddSample(1);
    EXPECT_EQ(counter.Samples().front(), 1);
    EXPECT_EQ(counter.GetColour(1), (Colour{0, 1, 0}));
    EXPECT_EQ(counter.GetColour(4), (Colour{1, 0, 0}));
    EXPECT_EQ(counter.GetBarHeightNormalized(3), 0.5);

    PerformanceCounter plain("Memory", 0, 0, 0);
    EXPECT_EQ(plain.GetBarHeightNormalized(0), 0);
    // With limits of 0 the bar is relative to the largest sample, 2 / 8 = 0.25, and the colour
    // stays white.
    for (const double sample : {8, 2}) plain.AddSample(sample);
    EXPECT_EQ(plain.GetColour(8), (Colour{1, 1, 1}));
    EXPECT_EQ(plain.GetBarHeightNormalized(2), 0.25);
}

// ---------------------------------------------------------------- sections of code
TEST(KorvaneProfiler, RecordsTheDurationOfSections) {
    KorvaneProfiler::Reset();
    RecordedLog log;
    // Nothing has begun since the reset, so this is the first of four misuses that are answered
    // with a warning. The others are starting a section that is running, an empty name and,
    // further down, one stop too many. Refused starts open no section, so two stops are enough to
    // close inner and outer.
    KorvaneProfiler::EndSample();
    KorvaneProfiler::BeginSample("outer");
    KorvaneProfiler::BeginSample("outer");
    KorvaneProfiler::BeginSample("");
    KorvaneProfiler::BeginSample("inner");
    KorvaneProfiler::EndSample();
    const auto told = [] { return KorvaneProfiler::ConstructProfileData(); };
    // A section that is still running shows -1, so only inner has a time here.
    EXPECT_TRUE(told().starts_with("outer - -1ms\ninner - ") && !told().ends_with("-1ms\n"))
        << told();
    // Replaces the measured time of inner, which varies, with one that can be compared.
    KorvaneProfiler::StoreSample("inner", 2.5);
    KorvaneProfiler::EndSample();
    EXPECT_TRUE(!told().starts_with("outer - -") && told().ends_with("ms\ninner - 2.5ms\n"))
        << told();
    KorvaneProfiler::EndSample();
    std::string warnings;
    for (const std::string_view line : Split(log.Take(), '\n'))
        if (line.starts_with("warning KorvaneProfiler: "))
            warnings += std::string(line.substr(25, 18)) + "|";
    EXPECT_EQ(warnings,
              "Session not setup |Trying to start a |Sample name cannot|Trying to stop a s|");
    bool asked = false;
    // The macro must not even evaluate its arguments while profiling is off, so the assignment
    // shows whether the call was made.
    KORVANE_PROFILE(StoreSample("never", asked = true));
    EXPECT_EQ(asked, korvaneProfilerIsOn);
}

// ---------------------------------------------------------------- the battery
TEST(BatteryLevelMeasurer, ReadsTheChargeNowAndThen) {
    // In 10 seconds samples are due at 0, 3, 6 and 9. Each reading is 0.01 lower, so four of them
    // span three steps, or -3.00 %. One sample gives 0.00 %, and a duration of 0 takes none and
    // leaves out the total.
    const struct {
        float duration, every;
        std::vector<float> times;
        const char* text;
    } cases[] = {{10, 3, {0, 3, 6, 9}, "A\nB\nTotal diff percentage: -3.00 %"},
                 {2, 5, {0}, "A\nB\nTotal diff percentage: 0.00 %"},
                 {0, 1, {}, "A\nB\n"}};
    for (const auto& one : cases) {
        frameClock = {};
        struct : IBatteryLevelProvider {
            float GetBatteryLevel() const override { return level -= 0.01f; }
            mutable float level = 0.8f;
        } battery;
        const BatteryLevelMeasurer measurer(battery);
        const auto report = std::make_shared<BatteryLevelReport>("A", "B");
        float progress = 0;
        // The clock moves by 0.25 for each step, which a float holds exactly, so the time stamps
        // can be compared without a tolerance.
        Fiber fiber(
            measurer.Measure(report, one.duration, one.every, [&](float now) { progress = now; }),
            FiberBucket::Manual);
        while (fiber.Step()) frameClock.unscaledTime += 0.25;
        std::vector<float> times;
        for (const BatteryLevelSample& sample : report->Samples) times.push_back(sample.TimeStamp);
        EXPECT_EQ(times, one.times);
        EXPECT_EQ(progress, 1);
        EXPECT_EQ(BatteryLevelReportLogger::Log(*report), one.text);
    }
    frameClock = {};
}
