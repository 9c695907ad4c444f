/*
 * Chooses the dream that is due and keeps that choice in availableLevelId_ until something makes
 * it outdated. HasAvailableLevel does the choosing on demand, while the event handlers mostly just
 * clear the choice, so that the next call looks again. What was played, and at which main
 * progress, is kept in the user settings, and exclusions last only in memory. LastAvailableId
 * still names the dream after the choice is cleared, which the view after a win depends on.
 */
#include "VideoMatchLevels.h"

#include "boot/configuration/IConfigGetter.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelPlayingContext.h"
#include "persistence/settings/IUserSettings.h"

VideoMatchLevels::VideoMatchLevels(const VideoMatchLevelsServices& services,
                                   IVideoMatchLevelsEvents& events, ILevelSessionEvents& sessions)
    : services_(services) {
    const auto over = [this](const std::string& id) { OnCompletedOrSkipped(id); };
    connections_.push_back(events.VideoMatchLevelWithIdCompleted.Connect(over));
    connections_.push_back(events.VideoMatchLevelWithIdSkipped.Connect(over));
    // The rules depend on the main progress, so a choice made before the change may no longer
    // hold.
    connections_.push_back(services_.mainProgression.ProgressWillChangeTo.Connect(
        [this](int) { availableLevelId_.clear(); }));
    connections_.push_back(sessions.SessionStarted.Connect([this](const ILevelSessionData&) {
        isInLevel_ = true;
        RememberAvailableId();
    }));
    // This lambda refers to the events object, which must live as long as the connections do.
    const auto check = [this, &events] {
        if (ForgetOutdatedChoice()) events.VideoMatchLevelWasFinished.Raise();
    };
    connections_.push_back(services_.userSettings.SettingsSynced.Connect(check));
    connections_.push_back(sessions.LevelWillBeDestroyed.Connect([this, check] {
        // Has to come before the check, which does nothing during a level. Settings that were
        // synced during the level are dealt with here.
        isInLevel_ = false;
        check();
    }));
}

std::string VideoMatchLevels::PlayFlowIdentifier() const {
    return std::string(PlayFlowIdentifiers::VideoMatchLevel);
}

// ---------------------------------------------------------------- choosing a dream
bool VideoMatchLevels::HasAvailableLevel() {
    if (!globalEnable_) availableLevelId_.clear();
    // Returns false if dreams are turned off, and true if a dream is already chosen. An earlier
    // choice isn't checked against the rules again.
    if (!globalEnable_ || !availableLevelId_.empty()) return globalEnable_;
    const auto config = services_.config.Get();
    if (!config || !config->FeatureEnabled) return false;
    const int progress = services_.mainProgression.GetProgress();
    // The first dream that fits wins, so the order in the database is the order of priority.
    for (const VideoMatchLevel& level : services_.database.Get().levels) {
        const VideoMatchLevelRules* const rules = config->FindEnabledRules(level.Id);
        if (!rules || rules->IsTooLateAt(progress) || excluded_.contains(level.Id)) continue;
        // GetData adds and saves an entry for a dream that it hasn't seen, so even a search can
        // write settings.
        if (!IsDue(*rules, GetData(level.Id))) continue;
        availableLevelId_ = level.Id;
        // Taken after GetData, so that a newly added entry doesn't look like a change later.
        chosenAt_ = FindStanding(level.Id);
        return true;
    }
    return false;
}

bool VideoMatchLevels::IsDue(const VideoMatchLevelRules& rules,
                             const VideoMatchLevelData& data) const {
    const int progress = services_.mainProgression.GetProgress();
    if (!data.WasPlayed)
        return rules.AvailableRequirements &&
               rules.AvailableRequirements->FulfillsRequirement(services_.completedTasks, progress);
    // With a last play at 30 and a frequency of 20, the dream is due again from 50 on, and not yet
    // at 49. The sum is made in 64 bits so that large values can't overflow.
    return rules.CanReplayTheLevel &&
           progress >= std::int64_t(data.LastPlayedAtProgression) + rules.LevelPlayFrequency;
}

// Adding an entry may move the others, so don't keep the reference across a call for another
// dream.
VideoMatchLevelData& VideoMatchLevels::GetData(const std::string& id) {
    auto& all = services_.userSettings.GetSettings<VideoMatchLevelPersistableState>()->LevelData;
    for (VideoMatchLevelData& data : all)
        if (data.Id == id) return data;
    VideoMatchLevelData& added = all.emplace_back();
    added.Id = id;
    services_.userSettings.SaveLocalSettings();
    return added;
}

// Disabled rules count here too, and so does a dream that is no longer the available one.
bool VideoMatchLevels::IsLevelWithIdBasedOnProgressionRequirements(const std::string& id) const {
    const auto config = services_.config.Get();
    const VideoMatchLevelRules* const rules = config ? config->FindRules(id) : nullptr;
    return rules && rules->AvailableRequirements &&
           rules->AvailableRequirements->IgnoresTaskRequirement();
}

