// Decides which dream is due, and remembers which ones were played.
#pragma once
#include "IVideoMatchLevels.h"
#include "VideoMatchLevelsConfig.h"
#include "VideoMatchLevelsDatabase.h"
#include "VideoMatchLevelsState.h"

#include <set>

struct ILevelSessionEvents;
struct IMainProgressionModel;
struct IUserSettings;
template <class T> struct IConfigGetter;

struct VideoMatchLevelsServices {
    const IConfigGetter<VideoMatchLevelsConfig>& config;
    IVideoMatchLevelsDatabaseLoader& database;
    IUserSettings& userSettings;
    IMainProgressionModel& mainProgression;
    const ICompletedTasks& completedTasks;
};

class VideoMatchLevels final : public IVideoMatchLevels {
public:
    VideoMatchLevels(const VideoMatchLevelsServices& services, IVideoMatchLevelsEvents& events,
                     ILevelSessionEvents& sessions);

    std::string PlayFlowIdentifier() const override;
    const std::string& AvailableLevelId() const override { return availableLevelId_; }
    const std::string& LastAvailableId() const override { return lastAvailableId_; }
    bool HasAvailableLevel() override;
    bool IsLevelWithIdBasedOnProgressionRequirements(const std::string& id) const override;
    bool ShouldShowPreGameView() override;
    void GlobalEnable(bool enabled) override;
    void Exclude(const std::string& id) override;
    bool PaysReward(const std::string& id) const override;

    // Makes this dream the next one, whatever the rules say.
    void SetAvailableLevelId(const std::string& levelId);
    void ClearExcluded() { excluded_.clear(); }

    // The state of a dream, for commands: due, later, played, off or broken.
    const char* StateOf(const VideoMatchLevel& level) const;

private:
    // The main progress, and what it was when the dream was last played.
    using Standing = std::pair<int, int>;

    bool IsDue(const VideoMatchLevelRules& rules, const VideoMatchLevelData& data) const;
    Standing FindStanding(const std::string& id) const;
    VideoMatchLevelData& GetData(const std::string& id);
    void OnCompletedOrSkipped(const std::string& id);
    void RememberAvailableId();
    bool ForgetOutdatedChoice();

    const VideoMatchLevelsServices services_;
    bool globalEnable_ = true;
    bool isInLevel_ = false;
    std::string availableLevelId_, lastAvailableId_;
    Standing chosenAt_;
    std::set<std::string> excluded_;
    std::vector<Connection> connections_;
};
