// Takes a scene to another place: one of the current episode, or a shared one.
#pragma once
#include "foundation/fibers/fiber.h"
#include "story/actions/ActionLogic.h"
#include "story/locations/ICutsceneLocationSwitcher.h"

struct ICustomizationModel;
struct IEpisodeModel;
struct ILocationSwitcher;
struct Location;

struct SwitchLocationActionData : ActionData {
    std::string LocationId;
    bool UseTransition = false;  // behind a curtain
    // Switches when the look of anything next changes, usually because the player chooses one. The
    // scene continues meanwhile.
    bool WaitForChoose = false;

    void Members(MemberList& m) override;
};

class SwitchLocationActionLogic final : public ActionLogic<SwitchLocationActionData>,
                                        public IUnskippableActionLogic {
public:
    SwitchLocationActionLogic(const IEpisodeModel& episodeModel,
                              ILocationSwitcher& locationSwitcher,
                              ICustomizationModel& customizationModel)
        : episodeModel_(episodeModel),
          locationSwitcher_(locationSwitcher),
          customizationModel_(customizationModel) {}

    Routine Run(const SwitchLocationActionData& data, ActionRun& run) override;
    void Cleanup(const SwitchLocationActionData& data, ActionRun& run) override;

private:
    struct Waiting {};
    Routine WaitForChange(const Location* location, bool useTransition);

    const IEpisodeModel& episodeModel_;
    ILocationSwitcher& locationSwitcher_;
    ICustomizationModel& customizationModel_;
    const Waiting* waiting_ = nullptr;  // the state of the record that waits
    Fiber switchFiber_;                 // only for the newest record that waits
};

class CutsceneLocationSwitcher final : public ICutsceneLocationSwitcher {
public:
    CutsceneLocationSwitcher(const IEpisodeModel& episodeModel, ILocationSwitcher& locationSwitcher)
        : episodeModel_(episodeModel), locationSwitcher_(locationSwitcher) {}

    Routine SwitchLocation(std::string locationId) override;
    std::string CurrentLocation() const override;

private:
    const IEpisodeModel& episodeModel_;
    ILocationSwitcher& locationSwitcher_;
};
