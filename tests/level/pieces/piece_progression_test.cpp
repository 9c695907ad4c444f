#include "engine/node/content_check.h"
#include "level/databases/ILevelAssetDatabase.h"
#include "level/next/GivenLevel.h"
#include "level/next/ProgressionInMemory.h"
#include "level/pieces/PieceProgression.h"
#include "level/pieces/PieceProgressionWidget.h"
#include "level/pieces/PieceSequences.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelPlayingContext.h"
#include "level/session/LevelSessionData.h"
#include "ui/views/WrittenScreen.h"

void RegisterPieceProgressionClasses();

namespace {
// A database of which only the metadata is used.
struct Introductions : ILevelAssetDatabaseGetter, ILevelAssetDatabase {
    ILevelAssetDatabase& Get(const std::string&) override { return *this; }
    const std::string& Id() const override { return id; }
    int NumAvailable() const override { return 0; }
    int GetRevision() const override { return 0; }
    std::string GetAssetBundleName() const override { return ""; }
    bool IsLoaded() const override { return true; }
    std::unique_ptr<ILevelAssetProxy> Get(int, std::string) const override { return nullptr; }
    const LevelAssetDatabaseMetaData* MetaData() const override { return &levels; }

    std::string id;
    LevelAssetDatabaseMetaData levels;
};

struct PieceProgression : testing::Test, IConfigGetter<PieceProgressionConfig> {
    std::shared_ptr<const PieceProgressionConfig> Get() const override {
        return std::make_shared<PieceProgressionConfig>();
    }

    std::string ShownAt(int level) {
        progression.SetProgress(level);
        if (!pieces->ShouldRun()) return "nothing";
        return *pieces->GetNextPieceId() + " " + std::to_string(pieces->GetNextPieceCurrentStep()) +
               "/" + std::to_string(pieces->GetNextPieceTargetStep());
    }
    bool Announces(int level, bool wins, int played = 0) {
        progression.SetProgress(level);
        LevelSessionData data(id);
        data.AddCustomData<ILevelInfo>(
            std::make_shared<GivenLevel>("Main", played ? played : level + 1));
        data.SetCompletedStatus(wins);
        events.FinalResult.Raise(data);
        return pieces->WasNewPieceUnlocked();
    }

    PieceProgression() {
        introductions.levels.pieceIntroductionIndices = {
            {"n", 0}, {"stone", 50}, {"crate", 10}, {"chest", 12}, {"cover", 20}};
        introductions.levels.mechanicIntroductionIndices = {{"chest", 90}};
        pieces =
            std::make_unique<PieceProgressionController>(progression, introductions, events, *this);
    }

    const Templates templates{ReadFilesBelow(SOURCE_FOLDER "/content")};
    ILevelSessionEvents events;
    LevelSessionIdContainer id;
    ProgressionInMemory progression;
    Introductions introductions;
    std::unique_ptr<PieceProgressionController> pieces;
};
}  // namespace

TEST_F(PieceProgression, ShowsTheProgressToTheNextPiece) {
    const struct {
        int level;
        const char* shown;
    } cases[] = {{6, "nothing"},     {9, "crate 10/11"}, {10, "cover 0/10"}, {15, "cover 5/10"},
                 {20, "nothing"},    {29, "nothing"},    {30, "stone 0/20"}, {40, "stone 10/20"},
                 {75, "chest 5/20"}, {90, "nothing"}};
    for (const auto& [level, shown] : cases) EXPECT_EQ(ShownAt(level), shown) << level;
    EXPECT_FALSE(pieces->HasNextPiece(90));
    EXPECT_EQ(pieces->GetPreviousPieceId(), "chest");
}

TEST_F(PieceProgression, AnnouncesAPieceOnceWhenItIsReached) {
    EXPECT_FALSE(Announces(18, true));
    EXPECT_FALSE(Announces(19, false));
    EXPECT_FALSE(Announces(19, true, 19)) << "level 19 was merged while it was being played";
    EXPECT_TRUE(Announces(19, true));
    EXPECT_FALSE(Announces(30, true)) << "no view has shown a bar for it yet";
    EXPECT_TRUE(Announces(49, true));
    pieces->ConsumeUnlockedPiece();
    EXPECT_FALSE(pieces->WasNewPieceUnlocked());
}

TEST_F(PieceProgression, PresentsEvenTheLastPiece) {
    ASSERT_TRUE(Announces(89, true));
    progression.SetProgress(90);
    const LevelPlayingContext context("main");
    EXPECT_TRUE(PieceProgressSequence(*pieces).ShouldSequenceRun(context));
    EXPECT_TRUE(PieceUnlockedSequence(*pieces).ShouldSequenceRun(context));
}

using PieceProgressBar = WrittenScreen;

TEST_F(PieceProgressBar, JumpsToItsEndWhenSkipped) {
    RegisterOnce({RegisterPieceProgressionClasses});
    const char* const line = "{ keys: [{}, { time: 1, value: 1 }] }";
    for (const int framesUntilTouch : {3, 0}) {
        Node& node = Show(std::string(R"({ Bar: {}, Group: {}, Text: {}, PieceProgressionBar: {
            progressSlider: ".", progressOverlay: ".", easingCurve: )") +
                          line + ", overlayCurve: " + line + R"( }, PieceProgressionWidget: {
            progressBar: ".", progressValueLabel: ".", progressAnimationDuration: 1 } })");
        auto& widget = *node.Find<PieceProgressionWidget>();
        const Fiber growing(widget.AnimateProgress(5, 10));
        FiberCtrl::Step();
        Frames(framesUntilTouch);
        EXPECT_LT(node.Find<Bar>()->value, 0.25f);
        widget.TerminateAnimations();
        EXPECT_EQ(node.Find<Bar>()->value, 0.5f) << framesUntilTouch;
    }
}
