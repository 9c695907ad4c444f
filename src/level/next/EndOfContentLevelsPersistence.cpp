/*
 * Keeps the saved state behind the choice of the next main level and adapts it as progress
 * changes. Before a change of progress, the count of passed levels is corrected and the chosen
 * level is forgotten, so that the next one is chosen afresh. Once boot has completed, a state
 * without a count takes it from the main progress. The setters change the state object that the
 * getter returns and then save the settings.
 */
#include "EndOfContentLevelsPersistence.h"

#include "IMainProgressionModel.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/records/members.h"
#include "level/databases/LevelTracks.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

void EndOfContentLevelsPersistableState::Members(MemberList& m) {
    m("ui", nextLevelToPlayIndex, AtLeast(-1));
    m("rci", mainLevelDatabaseReachedIndex, AtLeast(0));
    m("lpi", lastPlayedLoopingIndex, AtLeast(-1));
    m("sou", sizeOfLevelDatabaseWhenNextLevelToPlayWasSet, AtLeast(-1));
}

// Takes everything from the copy that has got further.
void EndOfContentLevelsPersistableState::MergeFromOther(
    const EndOfContentLevelsPersistableState& newest,
    const EndOfContentLevelsPersistableState* last) {
    const auto reached = [](const auto& state) { return state.mainLevelDatabaseReachedIndex; };
    // A null last is skipped, and on a tie newest is preferred. With 40 here, 42 in newest and 45
    // in last, the whole state is taken from last.
    const auto& other = last && reached(*last) > reached(newest) ? *last : newest;
    if (reached(other) > reached(*this)) *this = other;
}

EndOfContentLevelsPersistence::EndOfContentLevelsPersistence(
    IUserSettings& userSettings, IUserSettingsGetter<State>& state,
    IMainProgressionModel& mainProgression, ILumoraMainLevelDatabaseGetter& levelDatabaseGetter,
    IApplicationLifeCycleEvents& applicationLifeCycleEvents)
    : userSettings_(userSettings),
      state_(state),
      mainProgression_(mainProgression),
      levelDatabaseGetter_(levelDatabaseGetter),
      progressWillChange_(mainProgression.ProgressWillChangeTo.Connect(
          [this](int newProgress) { OnProgressWillChange(newProgress); })),
      bootCompleted_(
          applicationLifeCycleEvents.BootCompleted.Connect([this] { SyncWithMainProgression(); })) {
}

int EndOfContentLevelsPersistence::NumAvailable() const {
    return levelDatabaseGetter_.Get().NumAvailable();
}

int EndOfContentLevelsPersistence::GetMainLevelDatabaseReachedIndex() const {
    return state_.Get()->mainLevelDatabaseReachedIndex;
}

int EndOfContentLevelsPersistence::GetNextLevelToPlayIndex() const {
    return state_.Get()->nextLevelToPlayIndex;
}

bool EndOfContentLevelsPersistence::IsLoopingLevels() const {
    const auto state = state_.Get();
    const int count = NumAvailable();
    // Indexes end at count - 1, so a reached index of count means that the whole database has been
    // passed.
    return (state->nextLevelToPlayIndex >= 0 &&
            state->sizeOfLevelDatabaseWhenNextLevelToPlayWasSet < count) ||
           state->mainLevelDatabaseReachedIndex >= count;
}

// Compares with the size at the time of the choice, not the current one. A repeat chosen at 100 of
// 100 levels still counts as the end after the database grows to 120, until another choice records
// 120.
bool EndOfContentLevelsPersistence::IsPlayerAtTheEndOfContent() const {
    const auto state = state_.Get();
    return state->mainLevelDatabaseReachedIndex ==
           state->sizeOfLevelDatabaseWhenNextLevelToPlayWasSet;
}

bool EndOfContentLevelsPersistence::ShouldSyncWithMainProgression() const {
    return GetMainLevelDatabaseReachedIndex() <= 0 && mainProgression_.GetProgress() > 0;
}

void EndOfContentLevelsPersistence::SetMainLevelDatabaseReachedIndex(int index) {
    const auto state = state_.Get();
    // The upper bound is the count itself, which stands for having passed the last level: 150 with
    // 100 levels becomes 100.
    state->mainLevelDatabaseReachedIndex = std::clamp(index, 0, NumAvailable());
    state->nextLevelToPlayIndex = -1;
    userSettings_.SaveLocalSettings();
}

void EndOfContentLevelsPersistence::SetNextLevelToPlayIndex(int index) {
    const auto state = state_.Get();
    state->nextLevelToPlayIndex = index;
    state->sizeOfLevelDatabaseWhenNextLevelToPlayWasSet = NumAvailable();
    userSettings_.SaveLocalSettings();
}

// After the last level, the index that was reached doesn't rise until levels are added.
void EndOfContentLevelsPersistence::OnProgressWillChange(int newProgress) {
    const auto state = state_.Get();
    int& reached = state->mainLevelDatabaseReachedIndex;
    // A lower or equal progress pulls the index down to it. Otherwise it rises by at most one,
    // however large the jump. Reached 100 with a recorded size of 100 stays, since a repeat was
    // played; with a recorded size of 120 it becomes 101.
    if (reached >= newProgress)
        reached = newProgress;
    else if (state->nextLevelToPlayIndex >= 0 && !IsPlayerAtTheEndOfContent() &&
             reached < NumAvailable())
        ++reached;
    // The choice was made for the old progress; if it stayed, GetNext would return the same level
    // again.
    state->nextLevelToPlayIndex = -1;
    userSettings_.SaveLocalSettings();
}

// For players who started before this section existed.
void EndOfContentLevelsPersistence::SyncWithMainProgression() {
    if (!ShouldSyncWithMainProgression()) return;
    SetMainLevelDatabaseReachedIndex(mainProgression_.GetProgress());
    SyncedWithMainProgression.Raise();
}
