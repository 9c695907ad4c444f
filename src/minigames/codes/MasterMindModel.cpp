/*
 * Holds the rules of the game on top of the saved state. State() fetches the live state of the
 * current run, and changes go through Set(), which also saves them. A stage begins in
 * EnterStage(), which makes the target and an empty row; AddToCurrentGuess() and
 * RemoveFromCurrentGuess() trade thread for buttons, and SubmitCurrentGuess() compares the full
 * row with the target. Solved places aren't stored separately: IsSolved() finds them in the
 * history of answers, so that history must belong to the current target.
 */
#include "MasterMindModel.h"

#include "foundation/collections/contains.h"
#include "foundation/log/log.h"
#include "level/session/LevelPlayingContext.h"
#include "persistence/settings/IUserSettings.h"

// ---------------------------------------------------------------- settings from the calendar
std::string MasterMindSetupProvider::RunId() const {
    const ActivatedFeature active = featureManager_.GetActivatedFeature(handler_);
    return active ? active->Id() : "";
}

int MasterMindSetupProvider::GetSecondsLeft() const {
    return std::max(0, featureManager_.GetStabilizedTimeLeftToFeatureDurationEnd(handler_));
}

// The cleaned settings are kept until the feature manager hands out another metadata pointer, so
// the warning about dropped entries isn't logged at each call. The reference leads to that kept
// copy, whose contents change when a later call sees new settings.
const MasterMindSetup& MasterMindSetupProvider::GetSetup() const {
    auto metaData = featureManager_.GetFeatureInstanceMetaData(handler_);
    if (metaData != metaData_) {
        cleanSetup_ = metaData ? CleanUpSetup(metaData->Setup) : MasterMindSetup();
        metaData_ = std::move(metaData);
    }
    return cleanSetup_;
}

int MasterMindSetupProvider::GetEnergyRewardForLevel(const LevelPlayingContext& level) const {
    const auto metaData = featureManager_.GetFeatureInstanceMetaData(handler_);
    if (!metaData) return 0;
    // A level that fully matches none of the three difficulties gives 1, whatever the settings
    // say.
    return level.IsDifficultyAFullMatch("VeryHard") ? metaData->VeryHardLevelEnergy
           : level.IsDifficultyAFullMatch("Hard")   ? metaData->HardLevelEnergy
           : level.IsDifficultyAFullMatch("Normal") ? metaData->NormalLevelEnergy
                                                    : 1;
}

// Colours {0, 0, 9, 3} become {0, 3}, since 9 is out of range, and count as 2 dropped. A stage
// with only {9} counts as 2 as well: the colour and then the stage itself. Later stages move up by
// one when a stage is dropped, so stage numbers refer to the cleaned list.
MasterMindSetup CleanUpSetup(MasterMindSetup setup) {
    std::size_t dropped = 0;
    for (MasterMindStageSetup& stage : setup.Stages) {
        std::vector<int> known;
        for (const int color : stage.Colors)
            if (color >= 0 && color < masterMindColors && !Contains(known, color))
                known.push_back(color);
        dropped += stage.Colors.size() - known.size();
        stage.Colors = std::move(known);
    }
    dropped += std::erase_if(setup.Stages, [](const auto& stage) { return stage.Colors.empty(); });
    if (dropped > 0)
        Log::Warning(LogCategory{"Minigames"},
                     "The button box has {0} colours or stages that can't be played", dropped);
    return setup;
}

// ---------------------------------------------------------------- answers
MasterMindGuessResult MasterMindPuzzleUtility::CalculateGuessResult(
    const std::vector<int>& guess, const std::vector<int>& target) {
    using enum MasterMindGuessResult::Type;
    // Result starts as Invalid, which is what a guess of the wrong length returns, with no
    // matches.
    MasterMindGuessResult result{.Colors = guess};
    if (guess.size() != target.size()) return result;
    for (std::size_t i = 0; i < target.size(); ++i)
        result.ColorMatches.push_back(guess[i] == target[i]);
    result.Result = Contains(result.ColorMatches, false) ? Incorrect : Correct;
    return result;
}

