// All episodes as cards, where the player goes to another one or fetches it first.
#pragma once
#include <memory>
#include <string>

struct IFlow;

struct IEpisodesFlowFactory {
    virtual ~IEpisodesFlowFactory() = default;
    // Begins with the card of this episode; empty for the present one.
    virtual std::shared_ptr<IFlow> CreateEpisodesFlow(std::string autoSelectEpisode) = 0;
};
