// The attic on the main screen: its button and its timer. Runs start and end when the player
// returns there.
#pragma once
#include "FindHiddenItemsButton.h"
#include "liveops/placements/IPlacementRunnable.h"

class Commands;
class FindHiddenItemsPreviewQuery;
class FindHiddenItemsProgression;

// Starts and ends the runs. When the time is over, opens the attic for players who can still do
// something there.
class FindHiddenItemsPlacement : public IPlacementRunnableCanBreak {
public:
    explicit FindHiddenItemsPlacement(const FindHiddenItemsButtonServices& services)
        : services_(services) {}
    std::string ID() const override { return "FindHiddenItemsPlacement"; }
    Routine Run(IPlacementViewMediator&, EnumeratorResult<bool>) override;

private:
    void GiveFirstBrooms() const;

    const FindHiddenItemsButtonServices& services_;
};

class FindHiddenItemsClientSystem {
public:
    FindHiddenItemsClientSystem(const FindHiddenItemsButtonServices& services,
                                IPlacementRunnableRegistry& placements,
                                IFeatureSideButtonsRegistry& sideButtons,
                                IFeatureTimerRegistry& timers);

private:
    FindHiddenItemsPlacement placement_;
    FindHiddenItemsClientTime time_;
    FindHiddenItemsFeatureSideButtonFactory buttons_;
};

class FindHiddenItemsCommands {
public:
    FindHiddenItemsCommands(Commands& commands, const FindHiddenItemsFlowServices& services,
                            FindHiddenItemsProgression& progression,
                            const FindHiddenItemsPreviewQuery& preview);

private:
    void AddPlayCommands();
    void FailIfAny(
        const std::string& problem) const;  // makes the command fail if there is a problem
    void SetTier(int tierNumber) const;
    void Print() const;
    void PrintGameboard() const;

    Commands& commands_;
    const FindHiddenItemsFlowServices& services_;
    FindHiddenItemsProgression& progression_;
};
