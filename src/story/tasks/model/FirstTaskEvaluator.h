/*
 * Answers questions about the first tasks of an episode from the live tree, not from stored
 * results. The one thing it remembers is the id of the story's first episode.
 */
#pragma once
#include "IFirstTaskEvaluator.h"

#include <memory>
#include <optional>
#include <string>

struct IEpisodeModel;
struct IEpisodeProgressionModel;
struct ITaskTree;
struct ITaskTreeFactory;

class FirstTaskEvaluator final : public IFirstTaskEvaluator {
public:
    // Only stores references, so the services must outlive this object. The progression isn't read
    // until a query needs it.
    FirstTaskEvaluator(const IEpisodeModel& episodeModel, ITaskTreeFactory& taskTreeFactory,
                       const IEpisodeProgressionModel& episodeProgressionModel)
        : episodeModel_(episodeModel),
          taskTreeFactory_(taskTreeFactory),
          episodeProgressionModel_(episodeProgressionModel) {}

    bool IsTaskIdFirst(std::string_view taskId) override;
    bool IsTaskIdFirstPlayableTask(std::string_view taskId) override;
    bool IsCurrentTaskFirstPlayableTask() override;
    bool IsFirstTaskFromCurrentEpisodeCompleted() override;

private:
    // Null in the first episode, or if there is no tree.
    std::shared_ptr<ITaskTree> TreeAfterFirstEpisode();

    const IEpisodeModel& episodeModel_;
    ITaskTreeFactory& taskTreeFactory_;
    const IEpisodeProgressionModel& episodeProgressionModel_;
    // Being optional, it can tell "not read yet" apart from any id that was read.
    std::optional<std::string> firstEpisodeId_;  // read once, when first needed
};
