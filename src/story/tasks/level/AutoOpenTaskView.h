// Opens the list of tasks by itself before some of the early levels, once for each, to remind
// players to spend their stars.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct IEpisodeModel;
struct IFlowStack;
struct ILevelInfoFetcher;
struct ITaskFlowFactory;
struct ITaskTreeFactory;

struct AutoOpenTaskViewConfig {
    // With the defaults no level is due, because a level number must be above 0 and at most
    // toLevel.
    int fromLevel = 0, toLevel = 0;  // both included; numbers as players see them
    void Members(MemberList& m);
};

struct AutoOpenTaskViewStorageData {
    // Holds no duplicates as long as levels are added through SaveShownAtLevel, which first looks
    // for the number.
    std::vector<int> levelsShown;
    void Members(MemberList& m) { m("ls", levelsShown); }
};

class AutoOpenTaskViewStorage {
public:
    bool HasShownAtLevel(int levelNumber) const;
    void SaveShownAtLevel(int levelNumber);

private:
    // Must stay above localStorageObject_, which is constructed from it.
    PlayerPrefsSignedString slot_{"Placements", "AutoOpenTaskViewStorage"};
    LocalStorageJSONObject<AutoOpenTaskViewStorageData> localStorageObject_{slot_};
};

// Run leaves breakFlow untouched when there is nothing to show, and sets it to true just before it
// pushes the list.
class AutoOpenTaskViewPlacement final : public IPlacementRunnableCanBreak {
public:
    AutoOpenTaskViewPlacement(const IConfigGetter<AutoOpenTaskViewConfig>& configGetter,
                              ITaskFlowFactory& taskFlowFactory, const IEpisodeModel& episodeModel,
                              ITaskTreeFactory& taskTreeFactory,
                              ILevelInfoFetcher& levelInfoFetcher, IFlowStack& flowStack,
                              IPlacementRunnableRegistry& registry)
        : configGetter_(configGetter),
          taskFlowFactory_(taskFlowFactory),
          episodeModel_(episodeModel),
          taskTreeFactory_(taskTreeFactory),
          levelInfoFetcher_(levelInfoFetcher),
          flowStack_(flowStack) {
        // Creating the object is enough to make it known to the registry. The registry receives a
        // reference to this very object, so it mustn't be destroyed while the registry still uses
        // it.
        registry.Register(*this);
    }

    std::string ID() const override { return "AutoOpenTaskView"; }
    Routine Run(IPlacementViewMediator& placementViewMediator,
                EnumeratorResult<bool> breakFlow) override;

private:
    bool IsDueAt(int levelNumber) const;

    // The getter is kept rather than the config, since IsDueAt asks for the config at each check.
    const IConfigGetter<AutoOpenTaskViewConfig>& configGetter_;
    ITaskFlowFactory& taskFlowFactory_;
    const IEpisodeModel& episodeModel_;
    ITaskTreeFactory& taskTreeFactory_;
    ILevelInfoFetcher& levelInfoFetcher_;
    IFlowStack& flowStack_;
    AutoOpenTaskViewStorage storage_;
};