bool VideoMatchLevels::ShouldShowPreGameView() {
    if (!HasAvailableLevel()) return false;
    const auto config = services_.config.Get();
    const VideoMatchLevelRules* const rules =
        config ? config->FindRules(availableLevelId_) : nullptr;
    // A dream set by SetAvailableLevelId may have no rules, and then the view is shown.
    return !rules || rules->ShowPreGameView;
}

// ---------------------------------------------------------------- changes
void VideoMatchLevels::GlobalEnable(bool enabled) {
    globalEnable_ = enabled;
    if (!enabled) availableLevelId_.clear();
}

void VideoMatchLevels::SetAvailableLevelId(const std::string& levelId) {
    availableLevelId_ = lastAvailableId_ = levelId;
    // Without this the choice would be compared with the standing of an earlier dream, and could
    // be dropped at the next sync.
    chosenAt_ = FindStanding(levelId);
}

// Another dream that is already chosen stays chosen.
void VideoMatchLevels::Exclude(const std::string& id) {
    excluded_.insert(id);
    if (availableLevelId_ == id) availableLevelId_.clear();
}

void VideoMatchLevels::RememberAvailableId() {
    if (!availableLevelId_.empty()) lastAvailableId_ = availableLevelId_;
}

// Data from another device may say that the dream was played, or that the player is further. A
// dream that has begun isn't interrupted.
bool VideoMatchLevels::ForgetOutdatedChoice() {
    // If a dream was chosen at progress 40 after a last play at 12, the standing is (40, 12). When
    // synced data says it was played at 38, the standing becomes (40, 38) and the choice is
    // dropped.
    if (isInLevel_ || availableLevelId_.empty() || chosenAt_ == FindStanding(availableLevelId_))
        return false;
    availableLevelId_.clear();
    return true;
}

VideoMatchLevels::Standing VideoMatchLevels::FindStanding(const std::string& id) const {
    const auto state = services_.userSettings.GetSettings<VideoMatchLevelPersistableState>();
    const VideoMatchLevelData* const data = state->Find(id);
    return {services_.mainProgression.GetProgress(), data ? data->LastPlayedAtProgression : -1};
}

void VideoMatchLevels::OnCompletedOrSkipped(const std::string& id) {
    // Must come before the clearing, or the id would be lost for LastAvailableId.
    RememberAvailableId();
    // The id that was passed in mustn't be a reference to this string, since GetData still needs
    // it below.
    availableLevelId_.clear();
    VideoMatchLevelData& data = GetData(id);
    data.WasPlayed = true;
    // A skip counts like a win: the wait for a replay starts from here.
    data.LastPlayedAtProgression = services_.mainProgression.GetProgress();
    services_.userSettings.SaveLocalSettings();
}

// The dream may have been played on another device while it was open here.
bool VideoMatchLevels::PaysReward(const std::string& id) const {
    const auto state = services_.userSettings.GetSettings<VideoMatchLevelPersistableState>();
    const VideoMatchLevelData* const data = state->Find(id);
    const auto config = services_.config.Get();
    const VideoMatchLevelRules* const rules = config ? config->FindRules(id) : nullptr;
    // Once a win has been recorded, a dream without replays gives false, so ask before the
    // completed event is raised.
    return !data || !data->WasPlayed || (rules && rules->CanReplayTheLevel);
}

const char* VideoMatchLevels::StateOf(const VideoMatchLevel& level) const {
    if (excluded_.contains(level.Id)) return "broken";
    const auto state = services_.userSettings.GetSettings<VideoMatchLevelPersistableState>();
    const VideoMatchLevelData* const known = state->Find(level.Id);
    // Works on a copy with default values if the dream is unknown, so that asking for the state
    // doesn't add an entry.
    const VideoMatchLevelData data = known ? *known : VideoMatchLevelData{level.Id};
    const auto config = services_.config.Get();
    const VideoMatchLevelRules* const rules =
        config && config->FeatureEnabled ? config->FindEnabledRules(level.Id) : nullptr;
    const bool comesNext = globalEnable_ && availableLevelId_ == level.Id;
    // A played dream that may be replayed but isn't due yet is "played" too, not "later".
    if (!comesNext && data.WasPlayed && !(rules && IsDue(*rules, data))) return "played";
    // A dream that was chosen by hand is "due" even if its rules are missing, disabled or too
    // late.
    if (!globalEnable_ || !rules || rules->IsTooLateAt(services_.mainProgression.GetProgress()))
        return comesNext ? "due" : "off";
    return comesNext || IsDue(*rules, data) ? "due" : "later";
}
