// Takes the player to another episode, behind a screen that shows the progress.
#pragma once
#include <memory>
#include <string>

struct IFlow;

struct ISwitchEpisodeFlowFactory {
    virtual ~ISwitchEpisodeFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateFlow(std::string newEpisodeIdToGoto) = 0;
};
