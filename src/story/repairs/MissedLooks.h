// Done tasks whose scenes nobody has seen as they are now, since the game was older then: what they
// change in a place is changed when the episode is loaded.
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
    // The archive of each episode's scenes that was last looked through, by its file. Older games
    // have the version of the program there.
    std::map<std::string, std::string> versions;

    void Members(MemberList& m);
    // An older game may have done some more tasks: only what both know counts.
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
    void MakeUpFor(const ActionHistory& history) const;

    ITaskTreeFactory& trees_;
    IActionHistoryExtractor& history_;
    IConditionLogicRegistry& conditions_;
    ICustomizationModel& model_;
    IUserSettings& settings_;
    const IAssetBundleUrlDatabase& archives_;
};
