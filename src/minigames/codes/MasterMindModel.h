// The rules of the button box. Each guess shows which buttons are in the right place. These stay
// there, and cost no more thread.
#pragma once
#include "MasterMindData.h"
#include "foundation/random/random.h"
#include "liveops/features/IFeatureManager.h"

class LevelPlayingContext;
struct IUserSettings;

// The calendar's settings for the current run, without colours and stages that can't be played.
class MasterMindSetupProvider {
public:
    MasterMindSetupProvider(const IFeatureManager& featureManager,
                            const MasterMindFeatureHandler& handler)
        : featureManager_(featureManager), handler_(handler) {}

    std::string RunId() const;  // empty if there is no run
    int GetSecondsLeft() const;
    const MasterMindSetup& GetSetup() const;  // has no stages if there is no run
    int GetEnergyRewardForLevel(const LevelPlayingContext& level) const;

private:
    const IFeatureManager& featureManager_;
    const MasterMindFeatureHandler& handler_;
    mutable std::shared_ptr<const MasterMindFeatureMetaData> metaData_;
    mutable MasterMindSetup cleanSetup_;  // the playable part of metaData_
};

// Drops unknown and repeated colours, and stages that have none left.
MasterMindSetup CleanUpSetup(MasterMindSetup setup);

namespace MasterMindPuzzleUtility {
MasterMindGuessResult CalculateGuessResult(const std::vector<int>& guess,
                                           const std::vector<int>& target);
}

// If there is no run, everything is empty and can't be changed.
class MasterMindModel {
public:
    MasterMindModel(const MasterMindSetupProvider& setup, IUserSettings& userSettings)
        : setup_(setup), userSettings_(userSettings) {}

    int CurrentStage() const { return State()->CurrentStage; }
    int NumStages() const { return setup_.GetSetup().NumStages(); }
    bool AreAllStagesComplete() const { return CurrentStage() >= NumStages(); }
    bool HasWonCurrentStage() const { return State()->CurrentStageWon; }
    void Reset();                   // for the start of a run
    void SetStage(int stageIndex);  // does nothing if it's already the current one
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
    // Does nothing if the row isn't full. Otherwise also clears it, except for correct buttons. If
    // this order was already tried, the player gets the thread back.
    MasterMindGuessResult SubmitCurrentGuess();

private:
    using StatePointer = std::shared_ptr<MasterMindState>;
    StatePointer State() const;  // not a copy, so don't keep it
    template <class Change> void Set(Change change);
    void EnterStage(MasterMindState& state, int stageIndex);
    std::vector<int> GenerateSequence(const MasterMindStageSetup& stage);

    const MasterMindSetupProvider& setup_;
    IUserSettings& userSettings_;
    SeededRandom random_{0};
};