// The history holds answers to one target only, so a place that was right once stays right. The
// size check covers answers without matches and negative places that were cast to a huge number.
static bool IsSolved(const MasterMindState& state, std::size_t place) {
    return std::ranges::any_of(state.GuessHistory, [=](const MasterMindGuessResult& guess) {
        return place < guess.ColorMatches.size() && guess.ColorMatches[place];
    });
}

// Clears the row, except for places that have been solved.
static void ResetCurrentGuess(MasterMindState& state, bool refundEnergy) {
    // Gives back one thread for each place that isn't solved. It relies on the row being full:
    // with 4 places and 1 solved, the player paid for 3 and gets 3 back.
    if (refundEnergy)
        for (std::size_t i = 0; i < state.CurrentGuess.size(); ++i)
            state.Energy += !IsSolved(state, i);
    // The row takes its length from the target, so it becomes empty once there are no stages left.
    state.CurrentGuess.assign(state.TargetSequence.size(), std::nullopt);
    for (std::size_t i = 0; i < state.CurrentGuess.size(); ++i)
        if (IsSolved(state, i))
            state.CurrentGuess[i] = MasterMindGuessEntry{state.TargetSequence[i]};
}

bool MasterMindModel::HasAlreadySolvedPortion(int sequenceIndex) const {
    return sequenceIndex >= 0 && IsSolved(*State(), std::size_t(sequenceIndex));
}

MasterMindGuessResult MasterMindModel::SubmitCurrentGuess() {
    using enum MasterMindGuessResult::Type;
    const StatePointer now = State();
    // The default result is Invalid. After a win the row is full of solved buttons, so without
    // this check it could be submitted again.
    if (now->CurrentStageWon || now->TargetSequence.empty()) return {};
    if (IsGuessIncomplete()) return {.Result = Incomplete};
    const std::vector<int> colors = ColorsUsedInCurrentGuess();
    MasterMindGuessResult result =
        MasterMindPuzzleUtility::CalculateGuessResult(colors, now->TargetSequence);
    // Replaces the computed result, so a repeated order has no matches, isn't added to the history
    // and can't win.
    if (Contains(now->GuessHistory, colors, &MasterMindGuessResult::Colors))
        result = {.Result = Duplicate, .Colors = colors};
    Set([&](MasterMindState& state) {
        // The answer must be in the history before the row is reset, because the reset looks there
        // for the buttons to keep.
        if (result.IsValid()) state.GuessHistory.push_back(result);
        state.CurrentStageWon = result.Result == Correct;
        ResetCurrentGuess(state, result.Result == Duplicate);
    });
    return result;
}

// ---------------------------------------------------------------- the row
bool MasterMindModel::IsGuessIncomplete() const {
    return std::ranges::any_of(State()->CurrentGuess, [](const auto& slot) { return !slot; });
}

// Before the first visit there is no row yet, so all buttons of the stage are missing.
bool MasterMindModel::HasEnoughEnergyToCompleteGuess() const {
    const StatePointer now = State();
    // Stage -1 means the first stage is still to come, so its buttons are counted.
    const int stage = std::max(now->CurrentStage, 0);
    if (stage >= NumStages()) return false;
    const auto missing =
        now->TargetSequence.empty()
            ? std::ssize(setup_.GetSetup().Stages[std::size_t(stage)].Colors)
            : std::ranges::count_if(now->CurrentGuess, [](const auto& slot) { return !slot; });
    // With 4 places, 1 solved and 1 filled, 2 are missing, so 2 thread is enough. Buttons already
    // in the row were paid for when they were added.
    return now->Energy >= missing;
}

std::vector<int> MasterMindModel::ColorsUsedInCurrentGuess() const {
    std::vector<int> colors;
    for (const auto& slot : State()->CurrentGuess)
        if (slot) colors.push_back(slot->Color);
    return colors;
}

void MasterMindModel::AddToCurrentGuess(int color) {
    // Also stops here if there is no row at all, as an empty row has no empty slot.
    if (!IsGuessIncomplete()) return;
    Set([=](MasterMindState& state) {
        for (auto& slot : state.CurrentGuess) {
            if (slot) continue;
            slot = MasterMindGuessEntry{color};
            --state.Energy;
            return;
        }
    });
}

