// The rules of the button box: each button costs thread, and right ones stay.
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "level/session/LevelPlayingContext.h"
#include "liveops/features/live_features.h"
#include "minigames/codes/MasterMindModel.h"

#include <gtest/gtest.h>

namespace {
constexpr auto twoStages =
    R"({"meta": {"HardLevelEnergy": 4, "setup": {"StartingEnergy": 9, "Stages": [
    {"Colors": [3, 6, 0], "RandomiseColorsOrder": false}, {"Colors": [1, 2], "RandomiseColorsOrder": false}]}}})";

struct ButtonBoxTest : testing::Test, LiveFeatures {
    ButtonBoxTest()
        : LiveFeatures([](SettingsSections& sections) {
              sections.Add<MasterMindPersistableState>("materMind", Table::Private);
          }) {
        Features().RegisterFeatureHandler(handler);
    }
    void Begin(const char* metaData = twoStages) {
        FeatureDTO run = RunOf("master-mind", ++runs);
        run.Meta = JsonSerializer::Decode<FeatureDTO>(metaData).value().Meta;
        run.MetaVersion = 3;
        Send({run});
        Features().ActivateFeature(handler);
        box.Reset();
        box.EnsureValidStage();
    }
    // Fills the free places with these buttons, and returns the box's answer, such as "1 +--".
    std::string Try(std::initializer_list<int> colors) {
        for (const int color : colors) box.AddToCurrentGuess(color);
        const MasterMindGuessResult answer = box.SubmitCurrentGuess();
        std::string text = std::to_string(answer.Result) + " ";
        for (const bool isRight : answer.ColorMatches) text += isRight ? '+' : '-';
        return text;
    }
    std::string Row() const {
        std::string row;
        for (const auto& slot : box.CurrentGuess()) row += slot ? std::to_string(slot->Color) : "_";
        return Format("{0} {1}", row, box.Energy());
    }

    int runs = 0;
    MasterMindFeatureHandler handler;
    MasterMindSetupProvider setup{Features(), handler};
    MasterMindModel box{setup, Document()};
};
}  // namespace

TEST_F(ButtonBoxTest, RightButtonsStayAndCostNothing) {
    Begin();
    EXPECT_EQ(Row(), "___ 9");
    EXPECT_EQ(Try({3, 0}), "5 ") << "incomplete";
    box.RemoveFromCurrentGuess(1);
    EXPECT_EQ(Row(), "3__ 8");
    EXPECT_EQ(Try({0, 6}), "1 +--");
    EXPECT_EQ(Row(), "3__ 6") << "cleared at once, even while its answer is shown";
    EXPECT_EQ(Try({0, 6}), "2 ") << "already tried";
    EXPECT_EQ(Row(), "3__ 6") << "the thread is back";
    EXPECT_EQ(Try({6, 0}), "0 +++");
    EXPECT_TRUE(box.HasWonCurrentStage());
    EXPECT_EQ(Try({}), "4 ") << "the box is open";

    box.AdvanceToNextStage();
    EXPECT_EQ(Row(), "__ 4");
    EXPECT_TRUE(box.CurrentGuesses().empty() && !box.HasWonCurrentStage());
    EXPECT_TRUE(box.HasEnoughEnergyToCompleteGuess());
    box.SetEnergy(1);
    EXPECT_FALSE(box.HasEnoughEnergyToCompleteGuess());
    EXPECT_EQ(Try({1, 2}), "0 ++");
    box.AdvanceToNextStage();
    EXPECT_TRUE(box.AreAllStagesComplete());
    box.EnsureValidStage();
    EXPECT_EQ(Row(), " -1");
}

TEST_F(ButtonBoxTest, BeforeTheFirstVisitARowCostsAllOfItsButtons) {
    Begin();
    box.Reset();
    for (const int energy : {2, 3}) {
        box.SetEnergy(energy);
        EXPECT_EQ(box.HasEnoughEnergyToCompleteGuess(), energy == 3);
    }
}

TEST_F(ButtonBoxTest, UnavailableColoursAreDropped) {
    const MasterMindSetup checked = CleanUpSetup(
        {.Stages = {
             {.Colors = {3, 9, 3, -1, 0}}, {.Colors = {}}, {.Colors = {7}}, {.Colors = {2}}}});
    ASSERT_EQ(checked.NumStages(), 2);
    EXPECT_EQ(checked.Stages[0].Colors, (std::vector{3, 0}));
    Begin(R"({"meta": {"setup": {"Stages": [{"Colors": [12]}]}}})");
    EXPECT_TRUE(box.AreAllStagesComplete());
}

TEST_F(ButtonBoxTest, HardLevelsBringMoreThread) {
    const auto worth = [this](const char* difficulty) {
        return setup.GetEnergyRewardForLevel(LevelPlayingContext("Main", "Normal", difficulty));
    };
    EXPECT_EQ(worth("Hard"), 0) << "there is no run";
    Begin();
    EXPECT_EQ(
        Format("{0} {1} {2} {3}", worth("normal"), worth("Hard"), worth("VeryHard"), worth("any")),
        "1 4 3 1");
}

TEST_F(ButtonBoxTest, AMachineThatPlaysAnotherRunChangesNothing) {
    Begin();
    Try({3, 0, 6});
    MasterMindPersistableState lastWeek;
    lastWeek.State = {.RunId = "master-mind-0", .Energy = 40, .CurrentStage = 2};
    const auto section = Document().GetSettings<MasterMindPersistableState>();
    section->MergeFromOther(lastWeek, nullptr);
    EXPECT_EQ(Row(), "3__ 6");

    // The other way round: a device with the old run gets the current one, and passes it on to a
    // third device.
    MasterMindPersistableState present = *section;
    lastWeek.MergeFromOther(present, nullptr);
    *section = {};
    section->MergeFromOther(lastWeek, nullptr);
    EXPECT_EQ(Row(), "3__ 6");

    // If both have the same run, the copy that has got further wins, with the larger amount of
    // thread.
    present.State.CurrentStage = 1;
    present.State.TargetSequence = {1, 2};
    present.State.CurrentGuess.assign(2, std::nullopt);
    present.State.Energy = 1;
    section->MergeFromOther(present, nullptr);
    EXPECT_EQ(Row(), "__ 6");
    present.State.CurrentStage = 0;
    MasterMindPersistableState last = present;
    last.State.Energy = 9;
    section->MergeFromOther(present, &last);
    EXPECT_EQ(box.CurrentStage(), 1) << "otherwise the first stage would pay again";
    EXPECT_EQ(box.Energy(), 9);
}

TEST_F(ButtonBoxTest, ARestartLosesNothing) {
    Begin();
    Try({3, 0, 6});
    box.AddToCurrentGuess(6);
    const auto stored = Document().UserSettingsToHashTable();
    const auto copy = Document().GetSettingsFromRawData<MasterMindPersistableState>(stored);
    ASSERT_EQ(copy->State.CurrentGuess.size(), 3u);
    EXPECT_EQ(copy->State.CurrentGuess[1]->Color, 6);
    EXPECT_FALSE(copy->State.CurrentGuess[2]);
    EXPECT_EQ(copy->State.GuessHistory.at(0).Colors, (std::vector{3, 0, 6}));
    EXPECT_EQ(copy->State.Energy, 5);
}
