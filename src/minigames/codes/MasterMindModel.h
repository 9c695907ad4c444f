// The rules of the button box. An answer says for each place whether its button is the right one.
// What is right stays, and costs no thread again.
#pragma once
#include "MasterMindData.h"
#include "foundation/random/random.h"
#include "liveops/features/IFeatureManager.h"

class LevelPlayingContext;
struct IUserSettings;

// What the calendar says of the present run, without what nobody could play.
class MasterMindSetupProvider {
public:
    MasterMindSetupProvider(const IFeatureManager& featureManager,
                            const MasterMindFeatureHandler& handler)
        : featureManager_(featureManager), handler_(handler) {}

    std::string RunId() const;  // empty: there is none
    int GetSecondsLeft() const;
    const MasterMindSetup& GetSetup() const;  // without a run it has no stages
    int GetEnergyRewardForLevel(const LevelPlayingContext& level) const;

private:
    const IFeatureManager& featureManager_;
    const MasterMindFeatureHandler& handler_;
    mutable std::shared_ptr<const MasterMindFeatureMetaData> metaData_;
    mutable MasterMindSetup checked_;  // of this metadata
};

// Drops colours that are unknown or repeated, and stages without any.
MasterMindSetup CheckedSetup(MasterMindSetup setup);

namespace MasterMindPuzzleUtility {
MasterMindGuessResult CalculateGuessResult(const std::vector<int>& guess,
                                           const std::vector<int>& target);
}

// Without a run all of it is empty, and nothing changes.
class MasterMindModel {
public:
    MasterMindModel(const MasterMindSetupProvider& setup, IUserSettings& userSettings)
        : setup_(setup), userSettings_(userSettings) {}

    int CurrentStage() const { return State()->CurrentStage; }
    int NumStages() const { return setup_.GetSetup().NumStages(); }
    bool AreAllStagesComplete() const { return CurrentStage() >= NumStages(); }
    bool HasWonCurrentStage() const { return State()->CurrentStageWon; }
    void Reset();                   // a run begins
    void SetStage(int stageIndex);  // nothing happens in the present one
    void AdvanceToNextStage() { SetStage(CurrentStage() + 1); }
    void EnsureValidStage();

    int Energy() const { return State()->Energy; }
    void SetEnergy(int energy);
    void GiveEnergy(int amount) { SetEnergy(Energy() + amount); }
    bool HasEnoughEnergyToCompleteGuess() const;

    std::vector<int> TargetSequence() const { return State()->TargetSequence; }
    std::vector<std::optional<MasterMindGuessEntry>> CurrentGuess() const {
        return State()->CurrentGuess;
    }
    std::vector<MasterMindGuessResult> CurrentGuesses() const { return State()->GuessHistory; }
    std::vector<int> ColorsUsedInCurrentGuess() const;
    bool HasAlreadySolvedPortion(int sequenceIndex) const;
    bool IsGuessIncomplete() const;

    void AddToCurrentGuess(int color);  // into the first empty place
    void RemoveFromCurrentGuess(int index);
    // What is answered is cleared at once; of an order that was tried before the thread comes back.
    MasterMindGuessResult SubmitCurrentGuess();

private:
    using StatePointer = std::shared_ptr<MasterMindState>;
    StatePointer State() const;  // living: not to be kept
    template <class Change> void Set(Change change);
    void EnterStage(MasterMindState& state, int stageIndex);
    std::vector<int> GenerateSequence(const MasterMindStageSetup& stage);

    const MasterMindSetupProvider& setup_;
    IUserSettings& userSettings_;
    SeededRandom random_{0};
};