void MasterMindModel::RemoveFromCurrentGuess(int index) {
    // A negative index becomes a huge one, so the range check below rejects it too.
    const auto place = std::size_t(index);
    if (place >= State()->CurrentGuess.size() || !State()->CurrentGuess[place]) return;
    Set([=](MasterMindState& state) {
        state.CurrentGuess[place].reset();
        ++state.Energy;
    });
}

// ---------------------------------------------------------------- stages
MasterMindModel::StatePointer MasterMindModel::State() const {
    const std::string run = setup_.RunId();
    // Without a run, callers read a blank state that nobody else holds, so nothing can end up in
    // the save.
    if (run.empty()) return std::make_shared<MasterMindState>();
    const auto section = userSettings_.GetSettings<MasterMindPersistableState>();
    MasterMindState& state = section->GetStateOfRun(run);
    // Begins a new state if the saved one isn't from this run.
    if (state.RunId != run)
        state = {.RunId = run, .Energy = std::max(0, setup_.GetSetup().StartingEnergy)};
    // Points at the state but shares ownership of the whole section, which stays alive as long as
    // the pointer does.
    return {section, &state};
}

// Does nothing without a run; otherwise the change goes straight into the live state and is saved
// at once. Changes made to State() directly would skip that save.
template <class Change> void MasterMindModel::Set(Change change) {
    if (setup_.RunId().empty()) return;
    change(*State());
    userSettings_.SaveLocalSettings();
}

void MasterMindModel::SetEnergy(int energy) {
    Set([=](MasterMindState& state) { state.Energy = energy; });
}

void MasterMindModel::Reset() {
    Set([this](MasterMindState& state) {
        // Keeps the run's ID and goes back to stage -1 with no row. EnsureValidStage() is what
        // makes the first target after this.
        state = {.RunId = state.RunId, .Energy = std::max(0, setup_.GetSetup().StartingEnergy)};
    });
}

void MasterMindModel::SetStage(int stageIndex) {
    // Entering the same stage again would shuffle a new target and lose the answers.
    if (stageIndex == CurrentStage()) return;
    Set([&](MasterMindState& state) { EnterStage(state, stageIndex); });
}

void MasterMindModel::EnsureValidStage() {
    if (AreAllStagesComplete() || !State()->TargetSequence.empty()) return;
    // Calls EnterStage() directly, because SetStage() ignores the stage that is already current.
    // After a reset, stage -1 is clamped to 0 and gets its target here.
    Set([this](MasterMindState& state) { EnterStage(state, state.CurrentStage); });
}

// Thread is carried over from stage to stage. An index past the end is clamped to NumStages(),
// which stands for all done and leaves the target and the row empty. The history has to be cleared
// before the row is reset, or places solved in the old stage would be filled in.
void MasterMindModel::EnterStage(MasterMindState& state, int stageIndex) {
    const MasterMindSetup& setup = setup_.GetSetup();
    state.CurrentStage = std::clamp(stageIndex, 0, setup.NumStages());
    state.TargetSequence.clear();
    state.GuessHistory.clear();
    state.CurrentStageWon = false;
    if (state.CurrentStage < setup.NumStages())
        state.TargetSequence = GenerateSequence(setup.Stages[std::size_t(state.CurrentStage)]);
    ResetCurrentGuess(state, false);
}

// Swaps pairs at random, twice as many times as there are colours, so 4 colours get 8 swaps.
// Swapping only reorders, so the target has the stage's colours, each once. Without RandomiseOrder
// the order in the settings is the answer.
std::vector<int> MasterMindModel::GenerateSequence(const MasterMindStageSetup& stage) {
    constexpr int shufflePasses = 2;
    std::vector<int> sequence = stage.Colors;
    const int count = int(sequence.size());
    for (int i = 0; stage.RandomiseOrder && i < count * shufflePasses; ++i) {
        const int a = random_.Range(0, count), b = random_.Range(0, count);
        std::swap(sequence[std::size_t(a)], sequence[std::size_t(b)]);
    }
    return sequence;
}
