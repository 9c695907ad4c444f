// Another episode, with a screen in front that shows how far it is.
#pragma once
#include <memory>
#include <string>

struct IFlow;

struct ISwitchEpisodeFlowFactory {
    virtual ~ISwitchEpisodeFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateFlow(std::string newEpisodeIdToGoto) = 0;
};
