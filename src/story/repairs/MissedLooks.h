// After an update, scenes of completed tasks may change more things in a place than they did when
// the player saw them. This makes up for it when the episode is loaded.
#pragma once
#include "ActionHistoryExtractor.h"
#include "story/episodes/IEpisodeAssetLoader.h"

#include <map>
#include <string>

class MemberList;
struct IAssetBundleUrlDatabase;
struct IConditionLogicRegistry;
struct ICustomizationModel;
struct ITaskTreeFactory;
struct IUserSettings;

struct MissedLooksPersistableState {
    // For each episode, the file name of the archive of scenes that was checked last. Older
    // versions of the game stored their own version here.
    std::map<std::string, std::string> versions;

    void Members(MemberList& m);
    // An older game may have completed more tasks, so only entries that are the same in both saves
    // are kept.
    void MergeFromOther(const MissedLooksPersistableState& newest,
                        const MissedLooksPersistableState* last);
};

class MissedLooks final : public IEpisodeAssetLoader {
public:
    MissedLooks(ITaskTreeFactory& trees, IActionHistoryExtractor& history,
                IConditionLogicRegistry& conditions, ICustomizationModel& model,
                IUserSettings& settings, const IAssetBundleUrlDatabase& archives,
                IEpisodeAssetLoaderRegistry& loaders)
        : trees_(trees),
          history_(history),
          conditions_(conditions),
          model_(model),
          settings_(settings),
          archives_(archives) {
        loaders.AddLoader(*this);
    }
    Routine LoadEpisodeAssets(const Episode& episode) override;

private:
    void ApplyMissedLooks(const ActionHistory& history) const;

    ITaskTreeFactory& trees_;
    IActionHistoryExtractor& history_;
    IConditionLogicRegistry& conditions_;
    ICustomizationModel& model_;
    IUserSettings& settings_;
    const IAssetBundleUrlDatabase& archives_;
};
