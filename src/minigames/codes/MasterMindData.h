// The button box is a guessing game: players sew buttons on in a row until their order is right,
// which opens the box. These are the settings of a run in the calendar, and what is saved about it.
#pragma once
#include "economy/grants/GameItemId.h"
#include "liveops/features/IFeatureTypeHandler.h"

#include <algorithm>
#include <deque>

// Colours are stored as numbers; each has its own shape and number of holes. Add new ones at the
// end, and their pictures to MasterMindPiece.json.
NAMED_ENUM(MasterMindColor, DarkBlue, LightBlue, Green, Orange, Purple, Yellow, Red)
inline constexpr int masterMindColors =
    int(std::ranges::count(NamesOf(MasterMindColor()), ',')) + 1;

struct MasterMindStageSetup {
    std::vector<int> Colors;  // each at most once
    bool RandomiseOrder = true;
    GameItemsPackage Reward;

    void Members(MemberList& m);
};

struct MasterMindSetup {
    std::vector<MasterMindStageSetup> Stages;
    int StartingEnergy = 1;

    void Members(MemberList& m);
    int NumStages() const { return int(Stages.size()); }
    GameItemsPackage GetRewards(int stage) const;  // empty if there are none
};

struct MasterMindFeatureMetaData {
    MasterMindSetup Setup;
    int NormalLevelEnergy = 1, HardLevelEnergy = 2, VeryHardLevelEnergy = 3;
    std::string Theme = "MasterMindDefault";

    void Members(MemberList& m);
};

struct MasterMindFeatureHandler
    : FeatureTypeHandler<FeatureInstanceCustomData, MasterMindFeatureMetaData> {
    static constexpr auto type = "master-mind";
    std::string_view FeatureType() const override { return type; }
    int MetaDataVersion() const override { return 3; }
    std::optional<Json> UpgradeMetaData(const Json& metaData, int, int) const override {
        return metaData;
    }
    bool HasProgress(const ActivatedFeatureInstanceData& run,
                     const IUserSettings& document) const override;
};

// ---------------------------------------------------------------- what the player has done
struct MasterMindGuessEntry {
    int Color = 0;
    void Members(MemberList& m) { m("c", Color); }
    bool operator==(const MasterMindGuessEntry&) const = default;
};

struct MasterMindGuessResult {
    enum Type { Correct, Incorrect, Duplicate, NoEnergy, Invalid, Incomplete };
    int Result = Invalid;           // stored as a number
    std::deque<bool> ColorMatches;  // one for each button; empty unless IsValid()
    std::vector<int> Colors;

    bool IsValid() const { return Result <= Incorrect; }
    void Members(MemberList& m);
};

struct MasterMindState {
    std::string RunId;                // the run that this belongs to
    int Energy = 0;                   // thread: each button costs one
    int CurrentStage = -1;            // NumStages() once all are done
    std::vector<int> TargetSequence;  // empty before the first stage and after the last
    std::vector<std::optional<MasterMindGuessEntry>> CurrentGuess;
    std::vector<MasterMindGuessResult> GuessHistory;  // in this stage
    bool CurrentStageWon = false;                     // from the win until the reward is granted

    void Members(MemberList& m);
    void MergeSameRun(const MasterMindState& other);
};

// The "materMind" section of the player's document. Players' saves contain this misspelled name, so
// don't correct it. If two devices have played different runs, the section contains both after a
// merge, until GetStateOfRun() is called for the current one.
struct MasterMindPersistableState {
    MasterMindState State;
    std::vector<MasterMindState> OtherRuns;

    void Members(MemberList& m);
    void MergeFromOther(const MasterMindPersistableState& newest,
                        const MasterMindPersistableState* last);
    MasterMindState& GetStateOfRun(const std::string& runId);

private:
    void Merge(const MasterMindState& other);
};
