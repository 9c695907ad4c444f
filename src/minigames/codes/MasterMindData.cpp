#include "MasterMindData.h"

#include <tuple>

void MasterMindStageSetup::Members(MemberList& m) {
    m("Colors", Colors);
    m("RandomiseColorsOrder", RandomiseOrder);
    m("Reward", Reward);
}

void MasterMindSetup::Members(MemberList& m) {
    m("Stages", Stages);
    m("StartingEnergy", StartingEnergy);
}

GameItemsPackage MasterMindSetup::GetRewards(int stage) const {
    const auto index = std::size_t(stage);
    return index < Stages.size() ? Stages[index].Reward : GameItemsPackage();
}

void MasterMindFeatureMetaData::Members(MemberList& m) {
    m("setup", Setup);
    m("NormalLevelEnergy", NormalLevelEnergy);
    m("HardLevelEnergy", HardLevelEnergy);
    m("VeryHardLevelEnergy", VeryHardLevelEnergy);
    m("Theme", Theme, "Names a folder in content/Themes/MasterMind");
}

// ---------------------------------------------------------------- what is stored
void MasterMindGuessResult::Members(MemberList& m) {
    m("r", Result);
    m("m", ColorMatches);
    m("c", Colors);
}

void MasterMindState::Members(MemberList& m) {
    m("run", RunId);
    m("egy", Energy);
    m("sg", CurrentStage, AtLeast(-1));
    m("seq", TargetSequence);
    m("cur", CurrentGuess);
    m("guesses", GuessHistory);
    m("w", CurrentStageWon);
}

// The further copy counts, or a stage would pay twice. Of equal ones it's the other's.
void MasterMindState::MergeSameRun(const MasterMindState& other) {
    const auto reached = [](const MasterMindState& state) {
        return std::tuple(state.CurrentStage, state.CurrentStageWon);
    };
    const int energy = std::max(Energy, other.Energy);
    if (reached(other) >= reached(*this)) *this = other;
    Energy = energy;
}

void MasterMindPersistableState::Members(MemberList& m) {
    m("state", State);
    m("other", OtherRun);
}

void MasterMindPersistableState::MergeFromOther(const MasterMindPersistableState& newest,
                                                const MasterMindPersistableState* last) {
    if (newest.State.RunId == State.RunId)
        State.MergeSameRun(newest.State);
    else
        OtherRun = newest.State;
    if (last && last->State.RunId == State.RunId)
        State.Energy = std::max(State.Energy, last->State.Energy);
}

MasterMindState& MasterMindPersistableState::OfRun(const std::string& runId) {
    if (OtherRun && OtherRun->RunId == runId && State.RunId != runId) State = std::move(*OtherRun);
    if (State.RunId == runId) OtherRun.reset();
    return State;
}
