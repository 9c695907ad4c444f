// Takes the player into the special episode, and back to where they were.
#pragma once
#include "ISpecialEpisodes.h"
#include "foundation/fibers/fiber.h"

struct IEpisodeModel;
struct IEpisodeProgressionModel;
struct IFlowStack;
struct ILastNonSpecialEpisodeInHistoryFinder;
struct ISwitchEpisodeFlowFactory;

struct SpecialEpisodesSwitcherServices {
    const IEpisodeModel& episodeModel;
    const IEpisodeProgressionModel& episodeProgression;
    const ILastNonSpecialEpisodeInHistoryFinder& lastNormalEpisode;
    ISwitchEpisodeFlowFactory& switchEpisodeFlowFactory;
    IFlowStack& flowStack;
};

class SpecialEpisodesSwitcher : public ISpecialEpisodesSwitcher {
public:
    SpecialEpisodesSwitcher(const SpecialEpisodesSwitcherServices& services,
                            const ISpecialEpisodes& specialEpisodes)
        : services_(services), specialEpisodes_(specialEpisodes) {}

    void ToggleSpecialEpisode() override;
    void PushFlowForLastNormalEpisode() override;
    bool IsRunningWithSpecialEpisodeInvolved() const override {
        return isSpecialEpisodeInvolved_ && !fiber_.IsTerminated();
    }

private:
    void PushFlowFor(const std::string& episodeId);
    std::string FindFirstPlayableEpisode() const;

    const SpecialEpisodesSwitcherServices& services_;
    const ISpecialEpisodes& specialEpisodes_;
    bool isSpecialEpisodeInvolved_ = false;
    Fiber fiber_;
};
