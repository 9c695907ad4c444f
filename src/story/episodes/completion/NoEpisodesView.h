// Stands in until episodes have a screen: the switch itself fetches what is away.
#pragma once
#include "story/episodes/IEpisodesFlowFactory.h"
#include "story/episodes/ISwitchEpisodeFlowFactory.h"

class NoEpisodesView final : public IEpisodesFlowFactory {
public:
    explicit NoEpisodesView(ISwitchEpisodeFlowFactory& switchEpisodeFlowFactory)
        : switchEpisodeFlowFactory_(switchEpisodeFlowFactory) {}
    std::shared_ptr<IFlow> CreateEpisodesFlow(std::string autoSelectEpisode) override {
        return switchEpisodeFlowFactory_.CreateFlow(std::move(autoSelectEpisode));
    }

private:
    ISwitchEpisodeFlowFactory& switchEpisodeFlowFactory_;
};
