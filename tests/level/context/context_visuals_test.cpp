#include "engine/canvas/text.h"
#include "foundation/call_log.h"
#include "level/context/ContextVisuals.h"
#include "level/context/PlayButtonWithContextAssets.h"
#include "ui/views/WrittenScreen.h"

void RegisterLevelContextClasses();

namespace {
struct ContextVisuals : WrittenScreen {
    static void SetUpTestSuite() { RegisterOnce({RegisterLevelContextClasses}); }

    // Includes the components on the node itself, where the tests put theirs.
    static void UpdateAll(Node& node, const LevelPlayingContext& context) {
        for (auto* const visuals : node.FindAllBelow<ILevelPlayingContextVisuals>())
            visuals->UpdateVisuals(context);
    }
};

// Logs the difficulty when initialized, so "attached hard" shows both the order of the two calls
// and the context that was passed on. The flow decides whether the face still fits; the difficulty
// doesn't.
struct Face : IPlayButtonContextAsset {
    bool IsContextValid(const LevelPlayingContext& context) const override {
        return context.IsFlowContextAFullMatch("Festival");
    }
    void Attach(Node&) override { AddToLog("attached"); }
    void Initialize(const LevelPlayingContext& context) override { AddToLog(context.Difficulty()); }
    void Delete() override { AddToLog("deleted"); }
};

// Gives the play button another look, which takes a frame to load.
struct Festival : IPlayButtonContextAssets {
    bool HasValidAsset(const LevelPlayingContext& context) const override {
        return context.IsFlowContextAFullMatch("Festival");
    }
    Routine CreateInstance(LevelPlayingContext,
                           EnumeratorResult<PlayButtonAsset> assetResult) override {
        // The flag is read when loading starts and handed over by value, so the routine doesn't
        // need this object while it waits.
        return Load(fails, assetResult);
    }
    static Routine Load(bool fails, EnumeratorResult<PlayButtonAsset> assetResult) {
        co_yield NextStep;
        // A failed load ends normally and leaves the result empty; the button has to notice that.
        if (!fails) assetResult.value = std::make_shared<Face>();
    }
    bool fails = false;
};
}  // namespace

TEST_F(ContextVisuals, ShowTheFullOrBestMatch) {
    const auto shown = [&](const std::string& partial, const LevelPlayingContext& context) {
        Node& node =
            Show(R"({ LevelPlayingContextObjectSelector: { usePartialMatchAsDefault: )" + partial +
                 R"(, contextObjects: [{ object: "Any" }, { flow: "Main", object: "Main" },
                              { flow: "Main", difficulty: "Hard", object: "Hard" }] },
                             children: { Any: {}, Main: {}, Hard: {} } })");
        UpdateAll(node, context);
        std::string names;
        for (const Node* const child : node.Children())
            if (child->ActiveSelf()) names += child->name + " ";
        return names;
    };
    // The first context also has a type, which the "Hard" entry doesn't mention, so that entry
    // fits in part: two matches against one for "Main" and none for "Any". Without a type it fits
    // fully and shows even when partial matches are off.
    const LevelPlayingContext hard("Main", "Normal", "Hard"), wholly("Main", "", "Hard");
    EXPECT_EQ(shown("false", hard), "");
    EXPECT_EQ(shown("true", hard), "Hard ");
    EXPECT_EQ(shown("false", wholly), "Hard ");
}

TEST_F(ContextVisuals, KeepTheirLookWithoutAMatch) {
    Node& node = Show(R"({ Text: { text: "as it was", colour: "#000000" },
        LevelPlayingContextLevelDifficultyTagStrings: { text: "." },
        LevelPlayingContextColorSwitcher: { mainGraphics: ".", contexts: [{ difficulty: "Hard", colour: "#ff0000" }] } })");
    const auto& text = *node.Find<Text>();
    // This context has no difficulty, so neither the tag nor the colour has anything to show, and
    // both must leave the text alone.
    UpdateAll(node, LevelPlayingContext("Main"));
    EXPECT_EQ(text.Get(), "as it was");
    EXPECT_EQ(text.Style().colour.r, 0);
    UpdateAll(node, LevelPlayingContext("", "", "Hard"));
    EXPECT_EQ(text.Get(), "HARD LEVEL");
    EXPECT_EQ(text.Style().colour.r, 1);
}

TEST_F(ContextVisuals, ThePlayButtonHasAnotherFaceAsLongAsItFits) {
    Node& node = Show(
        R"({ PlayButtonWithContextAssets: { defaultButton: "Play", pivot: "." }, children: { Play: {} } })");
    const Node& own = *node.FindNode("Play");
    PlayButtonContextAssets faces;
    Festival festival;
    faces.Register(festival);
    node.Find<PlayButtonWithContextAssets>()->Inject(faces);
    // Three frames are enough for the face to load. With 0 frames the load is still under way when
    // the log is taken.
    const auto seen = [&](const LevelPlayingContext& context, int frames = 3) {
        UpdateAll(node, context);
        Frames(frames);
        return TakeLog() + (own.ActiveSelf() ? " own" : "");
    };
    const LevelPlayingContext main("Main"), hardFestival("Festival", "", "Hard");
    // Drops whatever was logged before the first update.
    TakeLog();
    EXPECT_EQ(seen(main), " own");
    EXPECT_EQ(seen(hardFestival), "attached hard");
    EXPECT_EQ(seen(LevelPlayingContext("Festival")), "");  // the look stays
    EXPECT_EQ(seen(main), "deleted own");

    // The button's own look is hidden as soon as loading starts, before the other face is there.
    EXPECT_EQ(seen(hardFestival, 0), "");
    // The late face is deleted without ever having been attached.
    EXPECT_EQ(seen(main), "deleted own");  // the next level changed while the look was loading
    festival.fails = true;
    // With nothing loaded, the button's own look must come back.
    EXPECT_EQ(seen(hardFestival), " own");
}
