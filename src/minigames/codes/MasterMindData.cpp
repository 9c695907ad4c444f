/*
 * Gives settings and saved states the names they are stored under, and decides what is left of a
 * state when two copies of the player's document meet. MergeFromOther() sends the states of the
 * newer document through Merge(), which combines states of the same run and lets other runs wait
 * in OtherRuns. GetStateOfRun() later picks the current run and drops the rest. HasProgress() then
 * compares the picked state with the settings of the run.
 */
#include "MasterMindData.h"

#include "foundation/records/json_serializer.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>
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
    // A negative stage, such as -1 before the first visit, turns into a huge index here, so it
    // gets the empty package just like a stage past the end.
    const auto index = std::size_t(stage);
    return index < Stages.size() ? Stages[index].Reward : GameItemsPackage();
}

void MasterMindFeatureMetaData::Members(MemberList& m) {
    m("setup", Setup);
    m("NormalLevelEnergy", NormalLevelEnergy);
    m("HardLevelEnergy", HardLevelEnergy);
    m("VeryHardLevelEnergy", VeryHardLevelEnergy);
    m("Theme", Theme, "\"MasterMindShells\" is the folder Shells in content/Themes/MasterMind");
}

// Winning levels adds thread, and sewing uses it up, so any amount other than the one at the start
// means progress.
bool MasterMindFeatureHandler::HasProgress(const ActivatedFeatureInstanceData& run,
                                           const IUserSettings& document) const {
    const MasterMindState& state =
        document.GetSettings<MasterMindPersistableState>()->GetStateOfRun(run.Id());
    // GetStateOfRun() returns the state of another run if it has none for this one, and that must
    // not count.
    if (state.RunId != run.Id()) return false;
    // Without settings the starting amount is unknown, so a saved state of this run is then
    // enough. Otherwise, with 5 thread at the start, one button sewn on in stage 0 leaves 4, which
    // counts.
    const auto& metaData = run.GetFeatureData().MetaData;
    return !metaData || !state.GuessHistory.empty() || state.CurrentStage > 0 ||
           state.Energy != JsonSerializer::HashtableToObject<MasterMindFeatureMetaData>(*metaData)
                               .value_or(MasterMindFeatureMetaData())
                               .Setup.StartingEnergy;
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

// The copy that has got further wins, otherwise a stage would pay twice. If they're equal, `other`
// wins. In any case, the higher amount of thread is kept.
void MasterMindState::MergeSameRun(const MasterMindState& other) {
    // Tuples compare the stage first, so stage 2 not yet won beats stage 1 won, and stage 1 won
    // beats stage 1 not yet won.
    const auto reached = [](const MasterMindState& state) {
        return std::tuple(state.CurrentStage, state.CurrentStageWon);
    };
    // Has to be worked out before the assignment below, which overwrites Energy.
    const int energy = std::max(Energy, other.Energy);
    if (reached(other) >= reached(*this)) *this = other;
    Energy = energy;
}

void MasterMindPersistableState::Members(MemberList& m) {
    m("state", State);
    m("others", OtherRuns);
}

void MasterMindPersistableState::Merge(const MasterMindState& other) {
    if (other.RunId.empty()) return;
    if (other.RunId == State.RunId) return State.MergeSameRun(other);
    const auto known = std::ranges::find(OtherRuns, other.RunId, &MasterMindState::RunId);
    if (known == OtherRuns.end())
        OtherRuns.push_back(other);
    else
        known->MergeSameRun(other);
}

// The current run may still be among the other device's OtherRuns, if GetStateOfRun() wasn't called
// there yet.
void MasterMindPersistableState::MergeFromOther(const MasterMindPersistableState& newest,
                                                const MasterMindPersistableState* last) {
    Merge(newest.State);
    for (const MasterMindState& other : newest.OtherRuns) Merge(other);
    if (last && last->State.RunId == State.RunId)
        State.Energy = std::max(State.Energy, last->State.Energy);
}

MasterMindState& MasterMindPersistableState::GetStateOfRun(const std::string& runId) {
    const auto other = std::ranges::find(OtherRuns, runId, &MasterMindState::RunId);
    // The state moved from stays in the list as an empty shell, which the next line removes. If
    // the run is unknown, State and the list stay as they are.
    if (other != OtherRuns.end() && State.RunId != runId) State = std::move(*other);
    if (State.RunId == runId) OtherRuns.clear();
    return State;
}
