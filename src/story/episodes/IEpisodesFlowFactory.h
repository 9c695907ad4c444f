// Shows the episodes as cards. From there, players go to an episode or download it first.
#pragma once
#include <memory>
#include <string>

struct IFlow;

struct IEpisodesFlowFactory {
    virtual ~IEpisodesFlowFactory() = default;
    // Begins with the card of this episode; empty for the current one.
    virtual std::shared_ptr<IFlow> CreateEpisodesFlow(std::string autoSelectEpisode) = 0;
};
