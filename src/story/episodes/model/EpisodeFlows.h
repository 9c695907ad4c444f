// The task trees of all episodes, and the factories for their screens.
#pragma once
#include "IEpisodeFlowFactory.h"
#include "IHomeEpisodeFlowController.h"
#include "foundation/events/event.h"

#include <map>

struct Episode;
struct IEpisodeDatabase;
struct IEpisodeDatabaseManager;
struct IEpisodeModel;
struct ITaskTree;
struct ITaskTreeFactory;

struct IEpisodeTaskTreeIterator {
    virtual ~IEpisodeTaskTreeIterator() = default;
    // All episodes that have a task tree, with their trees.
    virtual std::vector<std::pair<const Episode*, std::shared_ptr<ITaskTree>>> TaskTrees() = 0;
    virtual std::shared_ptr<ITaskTree> TryGetTaskTree(const Episode& episode) = 0;
};

// The ITaskTreeFactory keeps the trees. This class makes it drop them whenever the list of episodes
// is loaded.
class EpisodeTaskTreeIterator final : public IEpisodeTaskTreeIterator {
public:
    EpisodeTaskTreeIterator(const IEpisodeDatabase& episodeDatabase,
                            IEpisodeDatabaseManager& episodeDatabaseManager,
                            ITaskTreeFactory& taskTreeFactory);
    std::vector<std::pair<const Episode*, std::shared_ptr<ITaskTree>>> TaskTrees() override;
    std::shared_ptr<ITaskTree> TryGetTaskTree(const Episode& episode) override;

private:
    const IEpisodeDatabase& episodeDatabase_;
    ITaskTreeFactory& taskTreeFactory_;
    const Connection downloaded_;
};

class EpisodeFlowFactoryRegistry final : public IEpisodeFlowFactoryRegistry {
public:
    void Register(std::shared_ptr<IEpisodeFlowFactory> factory) override;
    IEpisodeFlowFactory* TryGetFactory(std::string_view id) const override;
    const std::vector<std::shared_ptr<IEpisodeFlowFactory>>& Factories() const override {
        return factories_;
    }

private:
    std::vector<std::shared_ptr<IEpisodeFlowFactory>> factories_;
};

class HomeEpisodeFlowController final : public IHomeEpisodeFlowController {
public:
    HomeEpisodeFlowController(const IEpisodeModel& episodeModel,
                              const IEpisodeFlowFactoryRegistry& flowFactoryRegistry)
        : episodeModel_(episodeModel), flowFactoryRegistry_(flowFactoryRegistry) {}
    Routine RunHomeFlow() override;

private:
    IEpisodeFlowFactory& HomeFlowFactory() const;

    const IEpisodeModel& episodeModel_;
    const IEpisodeFlowFactoryRegistry& flowFactoryRegistry_;
};
