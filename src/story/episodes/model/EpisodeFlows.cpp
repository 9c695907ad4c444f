#include "EpisodeFlows.h"

#include "Episode.h"
#include "IEpisodeDatabase.h"
#include "IEpisodeModel.h"
#include "foundation/flows/flow.h"
#include "story/tasks/model/ITaskTreeFactory.h"

#include <algorithm>
#include <stdexcept>

// ---------------------------------------------------------------- trees
EpisodeTaskTreeIterator::EpisodeTaskTreeIterator(const IEpisodeDatabase& episodeDatabase,
                                                 IEpisodeDatabaseManager& episodeDatabaseManager,
                                                 ITaskTreeFactory& taskTreeFactory)
    : episodeDatabase_(episodeDatabase),
      taskTreeFactory_(taskTreeFactory),
      downloaded_(episodeDatabaseManager.DownloadCompleted.Connect(
          [&taskTreeFactory] { taskTreeFactory.ForgetTrees(); })) {}

std::vector<std::pair<const Episode*, std::shared_ptr<ITaskTree>>>
EpisodeTaskTreeIterator::TaskTrees() {
    std::vector<std::pair<const Episode*, std::shared_ptr<ITaskTree>>> trees;
    for (const Episode& episode : episodeDatabase_.Episodes())
        if (auto tree = TryGetTaskTree(episode)) trees.emplace_back(&episode, std::move(tree));
    return trees;
}

std::shared_ptr<ITaskTree> EpisodeTaskTreeIterator::TryGetTaskTree(const Episode& episode) {
    return episode.story ? taskTreeFactory_.CreateFromAsset(*episode.story) : nullptr;
}

// ---------------------------------------------------------------- flows
void EpisodeFlowFactoryRegistry::Register(std::shared_ptr<IEpisodeFlowFactory> factory) {
    if (TryGetFactory(factory->Id()))
        throw std::logic_error("There are two episode flow factories with the id " + factory->Id());
    factories_.push_back(std::move(factory));
}

IEpisodeFlowFactory* EpisodeFlowFactoryRegistry::TryGetFactory(std::string_view id) const {
    const auto found =
        std::ranges::find_if(factories_, [id](const auto& factory) { return factory->Id() == id; });
    return found == factories_.end() ? nullptr : found->get();
}

IEpisodeFlowFactory& HomeEpisodeFlowController::HomeFlowFactory() const {
    for (const auto& factory : flowFactoryRegistry_.Factories())
        if (dynamic_cast<const IHomeEpisodeFlowFactory*>(factory.get())) return *factory;
    throw std::logic_error(
        "No home episode flow factory found, the game needs one, implement the "
        "IHomeEpisodeFlowFactory interface on one of your episode flow factories");
}

// Runs the flow here instead of pushing it, so that it never takes the screen from the flow that
// returns home.
Routine HomeEpisodeFlowController::RunHomeFlow() {
    IEpisodeFlowFactory& home = HomeFlowFactory();
    const Episode* const episode = episodeModel_.CurrentEpisode();
    const auto flow = home.Create(episode ? episode->flows.Find(home.Id()) : nullptr);
    if (flow) co_yield flow->Run();
}
